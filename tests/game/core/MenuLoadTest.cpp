/*
 * Checks the ways into the main menu: the first start with its logo, the return from a match, a
 * search that lost its server, and requests that cross each other. It measures them by stepping
 * game time until the scene, the state or the loading cover changes, and reads the states passed
 * from the log. The second half follows the dialog and the gift for a new level, which must
 * survive a kill of the game and be claimed until the server pays. Those tests share a server
 * whose replies decide the level at each start.
 */
#include "engine/services/DesktopPhone.h"
#include "engine/store/Preferences.h"
#include "engine/ui/GroupOpacity.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MainMenuState.h"
#include "game/core/states/MatchState.h"
#include "game/data/SettingsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/rooms/RoomData.h"
#include "game/match/level/Level.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/social/online/OnlineServices.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalDialog.h"
#include "game/ui/sound/SoundManager.h"
#include "tests/LogLines.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::StartsWith;

namespace {

struct MenuLoadTest : RunningGame {
    LogLines log;

    // What the player came to since the last time.
    std::vector<std::string> TakeStates() {
        constexpr std::string_view start = "[MainManager]: GameState = ";
        std::vector<std::string> states;
        for (const std::string& line : std::exchange(log.lines, {})) {
            if (!line.starts_with(start)) continue;
            const std::string state = line.substr(start.size());
            if (states.empty() || states.back() != state) states.push_back(state);
        }
        return states;
    }
    // Waits for the scene and not for the state, which may still change after the scene is there.
    static double SecondsUntilMenu(double longest = 20) {
        double seconds = 0;
        for (; Scenes::PresentName() != "MainMenu" && seconds < longest; seconds += 0.1) Run(0.1);
        return seconds;
    }
    static const GroupOpacity& Cover() {
        return *Scenes::Find<LoadingCoverService>(true)->Object().Get<GroupOpacity>();
    }
    // As much of the start as has to be over before the logo shows.
    void BeginAtLogo() {
        // The steps that follow are short, so a time measured from here is off by no more than
        // about 0.02 seconds.
        BeginAsAna();
        while (MainManager::PresentState() != GameState::Loading) Run(0.02);
    }
    // What the game claims after it was killed.
    std::vector<std::string> StartAgain() {
        KillGame();
        server.requests.clear();
        OpenMenu();
        Run(3);
        std::vector<std::string> claims;
        for (Json& request : server.requests) {
            // The number of the message differs from start to start. Set to zero, it lets the
            // claims of two starts be compared as text.
            if (request["msg"].Text() == "winThing") claims.push_back(request.Set("msgId", 0).Print());
        }
        return claims;
    }
};

}

TEST_F(MenuLoadTest, shows_the_logo_for_a_second_and_goes_on_without_a_server) {
    BeginAtLogo();
    // The player must see the logo for its second, but nothing may add to it while no server
    // answers.
    EXPECT_NEAR(SecondsUntilMenu(), 1, 0.15);
    Run(0.2); // it waits for no camera that stands in its place already
    EXPECT_TRUE(Hub().Booted());
    EXPECT_FALSE(MainManager::IsFirstLoading());
    // Reading the profile is a state of its own, passed through even when there is nobody to send
    // one.
    EXPECT_THAT(TakeStates(), ElementsAre("Loading", "WatingForProfile", "MainMenu"));
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
}

TEST_F(MenuLoadTest, the_sign_swings_audibly_after_the_first_start_only) {
    BeginAtLogo();
    SecondsUntilMenu();
    // The sound begins a while after the menu has come, so it is looked for only now.
    Run(2.5);
    const Ref<SceneObject> swing = SoundManager::I->Object().Find("audio_source_0");
    ASSERT_TRUE(swing);
    EXPECT_TRUE(swing->Get<SoundSource>()->IsPlaying());
    Run(7);
    EXPECT_FALSE(swing->Get<SoundSource>()->IsPlaying());
    // Loads the menu again in the same run, where the sound has to stay silent.
    Hub().LoadMainMenu(WindowType::MainMenuScroll);
    Run(4);
    EXPECT_FALSE(swing->Get<SoundSource>()->IsPlaying());
}

// Whether or not there is a connection.
TEST_F(MenuLoadTest, waits_five_seconds_at_most_for_the_teams_values) {
    for (const bool isConnected : {false, true}) {
        // Without these services the values never come, so the whole wait is used up. It is set
        // before the start, which is when the game asks for them.
        dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>()).hasOnlineServices = false;
        if (isConnected) {
            // The second pass restarts the game that the first has left running, and gives the
            // restart time to reach the logo.
            Hub().Restart();
            Run(1.1);
        }
        // The cast gives both branches the type void, which the conditional needs as the other one
        // returns nothing.
        isConnected ? (void)Run(0.1) : BeginAtLogo();
        if (isConnected) Hub().SetLostConnectionMain(false);
        EXPECT_EQ(OnlineServices::Instance->ConfigStatus, RemoteConfigStatus::Local);
        EXPECT_NEAR(SecondsUntilMenu(), 6, 0.3) << isConnected;
        Run(5);
    }
}

TEST_F(MenuLoadTest, leads_back_from_a_match_to_the_rooms_and_drops_what_is_asked_meanwhile) {
    OpenMenu();
    Run(5);
    Scenes::Load("BoneGeneration");
    Run(0.1);
    // Throws away the states of the start, so that the check at the end sees the return alone.
    TakeStates();
    Set(Data().Match().IsNetworkGame, true);
    // Four seats and a match on the server are what leads to the list of rooms for four.
    Set(Data().Room().PlayersMax(), 4);
    bool hasReturned = false;
    MainManager::ReturnFromMatch({this, [&] { hasReturned = true; }});
    // Read before a single frame has run: a touch in between could start something else at the
    // table.
    EXPECT_TRUE(Cover().stopsPointers);
    Run(0.5);
    // Comes half a second into the return and has to be dropped. Otherwise the store would open,
    // or a second Loading would show up among the states.
    Hub().LoadMainMenu(WindowType::Store);
    Run(4);
    EXPECT_TRUE(hasReturned);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollFour);
    EXPECT_THAT(TakeStates(), ElementsAre("Loading", "MainMenu"));
    EXPECT_FALSE(DialogManager::Instance->IsLoading()) << "he can leave while the rooms are on their way";
}

TEST_F(MenuLoadTest, leads_from_a_search_that_lost_its_server_to_the_robots_without_delay) {
    OpenMenu();
    Run(5);
    MainManager::gStateMachine->Enter<MatchState>({MatchStartConfig::MatchType::ServerAllFive});
    Run(2);
    // The loss becomes a message only after some seconds, so the test waits four before it looks
    // for the dialog.
    LoseConnection();
    Run(4);
    const Ref<UniversalDialog> message = Scenes::Find<UniversalDialog>();
    ASSERT_TRUE(message);
    message->HideDialog();
    Run(0.5);
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    // Starts at the half second that has already run since the message was closed. The bound of
    // nine only keeps the loop from running on, and the real limit is the 1.5 below.
    double seconds = 0.5;
    for (; DialogManager::Instance->IsLoading() && seconds < 9; seconds += 0.1) Run(0.1);
    EXPECT_LT(seconds, 1.5);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::OfflineGameScreen);
}

TEST_F(MenuLoadTest, ends_without_a_cover_also_if_the_table_is_gone_meanwhile) {
    OpenMenu();
    Run(5);
    // The menu can be reached through the hub or through the state machine, and both have to get
    // rid of the cover.
    const auto byHub = [] { Hub().LoadMainMenu(WindowType::MainMenuScroll); };
    const auto afterMatch = [] { MainManager::gStateMachine->Enter<MainMenuState>({}); };
    // Each lambda has a type of its own, so they are wrapped to stand in one list.
    for (const std::function<void()>& load :
         {std::function<void()>(byHub), std::function<void()>(afterMatch)}) {
        load();
        // One short frame, so that the event arrives while the load has only just begun.
        Run(0.02);
        Services::Get<NetworkService>()->OnTableNotFound.Raise();
        EXPECT_TRUE(Cover().stopsPointers);
        Run(5);
        EXPECT_FALSE(Cover().stopsPointers);
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        EXPECT_EQ(Hub().State(), GameState::MainMenu);
    }
}

// Asks for the menu again at each frame of the end of a load. The first round does it as soon as
// the state is MainMenu, the fourth 3 × 0.05 = 0.15 seconds later. The rounds stop once the first
// load was over before the second request, as later moments would show nothing new.
TEST_F(MenuLoadTest, ends_without_a_cover_whenever_it_is_asked_for_again) {
    OpenMenu();
    Run(5);
    bool isOver = false;
    for (int frame = 0; !isOver; ++frame) {
        bool hasEnded = false;
        Hub().LoadMainMenu(WindowType::Setting);
        Hub().WhenInMenu({this, [&] { hasEnded = true; }});
        while (Hub().State() != GameState::MainMenu) Frames::Run(0.05);
        for (int i = 0; i < frame; ++i) Frames::Run(0.05);
        // Has to be read before the second request, because the callback may still come while that
        // one runs and would end the rounds too early.
        isOver = hasEnded;
        Hub().LoadMainMenu(WindowType::MainMenuScroll);
        // Five seconds, enough for both loads to end. A cover that still shows then would never go
        // away.
        for (int i = 0; i < 100; ++i) Frames::Run(0.05);
        // Asserts and doesn't just expect, so the failing frame is named once and the rounds don't
        // go on.
        ASSERT_FALSE(DialogManager::Instance->IsLoading()) << frame;
        ASSERT_EQ(Hub().State(), GameState::MainMenu);
    }
}

TEST_F(MenuLoadTest, tells_of_a_new_level_in_the_menu_only) {
    OpenMenu();
    int rooms = 0;
    const auto dialogShows = [] {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::NewLevel);
    };
    // Pretends that a match is running, during which the dialog has to be held back.
    Hub().SetState(GameState::Game);
    Data().Player().SetLevel(7);
    // Asked for twice, as can happen at the end of a match, but the level is noted as known right
    // away.
    Hub().InvokeLevelDialog({this, [&] { ++rooms; }});
    Hub().InvokeLevelDialog({this, [&] { ++rooms; }});
    EXPECT_EQ(PlayerData::GetOldLevel(), 7);
    Run(1);
    EXPECT_FALSE(dialogShows());
    Hub().SetLostConnectionMain(false);
    Hub().LoadMainMenu(WindowType::MainMenuScroll);
    Run(4);
    EXPECT_TRUE(dialogShows());
    EXPECT_TRUE(Hub().someDialogWasShownWhileLoadingMainMenu);
    // Neither callback has run, as the dialog is still open.
    EXPECT_EQ(rooms, 0);
}

// Killed at the results, and again before the server has answered.
TEST_F(MenuLoadTest, tells_of_a_new_level_and_claims_its_gift_until_it_is_paid_also_after_a_kill) {
    server.replies["profile"].Set("level", 5);
    OpenMenu();
    Hub().SetState(GameState::Game);
    // The dialog is never seen between the two levels, so the kill finds both of them still to be
    // told.
    for (const int level : {6, 7}) { // in two matches
        Data().Player().SetLevel(level);
        Hub().InvokeLevelDialog({});
    }
    server.replies["profile"].Set("level", 7);
    // An empty reply leaves the claim unanswered, so the game can't know whether it was paid.
    server.replies["winThing"] = Json();
    const auto dialogShows = [] {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::NewLevel);
    };
    const std::vector<std::string> first = StartAgain();
    EXPECT_TRUE(dialogShows());
    // One claim of chips and one of gold bones for both levels together, not two for each level.
    ASSERT_EQ(first.size(), 2u);
    EXPECT_THAT(first[0], StartsWith(R"({"type":"dominoChips","amount":3750,"reason":"newLevel","id":")"));
    EXPECT_THAT(first[1], StartsWith(R"({"type":"goldBones","amount":6,"reason":"newLevel","id":")"));

    server.replies.erase("winThing");
    // The whole text is compared, with its id. The same id shows the server that this is the old
    // claim again and not a second gift.
    EXPECT_EQ(StartAgain(), first);
    EXPECT_FALSE(dialogShows());
    // The start before was answered, so nothing is left to claim.
    EXPECT_EQ(StartAgain().size(), 0u);
}

TEST_F(MenuLoadTest, tells_of_a_level_reached_before_a_kill_however_late_the_servers_are_found) {
    server.replies["profile"].Set("level", 5);
    OpenMenu();
    // The servers are found at once, around the end of the logo, or when the menu may already be
    // open. The level rises by one on each pass, from 5 to 6, 7 and 8.
    for (const double seconds : {0.0, 1.5, 5.0}) {
        SCOPED_TRACE(seconds);
        Hub().SetState(GameState::Game);
        Data().Player().SetLevel(Data().Player().Level() + 1);
        Hub().InvokeLevelDialog({});
        // Read after the level was raised, so the server confirms the new level and not the old
        // one.
        server.replies["profile"].Set("level", Data().Player().Level());
        KillGame();
        // Empty settings keep the new start from finding its servers until they are put back
        // below.
        const std::string known = std::exchange(servers->settings, "");
        BeginAsAna();
        Run(seconds);
        servers->settings = known;
        Run(15);
        EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::NewLevel));
        // By then the gift has been claimed and paid, so nothing is carried over into the next
        // pass.
        EXPECT_FALSE(Services::Get<NetworkService>()->HasLevelGift());
    }
}

// Whatever line or start brings the profile. Another phone has given those before its first one here.
TEST_F(MenuLoadTest, gives_a_gift_for_each_level_since_the_last_time_to_each_account) {
    const struct {
        const char* player;
        int level;
        int chips;
    } starts[] = {{"ana", 5, 0}, {"ana", 7, 3750}, {"bea", 9, 0}, {"ana", 8, 2250}, {"bea", 9, 0}};
    for (const auto& start : starts) {
        SCOPED_TRACE(fmt::format("{} at level {}", start.player, start.level));
        SocialWrapperBase::SaveInternal("key", start.player, "token");
        server.replies["profile"].Set("level", start.level).Set("userId", start.player);
        const std::vector<std::string> claims = StartAgain();
        // Stops before the first claim is read when there should be one and there is none.
        ASSERT_EQ(claims.empty(), start.chips == 0);
        if (start.chips > 0)
            EXPECT_THAT(claims[0],
                        StartsWith(fmt::format(R"({{"type":"dominoChips","amount":{},)", start.chips)));
    }
}

TEST_F(MenuLoadTest, goes_on_with_a_match_against_bots_when_the_player_wants_back) {
    OpenMenu();
    Scenes::Load("BoneGeneration");
    Hub().SetState(GameState::Game);
    Run(0.1);
    // The match is not on the network, so this call leaves the table where it is.
    Hub().ReturnToMainMenu();
    Run(4);
    EXPECT_EQ(Scenes::PresentName(), "BoneGeneration");
    Set(Data().Match().IsNetworkGame, true);
    // Leads to the menu once the match counts as one on the network.
    Hub().LocalLoadMainMenu();
    Run(4);
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
}
