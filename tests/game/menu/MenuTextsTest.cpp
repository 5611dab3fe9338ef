/*
 * Brings the game to one screen after another and looks for mistakes in the texts shown there.
 * Each test opens its screen, gives it time to come, and hands its object to one shared check,
 * which changes the language and the screen size while the screen stays open. So the texts must
 * also follow a change made under them, not just be right when first shown.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/EnumNames.h"
#include "engine/ui/ToggleGroup.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/RoomData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/menu/settings/SettingsWindow.h"
#include "game/social/registration/RegistrationScreenContainer.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/table/SetMatch.h"
#include "tests/game/ui/TextMistakes.h"

namespace {

// On the narrowest and the widest phone.
void ExpectReadable(const SceneObject& screen) {
    // Four languages in two sizes make eight checks a call. Nothing is set back afterwards: the
    // next page or screen of the same test comes up in es-MX at 2400 by 1080.
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
        for (const glm::ivec2 size : {glm::ivec2(1440, 1080), glm::ivec2(2400, 1080)}) {
            Screen::SetSize(size);
            // Some frames must pass after the new size, or the texts would be judged as they stood
            // before it.
            StartingGame::Run(0.1);
            EXPECT_EQ(TextMistakes(screen), "") << language << " at " << size.x;
        }
    }
}

}

TEST_F(StartingGame, new_players_can_read_the_registration_in_every_language) {
    Begin();
    Run(6);
    ExpectReadable(Scenes::Find<RegistrationScreenContainer>()->Object());
}

TEST_F(RunningGame, players_can_read_every_page_of_the_settings_in_every_language) {
    OpenMenu();
    Run(3);
    MainMenuManager::I->info->OpenWindow(WindowType::Setting);
    Run(2);
    const SceneObject& settings = Scenes::Find<SettingsWindow>()->Object();
    // The pages are counted by hand, so another tab would need a higher bound to be read as well.
    for (int tab = 0; tab < 5; ++tab) {
        settings.GetDown<ToggleGroup>()->SetValue(tab);
        Run(1);
        // The shared check names only the language and the width; this adds the page to its
        // message.
        SCOPED_TRACE(tab);
        ExpectReadable(settings);
    }
}

TEST_F(RunningGame, players_can_read_the_menu_and_its_rows_in_every_language) {
    // Set before the menu opens, so that a request for the rooms finds it from the start. A long
    // name and sums of seven digits need more space than usual ones.
    server.replies["rooms"] = Json::Parse(R"({"code":0,"data":[{"_id":"a","name":"Monte Carlo Retreat",
        "wager":2500000,"prizeMultiplier":2250000,"pointsToWinAmount":200,"neededPlayersAmount":2,
        "ring":{"id":"monte-carlo-retreat","gamesTotal":15,"gamesWon":10}}]})");
    OpenMenu();
    Run(3);
    // A new screen of the menu is read only once it is added here.
    const WindowType screens[] = {
        WindowType::MainMenuScroll, WindowType::RoomScroll, WindowType::OfflineGameScreen,
        WindowType::PlayerScreen,   WindowType::Store,      WindowType::FreeChips};
    for (const WindowType screen : screens) {
        MainMenuManager::I->info->OpenWindow(screen);
        Run(3);
        SCOPED_TRACE(EnumNames<WindowType>::Of(screen));
        // The object above all the screens is read, so the bar at the edges is judged together
        // with the screen that is open.
        ExpectReadable(*MainMenuManager::I->Object().Find("screens"));
    }
}

TEST_F(RunningGame, players_can_read_a_search_in_every_language) {
    OpenMenu();
    // No room was chosen on the way here, so its name and wager are filled in by hand before the
    // search opens.
    Set(Data().Room().sceneName, "Monte Carlo Retreat");
    Set(Data().Room().wager, 2500000);
    MainMenuWindowsInfo::OpenMatchmaking(false, 9000000, false);
    Run(1);
    ExpectReadable(DialogManager::Instance->matchmakingWindowA->Object());
}
