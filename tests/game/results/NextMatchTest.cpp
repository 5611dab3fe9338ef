/*
 * Plays whole matches at a game server that the test itself starts, and then goes on from the
 * results: to another match, a rematch, the menu, or an offer for whoever lacks the chips.
 * SelfPlayer plays for the guest, and in RematchTest a ScriptedPlayer sits across from him and
 * records what the server pushes. Game and server get on while frames run, so the tests wait with
 * Run or WaitUntil for a state and check it afterwards.
 */
#include "engine/input/Keys.h"
#include "engine/scene/Random.h"
#include "engine/services/DesktopPhone.h"
#include "engine/ui/Button.h"
#include "game/core/MainManager.h"
#include "game/core/MatchAlone.h"
#include "game/core/TableEntrance.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MatchState.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/SelfPlayer.h"
#include "game/match/level/Level.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/results/LeaverRewardDialog.h"
#include "game/results/VictoryButton.h"
#include "game/services/Constants.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "server/GameServer.h"
#include "tests/game/core/StartingGame.h"
#include "tests/game/table/SetMatch.h"
#include "tests/server/ScriptedPlayer.h"

namespace {

// A new guest who plays by himself at the game's server, and what he does when a match is over.
struct NextMatchTest : StartingGame {
    Own<GameServer> server =
        Make<GameServer>(GameServerSettings{.data = folder.path / "server", .isForDevelopers = true});
    Own<SelfPlayer> player;

    NextMatchTest() {
        // A fixed seed, so that what is drawn from Random repeats from run to run.
        Random::Seed(1);
        // Has to be set before Begin, so that the game starts with the address of this server.
        InitServer::Setting().address = server->Address();
        Begin();
        player = Make<SelfPlayer>();
    }

    // The condition is looked at before a frame is run, so nothing runs if it already holds. The
    // seconds are those of the game, counted in frames of a thirtieth, and false means that they
    // ran out.
    template<class Condition>
    static bool WaitUntil(double seconds, Condition condition) {
        constexpr double frame = 1 / 30.0;
        for (double time = 0; !condition(); time += frame) {
            if (time > seconds) return false;
            Frames::Run(frame);
        }
        return true;
    }
    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static bool HasResults() { return Level::I && Level::I->VictoryScreen; }

    static void SitDown(int players) {
        const AsyncResult<> hasBegun;
        Routines::StartFree(MatchAlone::Begin({.players = players, .isOnline = true}, hasBegun));
        ASSERT_TRUE(WaitUntil(60, [=] { return !hasBegun.IsPending(); }));
        Data().Tutorial().Tutorial.Set(TutorialType::FirstEnterMainMenu, true);
    }
    // In the dearest room that he can afford at first.
    static void SitDownForDraw() {
        RoomFromServerData room;
        room._id = "5773fe2ebad217f2095a7053";
        room.name = "Rock 'n' Roll";
        room.wager = wager;
        room.prizeMultiplier = wager * 0.9f;
        room.neededPlayersAmount = 2;
        MainManager::gStateMachine->Enter<MatchState>(MatchStartConfig::Room(room, DominoMatchType::Draw));
        AwaitMatch();
    }
    // The next match is sought there.
    static void MoveTo(const char* room) {
        MatchStartConfig match = MatchStartConfig::Last(Data());
        match.room.name = room;
        match.Begin(Data());
    }
    static void AwaitMatch() {
        // The state may still be that of the match before, so the search is awaited first; waiting
        // for Game alone could end at once.
        ASSERT_TRUE(WaitUntil(20, [] { return MainManager::PresentState() == GameState::MatchMaking; }));
        ASSERT_TRUE(WaitUntil(60, [] { return MainManager::PresentState() == GameState::Game; }));
    }
    static void PlayToEnd() { ASSERT_TRUE(WaitUntil(3000, &HasResults)); }
    static void PlayAgain() {
        Run(1);
        PressPlayAgain();
        AwaitMatch();
    }
    static void PressPlayAgain() { Level::I->VictoryScreen->Find("buttons/again")->Get<Button>()->Click(); }
    // Quit(false) raises the question whether he really leaves. RewardPressed brings back half of
    // the wager for a video, YesPressed gives it all up, and the ten seconds leave time for the
    // way to the menu.
    static void Leave(bool forReward) {
        Scenes::Find<VictoryButton>()->Quit(false);
        Run(1);
        const Ref<LeaverRewardDialog> question = Scenes::Find<LeaverRewardDialog>();
        forReward ? question->RewardPressed() : question->YesPressed();
        Run(10);
    }

    static constexpr int wager = 250;
};

// They meet in a room that costs nothing.
struct RematchTest : NextMatchTest {
    Own<ScriptedPlayer> other = Make<ScriptedPlayer>(server->Address());

    RematchTest() { other->SignIn("register/guest?userName=Rui"); }

    // The other one asks for the room first, and the guest sits down after him. The pushes are
    // cleared at the end, so HasHeard later speaks of what came after this match.
    void PlayFirstMatch() {
        ASSERT_TRUE(WaitUntil(5, [&] { return other->main && other->main->IsOpen(); }));
        other->Ask("chooseRoom", Json::Object().Add("templateId", "zezeda-rirav-2"));
        SitDown(2);
        PlayToEnd();
        Run(1);
        other->pushes.clear();
    }
    void PlayAnother() {
        AwaitMatch();
        PlayToEnd();
        EXPECT_EQ(other->Heard("matchEnd")["winnerId"].Text(), Data().Match().gameWinnerId);
    }
    static bool IsAsked(UniversalDialogType type) { return DialogManager::Instance->DialogOfTypeExist(type); }
};

}

TEST_F(NextMatchTest, play_again_finds_another_table_in_the_same_room) {
    for (const int players : {2, 4}) {
        SitDown(players);
        const std::string first = Data().Room().GetCurrentRoomId();
        PlayToEnd();
        PlayAgain();
        // Another table has another id, while the name of the scene shows that the room is the
        // same.
        EXPECT_NE(Data().Room().GetCurrentRoomId(), first);
        EXPECT_EQ(Data().Room().sceneName, "Zezeda Rirav");
        PlayToEnd();
        EXPECT_EQ(Data().Match().players.size(), static_cast<std::size_t>(players));
    }
}

TEST_F(NextMatchTest, where_the_server_finds_no_table_the_results_go_on_working) {
    SitDown(2);
    PlayToEnd();
    Run(1);
    MoveTo("Hawaii"); // for which he lacks the chips
    PressPlayAgain();
    // Time for the server to refuse. The results must still be there, with no loading cover over
    // them, and the same button must then find a table in the room of before.
    Run(5);
    ASSERT_TRUE(HasResults());
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    MoveTo("Zezeda Rirav");
    PlayAgain();
}

TEST_F(NextMatchTest, who_lacks_the_chips_can_try_again_however_he_closes_what_tells_him_so) {
    SitDown(2);
    PlayToEnd();
    Run(1);
    Set(Data().Room().wager, 50000);
    // Three ways to be rid of the offer: its own button, the Back key and another dialog that
    // takes its place. The plus turns the lambdas into plain function pointers, without which the
    // list would have no common type.
    for (void (*close)() :
         {+[] { Scenes::Find<UpsellDialog>()->OnClosePress(); }, +[] { Keys::Press(Keys::Key::Back); },
          +[] { DialogManager::Instance->ShowPreChallengeRoomDialog("Ana", {}); }}) {
        PressPlayAgain();
        Run(1);
        ASSERT_TRUE(Scenes::Find<UpsellDialog>());
        close();
        Run(1);
        DialogManager::Instance->CloseAllOpenDialogs();
        Run(1);
        EXPECT_TRUE(Level::I->VictoryScreen->Find("buttons/again")->Get<Button>()->Reacts());
    }
}

TEST_F(NextMatchTest, a_search_ends_for_who_has_spent_his_chips_meanwhile) {
    Clock::SetUtc(std::chrono::sys_days{std::chrono::year{2026} / 3 / 17}); // when no victory brings a level
    SitDown(2);
    PlayToEnd();
    Run(2);
    constexpr int portraitPrice = 1500;
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    // Fills him up to exactly 3000, the price of two portraits: with 250 chips he would win 2750.
    // The two purchases during the search then leave nothing for the wager.
    network->WinDominoChips(2 * portraitPrice - static_cast<int>(Data().User().dominoChipsAmount),
                            CurrencyFlowPlace::Debug);
    Run(2);
    MoveTo("Rock 'n' Roll");
    PressPlayAgain();
    ASSERT_TRUE(WaitUntil(20, [] { return MainManager::PresentState() == GameState::MatchMaking; }));
    for (const std::string_view portrait : {"hat", "flower"}) {
        network->BuyFromServer(StoreBuyableItem::Avatar, StoreBuyableItem::DominoChips, portrait, 1, "", {},
                               portraitPrice, true, portrait);
    }
    ASSERT_TRUE(WaitUntil(30, [] { return MainManager::PresentState() == GameState::MainMenu; }));
    Run(5);
    EXPECT_FALSE(DialogManager::Instance->matchmakingWindowA->IsActive());
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    EXPECT_EQ(Data().User().dominoChipsAmount, 0u);
}

TEST_F(NextMatchTest, a_match_of_draw_ends_between_two_rounds_when_the_phone_has_no_network) {
    SitDown(2);
    PlayToEnd();
    SitDownForDraw();
    // With so many points to reach, the match should not be over after its first round, so that
    // there is a pause between two rounds in which the missing network can end it.
    Level::I->WinPoints = 1000;
    static_cast<DesktopPhone&>(*Services::Get<IPhone>()).isOnline = false;
    ASSERT_TRUE(WaitUntil(600, [] { return MainManager::PresentState() == GameState::MainMenu; }));
    Run(5);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}

TEST_F(NextMatchTest, the_servers_let_a_match_end_before_they_close) {
    SitDown(2);
    // Maintenance begins during the match, which is still played to its end. The maintenance scene
    // comes after he quits the results, and the menu once the server is open again.
    server->SetMaintenance(true);
    PlayToEnd();
    Run(10);
    EXPECT_TRUE(HasResults());
    Scenes::Find<VictoryButton>()->Quit(true);
    EXPECT_TRUE(WaitUntil(20, [] { return Scenes::PresentName() == Constants::SceneName::Maintenance; }));
    server->SetMaintenance(false);
    EXPECT_TRUE(WaitUntil(20, [] { return MainManager::PresentState() == GameState::MainMenu; }));
}

TEST_F(RematchTest, a_bot_plays_for_an_opponent_who_does_not_come) {
    // In the first turn the other hears of the start but goes on loading; in the second he has
    // heard of the room alone when his connection is closed. That is why a turn begins by waiting
    // until he is connected again.
    for (const bool hasSeen : {true, false}) {
        ASSERT_TRUE(WaitUntil(5, [&] { return other->main && other->main->IsOpen(); }));
        other->pushes.clear();
        other->isLoading = true;
        other->Ask("chooseRoom", Json::Object().Add("templateId", "zezeda-rirav-2"));
        const AsyncResult<> hasBegun;
        Routines::StartFree(MatchAlone::Begin({.players = 2, .isOnline = true}, hasBegun));
        ASSERT_TRUE(WaitUntil(60, [&] { return other->HasHeard(hasSeen ? "matchStart" : "roomInfo"); }));
        if (!hasSeen) other->main.reset();
        ASSERT_TRUE(WaitUntil(60, [=] { return !hasBegun.IsPending(); }));
        PlayToEnd();
        EXPECT_EQ(Data().Match().players.size(), 2);
        // The seat remains his: the bot that plays for him does so under his id.
        EXPECT_TRUE(std::ranges::any_of(
            Data().Match().players, [&](const SimplePlayerInfo& player) { return player.Id == other->id; }));
    }
}

TEST_F(RematchTest, an_opponent_who_wants_to_play_again_is_answered) {
    PlayFirstMatch();
    other->AskGame("proposeRematch");
    Run(1);
    ASSERT_TRUE(IsAsked(UniversalDialogType::Rematch));
    Scenes::Find<UniversalYesNoDialog>()->YesPressed();
    PlayAnother();

    Run(1);
    // Cleared, so that the refusal heard below belongs to this second offer.
    other->pushes.clear();
    other->AskGame("proposeRematch");
    Run(1);
    Scenes::Find<UniversalYesNoDialog>()->NoPressed();
    Run(10);
    EXPECT_TRUE(other->HasHeard("playerRejectedRematch"));
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
}

TEST_F(RematchTest, an_opponent_does_not_wait_for_who_lacks_the_chips) {
    PlayFirstMatch();
    Set(Data().Room().wager, 50000);
    other->AskGame("proposeRematch");
    Run(1);
    // He agrees, but lacks the chips. Closing the offer that comes up counts as a refusal, and the
    // other is told so instead of being left to wait.
    Scenes::Find<UniversalYesNoDialog>()->YesPressed();
    Run(1);
    ASSERT_TRUE(Scenes::Find<UpsellDialog>());
    Keys::Press(Keys::Key::Back);
    Run(10);
    EXPECT_TRUE(other->HasHeard("playerRejectedRematch"));
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
}

TEST_F(RematchTest, who_offers_a_rematch_plays_it_or_hears_that_the_other_does_not_want_to) {
    PlayFirstMatch();
    const auto offer = [] {
        // With isRematch set, the button for another match offers it to the same opponent.
        Set(Data().Match().isRematch, true);
        PressPlayAgain();
        Run(1);
    };
    offer();
    EXPECT_TRUE(other->HasHeard("playerEntered"));
    other->AskGame("proposeRematch");
    PlayAnother();

    Run(1);
    offer();
    other->AskGame("gameLeave", Json::Object().Add("leftForever", 1).Add("when", "user rejected rematch"));
    Run(1);
    ASSERT_TRUE(IsAsked(UniversalDialogType::RematchRejectedDialog));
    // After the refusal he agrees to look for somebody else, but gets no seat in this room, so he
    // ends up at the list of rooms.
    MoveTo("Hawaii"); // where the server gives him no seat
    Scenes::Find<UniversalYesNoDialog>()->YesPressed();
    Run(10);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
}

TEST_F(NextMatchTest, a_match_on_the_server_can_be_left_at_any_moment) {
    // Some matches have but one round.
    const auto comesTo = [](GameState moment) {
        return [=] {
            // This condition also acts: a match of one round comes to its results without
            // WaitRound, so another is begun until one reaches the moment wanted.
            if (HasResults()) PressPlayAgain();
            return MainManager::PresentState() == moment;
        };
    };
    for (const GameState moment : {GameState::Game, GameState::WaitRound, GameState::Victory}) {
        SCOPED_TRACE(static_cast<int>(moment));
        SitDown(2);
        ASSERT_TRUE(WaitUntil(3000, comesTo(moment)));
        if (moment == GameState::Victory) {
            Scenes::Find<VictoryButton>()->Quit(false);
            Run(1);
            EXPECT_FALSE(Scenes::Find<LeaverRewardDialog>()) << "nothing is left to lose";
            ASSERT_TRUE(WaitUntil(20, &HasResults));
            Run(3);
            Level::I->VictoryScreen->Find("buttons/menu")->Get<Button>()->Click();
            Run(10);
        } else {
            Leave(false);
        }
        EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        EXPECT_EQ(Data().User().roomId, "");
        // Dialogs that are still open would otherwise be carried into the next turn.
        DialogManager::Instance->CloseAllOpenDialogs();
    }
}

TEST_F(NextMatchTest, who_leaves_the_results_is_not_led_to_another_match) {
    SitDown(2);
    PlayToEnd();
    Run(1);
    PressPlayAgain();
    Run(0.5);
    Button& menu = *Level::I->VictoryScreen->Find("buttons/menu")->Get<Button>();
    menu.Click();
    menu.Click();
    // Long enough for a match to begin if the search went on. The first click on the menu button
    // has to call it off, and the second must not disturb the way to the menu.
    Run(15);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
}

TEST_F(NextMatchTest, who_leaves_a_match_of_draw_loses_his_wager_of_which_a_video_brings_back_half) {
    constexpr int ofVideo = wager / 2;
    SitDown(2); // for an account
    SitDownForDraw();
    // He comes with chips for one wager, so 250 - 250 + 125 = 125 are left after the video.
    // Another 250 make 375, and the second match, left without a video, takes 250 and leaves 125
    // again.
    Leave(true);
    EXPECT_EQ(Data().User().dominoChipsAmount, ofVideo);
    Services::Get<NetworkService>()->WinDominoChips(wager, CurrencyFlowPlace::Debug);
    Run(2);
    SitDownForDraw();
    Leave(false);
    EXPECT_EQ(Data().User().dominoChipsAmount, ofVideo);
}

TEST_F(NextMatchTest, each_match_of_draw_is_a_new_one_for_the_server) {
    SitDown(2);
    SitDownForDraw();
    const std::string first = Data().OfflineRoom().offlineRoomId;
    PlayToEnd();
    // Lets him afford another match. The chips are read two seconds later, when the prize has been
    // added, so that the difference after PlayAgain is one wager exactly.
    Services::Get<NetworkService>()->WinDominoChips(wager, CurrencyFlowPlace::Debug);
    Run(2);
    const std::uint64_t chips = Data().User().dominoChipsAmount;
    PlayAgain();
    EXPECT_NE(Data().OfflineRoom().offlineRoomId, first);
    EXPECT_EQ(Data().User().dominoChipsAmount, chips - wager);
}
