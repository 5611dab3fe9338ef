/*
 * Restarts the running game in several ways (by a direct call, for maintenance, at sign-out, after
 * account deletion) and checks what is gone afterwards and what has stayed. The fixture opens the
 * menu first, so a test begins with ana signed in and about five seconds played. Time moves
 * through Run() in steps of 0.02 seconds. The old MainManager gives way about one second after a
 * restart, so checks at 0.9 and 1.1 seconds stand on both sides of that change. Hub() and Data()
 * look their objects up anew at each call, while a Ref kept from before shows whether the old
 * object still lives.
 */
#include "engine/input/Pointer.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/TableEntrance.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MainMenuState.h"
#include "game/core/states/MatchState.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/UnpaidClaims.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/level/Level.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/social/signin/GuestWrapper.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/LogLines.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

using testing::AllOf;
using testing::Contains;
using testing::Not;

namespace {

struct RestartTest : RunningGame {
    RestartTest() { OpenMenu(); }

    // At 1 the cover hides the scene, at 0 it is out of the way. The result of Find is used
    // unchecked, so a cover has to exist in whatever scene is present.
    static float CoverOpacity() {
        return Scenes::Find<LoadingCoverService>(true)->Object().Get<GroupOpacity>()->opacity;
    }
};

}

TEST_F(RestartTest, says_goodbye_and_brings_the_player_back_into_the_menu) {
    Run(6);
    // These Refs follow the old objects and turn false when they are destroyed. Hub() could not
    // show that, because after the restart it names the new manager.
    const Ref<MainManager> old = &Hub();
    const Ref<DialogManager> oldDialogs = DialogManager::Instance;
    // What was sent up to here is taken and dropped, so that "closeMe" below can only come from
    // the restart.
    server.TakeNames();
    const LogLines log;
    Hub().Restart();
    Run(0.9);
    EXPECT_THAT(server.TakeNames(), Contains("closeMe"));
    EXPECT_TRUE(old);
    Run(0.2);
    EXPECT_FALSE(old || oldDialogs);
    EXPECT_TRUE(MainManager::I && DialogManager::Instance);
    EXPECT_EQ(Scenes::PresentName(), "StartScene");
    EXPECT_EQ(CoverOpacity(), 1);
    // Six steps, 0 to 5, each logged exactly once. A second restart on top of the first would
    // double a line and fail here.
    for (int step = 0; step <= 5; ++step) {
        EXPECT_THAT(log.lines, Contains(fmt::format("[MainManager]: * Restart {}", step)).Times(1));
    }
    Run(8);
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
    EXPECT_TRUE(Hub().Booted());
    EXPECT_EQ(CoverOpacity(), 0);
    EXPECT_FALSE(Hub().LostConnectionMain()) << "with a new connection";
}

// Four kinds of load are each cut off after 0.3 seconds. The restart must end in the menu as if
// the load had never begun, with no level and no second load of the menu.
TEST_F(RestartTest, in_the_middle_of_a_load_leaves_nothing_of_it) {
    const auto loadMenu = [] { Hub().LoadMainMenu(WindowType::RoomScroll); };
    const auto loadTable = [] { Hub().LoadGameSceneLocal(2); };
    const auto loadMenuAfterMatch = [] { MainManager::gStateMachine->Enter<MainMenuState>({}); };
    const auto findTable = [] {
        MainManager::gStateMachine->Enter<MatchState>({MatchStartConfig::MatchType::ServerAllFive});
    };
    for (const std::function<void()>& load :
         {std::function<void()>(loadMenu), std::function<void()>(loadTable),
          std::function<void()>(loadMenuAfterMatch), std::function<void()>(findTable)}) {
        load();
        Run(0.3);
        // The log starts after the interrupted load, so its own lines are not counted. The one
        // LoadMainMenuAsync expected below is that of the restarted game, which is why it says
        // isBooted=False.
        const LogLines log;
        Hub().Restart();
        Run(10);
        EXPECT_EQ(Scenes::PresentName(), "MainMenu");
        EXPECT_EQ(Hub().State(), GameState::MainMenu);
        EXPECT_FALSE(Level::I);
        // A search that had outlived the restart would take this flag for its own and go on into a
        // match. The last check would then find GameState = Game.
        Matchmaking().matchStart = true; // that of the next match
        Run(0.1);
        EXPECT_THAT(log.lines, Contains("[MainManager]: LoadMainMenuAsync (isBooted=False)").Times(1));
        EXPECT_THAT(log.lines, Not(Contains("[MainManager]: GameState = Game")));
    }
}

TEST_F(RestartTest, can_wait_and_comes_once) {
    // Set only to be found cleared: the restart has to reset the match data in its first frames,
    // long before the old manager goes.
    Set(Data().Match().isTutorial, true);
    const LogLines log;
    // Two requests before any frame has run must become one restart. Even a delay of 0 waits for a
    // frame, so nothing is logged yet, and Run(0.04), which is two frames, is enough for it.
    Hub().DeferredRestartGame(0);
    Hub().DeferredRestartGame(0);
    EXPECT_THAT(log.lines, Not(Contains("[MainManager]: * Restart 0")));
    Run(0.04);
    EXPECT_THAT(log.lines, Contains("[MainManager]: * Restart 0").Times(1));
    EXPECT_FALSE(Data().Match().isTutorial);
}

TEST_F(RestartTest, follows_when_maintenance_is_announced_and_when_it_ends_but_not_out_of_a_match) {
    // This one reference is used before, between and after the restarts, so the test relies on the
    // service staying while the managers are replaced.
    const NetworkService& network = *Services::Get<NetworkService>();
    const Ref<MainManager> first = &Hub();
    // With a seat taken the announcement must change nothing. 1.5 seconds is longer than a restart
    // needs to replace the manager, so one that had begun would show.
    Data().Match().TakeSeat();
    network.OnMaintenanceStarted.Raise();
    Run(1.5);
    EXPECT_TRUE(first && Pointer::IsInputOn());

    Data().Match().LoseSeat();
    network.OnMaintenanceStarted.Raise();
    // No frame has run since the event, so input has to go off within the handler itself. The new
    // manager has it on again 1.1 seconds later.
    EXPECT_FALSE(Pointer::IsInputOn());
    Run(1.1);
    EXPECT_FALSE(first);
    EXPECT_TRUE(Pointer::IsInputOn());

    const Ref<MainManager> second = &Hub();
    network.OnMaintenanceEnded.Raise();
    Run(1.1);
    EXPECT_FALSE(second);
    EXPECT_TRUE(MainManager::I);
}

TEST_F(RestartTest, out_of_maintenance_alone_brings_back_a_line_that_was_closed_for_it) {
    // Both sources must agree: the message sends the connected game into maintenance, and the
    // settings keep it there when it asks again. With the old settings the next question would end
    // the maintenance.
    servers->settings = R"({"isMaintenance":true})";
    server.Say(R"({"isMaintenance":true})");
    Run(0.02);
    server.guest->Close(1000);
    Run(10);
    // The count still holds just the connection from the start of the test, so the closed line was
    // not opened again on its own.
    EXPECT_EQ(server.guests, 1);
    EXPECT_EQ(Scenes::PresentName(), "Maintenance");
}

TEST_F(RestartTest, for_maintenance_leaves_all_in_place_for_what_arrives_in_the_same_moment) {
    Run(6);
    // Both messages leave without a frame between them, so the profile can arrive when the restart
    // has already been ordered. Its handler still needs the objects that the restart will take
    // away.
    server.Say(R"({"isMaintenance":true})");
    server.Say(Json(server.replies["profile"]).Set("event", "profile").Print());
    Run(0.1); // an error in the log would fail this test
    EXPECT_EQ(Scenes::PresentName(), "Maintenance");
}

TEST_F(RestartTest, follows_when_the_player_is_signed_out) {
    Data().User().userId = "ana";
    Data().Tutorial().SetTutorialPassed(true);
    Set(Data().OfflineRoom().DominoType(), DominoMatchType::Block);
    // Offline, no profile from the server can fill in the user again, so the empty values below
    // are the work of DeleteProgress alone.
    LoseConnection();
    Hub().DeleteProgress();
    Run(0.9);
    // The data stay whole until the manager is replaced: the id is still there at 0.9 seconds and
    // gone at 1.1.
    EXPECT_EQ(Data().User().userId, "ana");
    Run(0.2);
    EXPECT_EQ(Data().User().userId, "");
    EXPECT_EQ(SocialWrapperBase::GetToken(), "");
    EXPECT_FALSE(Data().Tutorial().IsTutorialPassed());
    EXPECT_EQ(Data().OfflineRoom().DominoType(), DominoMatchType::AllFive);
    Run(10);
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
}

// What the old line still tells belongs to nobody.
TEST_F(RestartTest, after_the_player_is_signed_out_brings_no_late_answer_his_account_back) {
    const Json profile = server.replies["profile"];
    // The moments at which the old connection speaks: shortly before the manager is replaced at
    // about one second, right after it, and well into the new start.
    for (const double seconds : {0.9, 1.02, 1.1, 1.5, 2.1}) {
        // The first round uses the account from the fixture. Each later one has to sign in and
        // connect again, because the round before has erased the token.
        if (seconds > 0.9) {
            SocialWrapperBase::SaveInternal("key-of-ana", "ana", "token-of-ana");
            Data().User().SetServerTokenForOffline("token-of-ana");
            Services::Get<NetworkService>()->AppendMainServer("token-of-ana");
            Run(6);
        }
        ASSERT_FALSE(Hub().LostConnectionMain());
        // Kept here because server.guest may name another connection after the restart. The old
        // one may also be closed or destroyed by then, hence both conditions before Send.
        const Ref<WebSocket> old = server.guest;
        Hub().DeleteProgress();
        Run(seconds);
        if (old && old->IsOpen()) old->Send(Json(profile).Set("event", "profile").Print());
        Run(10);
        EXPECT_EQ(SocialWrapperBase::GetToken(), "") << seconds;
        EXPECT_EQ(Data().User().ServerToken(), "") << seconds;
    }
}

TEST_F(RestartTest, follows_when_a_guest_agrees_to_begin_anew) {
    GuestWrapper::Store({"guest", "Ana"});
    Services::Get<NetworkService>()->OnGuestLost.Raise();
    Run(1);
    // Losing the guest only opens the question. His stored name must stay until "yes" is clicked,
    // and is then gone at once, before another frame runs.
    EXPECT_EQ(GuestWrapper::StoredUser(), "guest");
    Scenes::Find<UniversalYesNoDialog>()->Object().Find("card/buttons/yes")->Get<Button>()->Click();
    EXPECT_EQ(GuestWrapper::StoredUser(), "");
    Run(10);
    EXPECT_EQ(SocialWrapperBase::GetToken(), "");
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
}

TEST_F(RestartTest, follows_when_the_account_is_deleted_and_nothing_is_left_of_it) {
    Data().Tutorial().SetTutorialPassed(true);
    Preferences::SetWhole("WinScore", 250);
    // The reference is read again after the deletion, so the settings have to be reset in place.
    GeneralData& options = Data().Settings().General;
    options.SetSoundOn(false);
    options.SetLanguage("pt-BR");
    Data().Promotions().SetRewardedChipsResult(0, false);
    // Others play on this phone too.
    GuestWrapper::Store({"token-of-bo", "Bo", "bo", "key-of-bo"});
    // Both lists and the oldLevel keys are kept per player. All three players get the same
    // entries, so that a deletion which takes too much shows as well as one which takes too
    // little.
    UnpaidClaims prizes("miniGamePrizes"), offline("dominoChipsDifference");
    for (const char* player : {"ana", "bo", "cy"}) {
        prizes.Ask({.account = player, .amount = 500, .type = "dominoChips", .reason = "hilo"});
        offline.Earn(90, player);
        Preferences::SetWhole(fmt::format("oldLevel/{}", player), 7);
    }
    Files::Write(folder.path / "player_avatar", "a photo");
    const Clock::Utc registered = Data().User().RegistrationDate();
    Hub().DeleteAccount();
    Run(10);
    // The date must be a new one, more than nine seconds later than the one read before the
    // deletion.
    EXPECT_GT(Data().User().RegistrationDate() - registered, std::chrono::seconds(9));
    EXPECT_TRUE(options.IsSoundOn());
    EXPECT_EQ(LocalizationService::I->GetString("menu_dialog_yes"), "Yes");
    EXPECT_TRUE(Data().Promotions().RewardedChipsResult()[0]);
    // From here on the checks concern what was kept on the phone, not what the running game still
    // holds in memory. That is also why a new TutorialData is made below.
    folder.Restart();
    EXPECT_FALSE(Preferences::Has("WinScore"));
    EXPECT_FALSE(std::filesystem::exists(folder.path / "player_avatar"));
    EXPECT_EQ(SocialWrapperBase::GetToken(), "");
    EXPECT_FALSE(TutorialData().IsTutorialPassed());
    EXPECT_FALSE(MainManager::IsFirstLoading());
    EXPECT_EQ(GuestWrapper::StoredUser(), "token-of-bo");
    for (const char* player : {"ana", "bo", "cy"}) {
        SCOPED_TRACE(player);
        // Compared as text, since two const char* would compare addresses. For ana it gives 0
        // claims and 0 earned, for bo and cy 1 claim and 90.
        const bool isLeft = player != std::string("ana");
        EXPECT_EQ(prizes.Asked(player).size(), isLeft ? 1u : 0u);
        EXPECT_EQ(offline.Earned(player), isLeft ? 90 : 0);
        EXPECT_EQ(Preferences::Has(fmt::format("oldLevel/{}", player)), isLeft);
    }
}

// Refused, unanswered, with the connection lost, and done.
TEST_F(RestartTest, is_up_to_the_player_after_the_server_was_asked_to_delete_his_account) {
    // A null reply means that the server stays silent. The outcome is expected around the given
    // seconds: it is looked at 0.3 before and again 0.2 after.
    struct Case {
        const char* reply;
        double seconds;
        const char* outcome;
    };
    Run(6);
    // The case that deletes has to come last, as the others need the account. For the silent
    // server the checks fall at 9.7 and 10.2 seconds, so the game gives up waiting at about ten.
    for (const Case& c : {Case{R"({"code":1})", 0.5, "kept"}, Case{nullptr, 10, "kept"},
                          Case{nullptr, 1, "kept"}, Case{R"({"code":0})", 0.5, "deleted"}}) {
        server.replies["deleteAccount"] = c.reply ? Json::Parse(c.reply) : Json();
        std::string outcome;
        Hub().TryDeleteAccount({this, [&](bool isDeleted) { outcome = isDeleted ? "deleted" : "kept"; }});
        Run(c.seconds - 0.3);
        if (!c.reply) EXPECT_EQ(outcome, "");
        // Dropped 0.7 seconds after the question. The player must hear "kept" within the next half
        // second instead of waiting out the ten.
        if (c.seconds == 1) server.guest->Drop();
        Run(0.5);
        EXPECT_EQ(outcome, c.outcome);
        EXPECT_EQ(SocialWrapperBase::GetToken().empty(), outcome == "deleted");
        Run(3);
        EXPECT_EQ(CoverOpacity(), 0);
    }
}
