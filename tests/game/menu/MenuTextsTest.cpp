#include "engine/draw/Screen.h"
#include "engine/ui/ToggleGroup.h"
#include "game/data/SettingsData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/settings/SettingsWindow.h"
#include "game/social/RegistrationScreenContainer.h"
#include "game/ui/windows/MenuHistory.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/ui/TextMistakes.h"

namespace {

// On the narrowest and the widest phone.
void ExpectReadable(const SceneObject& screen) {
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
        for (const glm::ivec2 size : {glm::ivec2(1440, 1080), glm::ivec2(2400, 1080)}) {
            Screen::SetSize(size);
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
    for (int tab = 0; tab < 5; ++tab) {
        settings.GetDown<ToggleGroup>()->SetValue(tab);
        Run(1);
        SCOPED_TRACE(tab);
        ExpectReadable(settings);
    }
}
