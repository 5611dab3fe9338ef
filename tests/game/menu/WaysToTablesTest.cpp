/*
 * Leads a new player from the registration to the tables, with a real game server running inside
 * the test. The fixture signs up, leaves the first match and ends in the menu; each test then
 * picks a card, taps its button, waits until the match has players, and leaves again. Most helpers
 * are static and act on whichever screen is open, so the order counts: go to a screen, centre a
 * card, play, leave. Some tests add ads, a lost connection or missing chips on the way.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/scene/EnumNames.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/menu/rooms/RoomBlockParameters.h"
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"
#include "game/results/LeaverRewardDialog.h"
#include "game/results/VictoryButton.h"
#include "game/social/registration/RegistrationScreenContainer.h"
#include "game/store/offers/NewRoomsOfferManager.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/table/MatchData.h"
#include "game/tutorial/TutorialDialogs.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "game/ui/dialogs/ZezedaRiravDialog.h"
#include "server/GameServer.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/core/StartingGame.h"
#include "tests/game/table/SetMatch.h"

#include <fmt/format.h>

namespace {

// A new player goes from the registration to all tables of the game, on its own server.
struct WaysToTablesTest : StartingGame {
    // Its data lies in the test's own folder. As a member it is ready before the constructor's
    // body runs, which needs its address.
    Own<GameServer> server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});

    WaysToTablesTest() {
        Screen::SetSize({1920, 1080});
        // Must be set before the game begins, or it would look for its server elsewhere.
        InitServer::Setting().address = server->Address();
        Begin();
        Run(6);
        Tap(*Scenes::Find<RegistrationScreenContainer>()->Object().Find("page/signUp/play"));
        Run(5);
        // Signing up leads straight to a first match with the tutorial's dialog over it. The
        // dialog has to go before the match can be left like any other.
        Scenes::Find<TutorialDialog_Start>()->HideDialog();
        Leave();
        Scenes::Find<TutorialDialogSkippedAfterFirstEnter>()->HideDialog(); // his first chips
        Run(3);
        Data().Tutorial().IsAllFiveTutorialPassed = true; // else its rules open over the rooms
    }

    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static MenuHistory& History() { return *MainMenuManager::I->menuHistory; }

    static bool IsAtTable() {
        // All three are needed: the state may have changed to the game before the level stands or
        // the players are known, and callers read the players right away.
        return Level::I && MainManager::PresentState() == GameState::Game && !Data().Match().players.empty();
    }
    // Needs a running match. The reward decides which dialog is expected after quitting: the one
    // that offers it, or the plain question. If the other one came, the lookup would fail.
    static void Leave(bool forReward = false) {
        Run(1);
        Scenes::Find<VictoryButton>()->Quit(false);
        Run(1);
        if (forReward) {
            Scenes::Find<LeaverRewardDialog>()->RewardPressed();
        } else {
            Scenes::Find<UniversalYesNoDialog>()->YesPressed();
        }
        // The way back with a reward leads past a video, so it gets more time.
        Run(forReward ? 15 : 9);
    }
    static void GoTo(WindowType screen) {
        // It only goes back, so the screen must lie behind the one that is open, at most five
        // steps away. If it doesn't, the assertion fails, but the calling test goes on.
        for (int i = 0; i < 5 && MenuHistory::CurrentWindow() != screen; ++i) {
            History().Back();
            Run(2);
        }
        ASSERT_EQ(MenuHistory::CurrentWindow(), screen);
    }
    // Of the screen that is open.
    static const SceneObject& CardInMiddle(int index = -1) {
        const Ref<BigBlocksGrid> row = History().CurrentScreen()->Get<BigBlocksGrid>();
        // A negative index leaves the row where it is, so the card is whichever the game itself
        // has centred. Several tests rely on this to see where a button has led.
        if (index >= 0) row->SetScrollToElement(index);
        Run(0.5);
        return row->CurrentCenteredElement()->Object();
    }
    // What is played there, by how many.
    static std::string Play(const SceneObject& card) {
        Tap(*card.Find("card/play"));
        // Ends as soon as the table is there, and gives up after 60 seconds of game time.
        // "nothing" then shows up in the comparison, instead of a crash on missing players.
        for (int i = 0; i < 60 && !IsAtTable(); ++i) Run(1);
        if (!IsAtTable()) return "nothing";
        // The kind of game is read from here for matches against people as well. The result looks
        // like "AllFive 4".
        const std::string_view game = EnumNames<DominoMatchType>::Of(Data().OfflineRoom().DominoType());
        return fmt::format("{} {}", game, Data().Match().players.size());
    }

    void SetLine(bool isThere) {
        server->SetWithinReach(isThere);
        // A lost line takes effect at once, with no time for the game to notice it here. When it
        // returns, ten seconds are given to connect again, and the dialogs about the loss are
        // cleared away.
        Run(isThere ? 10 : 0);
        DialogManager::Instance->CloseAllOpenDialogs();
    }

    void CountAd(DesktopAdvertising&) { ++ads; }

    // Counts the ads that have covered the game; a test sets it to 0 before the stretch it is
    // interested in.
    int ads = 0;
    static constexpr int wager = 100; // in the first room
    // The part of the wager that a video brings back on leaving: 50 of 100.
    static constexpr int ofVideo = wager / 2;
};

}

TEST_F(WaysToTablesTest, lead_from_each_games_card_over_its_rooms) {
    const char* const tables[] = {"Draw 2", "Draw 4", "AllFive 2", "AllFive 4", "Block 2", "Block 4"};
    // Each card serves two rounds, an even one for two players and an odd one for four. With i = 3
    // it is card 1 and "four", which must lead to "AllFive 4".
    for (int i = 0; i < 6; ++i) {
        GoTo(WindowType::MainMenuScroll);
        Data().Player().SetLevel(5);
        // Raised by hand, so that whatever listens for changes of the player learns of the new
        // level before the card is tapped.
        Data().Player().OnUpdated.Raise(Data().Player());
        Tap(*CardInMiddle(i / 2).Find(i % 2 == 0 ? "card/action/open/two" : "card/action/open/four"));
        Run(3);
        // No index is given: the rooms must already belong to the game chosen on the card before.
        EXPECT_EQ(Play(CardInMiddle()), tables[i]);
        Leave();
    }
}

// He chose another game last, and a robot.
TEST_F(WaysToTablesTest, lead_to_people_from_an_offer_of_new_rooms) {
    GoTo(WindowType::MainMenuScroll);
    Tap(*CardInMiddle(5).Find("card/action/open/go"));
    Run(3);
    // This match leaves Draw, two players and a robot as the last choice, which the offer below
    // has to replace in full.
    EXPECT_EQ(Play(CardInMiddle(2)), "Draw 2");
    Leave();
    GoTo(WindowType::MainMenuScroll);

    for (const bool isSearchBeginning : {true, false}) {
        NewRoomsOfferManager::SetOffer(R"({"playerCount":4,"sceneType":"RockNRoll"})");
        DialogManager::Instance->ShowNewRoomsOfferDialog();
        // Set before a frame has run, so the search begins while the dialog is still on its way.
        // The dialog must then stay away; in the second round nothing hinders it.
        if (isSearchBeginning) MainManager::I->SetState(GameState::MatchMaking);
        Run(1);
        ASSERT_EQ(static_cast<bool>(Scenes::Find<UpsellDialog>()), !isSearchBeginning);
        MainManager::I->SetState(GameState::MainMenu);
    }
    // Closing the offer is what leads on to its rooms, so the next card is taken from the screen
    // that has opened, without going there.
    Scenes::Find<UpsellDialog>()->OnClosePress();
    Run(3);
    // Enough for the wager: with too few chips, the button would bring an offer instead of a
    // table.
    Data().User().dominoChipsAmount = 5000;
    EXPECT_EQ(Play(CardInMiddle()), "AllFive 4");
    EXPECT_TRUE(Data().Match().IsNetworkGame);
    EXPECT_FALSE(Data().OfflineRoom().IsRobot);
}

// Which is not among the others, whatever game she looks at.
TEST_F(WaysToTablesTest, lead_from_a_recommended_room_to_its_own_table_at_once) {
    for (const auto& [button, players] : {std::pair{"card/buttons/two", 2u}, {"card/buttons/four", 4u}}) {
        GoTo(WindowType::MainMenuScroll);
        // Called only to centre another game, and its result isn't used. The room must open its
        // own table whichever card is in the middle.
        CardInMiddle(players == 2 ? 4 : 1);
        // Kept from before the tap and compared at the table: sitting down there must cost
        // nothing.
        const std::uint64_t chips = Data().User().dominoChipsAmount;
        DialogManager::Instance->TryShowZezedaRiravPushDialog({}, {});
        Run(1);
        Tap(*Scenes::Find<ZezedaRiravPushDialog>()->Object().Find(button));
        for (int i = 0; i < 60 && !IsAtTable(); ++i) Run(1);
        ASSERT_TRUE(IsAtTable());
        EXPECT_EQ(Data().Room().sceneName, "Zezeda Rirav");
        EXPECT_EQ(Data().Match().players.size(), players);
        EXPECT_EQ(Data().User().dominoChipsAmount, chips);
        Leave();
    }
}

TEST_F(WaysToTablesTest, are_open_again_for_who_has_read_where_chips_come_from) {
    GoTo(WindowType::MainMenuScroll);
    Tap(*CardInMiddle(1).Find("card/action/open/two"));
    Run(3);
    Data().User().dominoChipsAmount = 0;
    const SceneObject& card = CardInMiddle(2);
    // Twice, because closing the first offer must leave the button working. The second offer
    // proves that it does, and the match after it that the same card still leads to a table.
    for (int i = 0; i < 2; ++i) {
        Tap(*card.Find("card/play"));
        Run(1);
        ASSERT_TRUE(Scenes::Find<UpsellDialog>());
        Keys::Press(Keys::Key::Back);
        Run(1);
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
    }
    Data().User().dominoChipsAmount = 5000;
    EXPECT_EQ(Play(card), "AllFive 2");
}

TEST_F(WaysToTablesTest, lead_to_each_robot_with_a_connection_and_without) {
    GoTo(WindowType::MainMenuScroll);
    Tap(*CardInMiddle(5).Find("card/action/open/go"));
    Run(3);
    // With the connection first, as the server is destroyed for the second round and doesn't come
    // back.
    for (const bool isConnected : {true, false}) {
        if (!isConnected) {
            server = nullptr;
            Run(10); // until he has been told
            DialogManager::Instance->CloseAllOpenDialogs();
            Run(1);
        }
        for (const auto& [index, table] : {std::pair{0, "Block 2"}, {1, "AllFive 2"}, {2, "Draw 2"}}) {
            EXPECT_EQ(Play(CardInMiddle(index)), table) << isConnected;
            Leave();
            // Leaving leads back to the robots, which is why the next round can pick its card
            // without going to the screen again.
            EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::OfflineGameScreen);
        }
    }
}

// There is one ad before the match: the video that pays for the prize, or the usual one if the wheel was
// closed.
TEST_F(WaysToTablesTest, lead_past_a_small_wheel_to_rooms_and_robots) {
    auto& advertising = static_cast<DesktopAdvertising&>(*Services::Get<IAdvertising>());
    advertising.hasOnlyRewarded = false;
    advertising.secondsOnScreen = 2;
    // Counts each ad when it covers the game, whichever kind it is.
    advertising.OnCovered.Add(this, &WaysToTablesTest::CountAd);
    const AdIds& units = Data().AdIds();
    // A copy, since the setting is overwritten below and has to be put back for the rounds with a
    // wheel.
    const std::string shipped = Data().RemoteConfig().BeforeMatchConfig;
    for (const auto& [card, button] : {std::pair{1, "card/action/open/two"}, {5, "card/action/open/go"}}) {
        GoTo(WindowType::MainMenuScroll);
        Tap(*CardInMiddle(card).Find(button));
        Run(3);
        // The first two are also the paths of what is tapped on the wheel; "none" stands for a
        // round where the empty list keeps the wheel away.
        for (const std::string_view answer : {"game/tap", "corner/close", "none"}) {
            SCOPED_TRACE(fmt::format("{} {}", button, answer));
            Data().RemoteConfig().BeforeMatchFlowFrequency = -1; // always
            Data().RemoteConfig().InterstitialIntervalFlow = "a";
            Data().RemoteConfig().BeforeMatchConfig = answer == "none" ? "[]" : shipped;
            Data().User().gamesAmount.total = 20;
            // Both kinds are loaded in each round, so the count below depends on which one the
            // game chooses and not on which one is there.
            advertising.Load(Ad::Format::Interstitial, units.InterstitialDefault);
            advertising.Load(Ad::Format::Rewarded, units.RewardedDefault);
            // Set back right before the tap, so that an ad on the way out of the last match isn't
            // counted with this one.
            ads = 0;
            Tap(*CardInMiddle(0).Find("card/play"));
            Run(1);
            const Ref<BeforeMatchmakingSpinwheelView> wheel = Scenes::Find<BeforeMatchmakingSpinwheelView>();
            ASSERT_EQ(static_cast<bool>(wheel), answer != "none");
            if (wheel) Tap(*wheel->Object().Find(answer));
            for (int i = 0; i < 60 && !IsAtTable(); ++i) Run(1);
            ASSERT_TRUE(IsAtTable());
            EXPECT_EQ(ads, 1);
            Leave();
        }
    }
}

// One comes before a match, and one on the way back from it. Both are whole videos where a match begins with
// one, and the one on the way back brings a part of the wager.
TEST_F(WaysToTablesTest, go_on_whatever_becomes_of_the_ads_on_them) {
    GoTo(WindowType::MainMenuScroll);
    Tap(*CardInMiddle(1).Find("card/action/open/two"));
    Run(3);
    for (const bool isForReward : {false, true}) {
        SCOPED_TRACE(isForReward);
        std::uint64_t chips = 0;
        // Run before each end of an ad that is tried. The settings are made anew each time, and
        // the chips are noted before the tap for the check to compare with.
        const auto play = [&] {
            Data().RemoteConfig().BeforeMatchFlow = "a";
            Data().RemoteConfig().InterstitialIntervalFlow = "a";
            Data().RemoteConfig().IsRewardedAdToStart = isForReward;
            Data().User().gamesAmount.total = 20;
            chips = Data().User().dominoChipsAmount;
            const SceneObject& card = CardInMiddle(0);
            RoomFromServerData room = card.Get<RoomBlockParameters>()->Room();
            // Room() is taken as a copy, so the change counts only once it is given back to the
            // card. For the rounds with a reward the room costs nothing, and a video has to be
            // watched instead.
            if (isForReward) room.wager = 0;
            card.Get<RoomBlockParameters>()->SetRoomData(room);
            Tap(*card.Find("card/play"));
        };
        const auto check = [&](const AdvertEnd& end) {
            for (int i = 0; i < 20 && !IsAtTable(); ++i) Run(1);
            // With the line lost there is no match. Otherwise an unwatched ad stops him only where
            // the video was the price of the room.
            EXPECT_EQ(IsAtTable(), !end.isLineLost && (end.isWatched || !isForReward));
            if (!IsAtTable()) return;
            // The room with a reward has no wager of its own, so one is set at the table to have
            // something to lose. Leaving then costs 100, or 50 if the video brings half of it
            // back.
            Set(Data().Room().wager, wager);
            Leave(isForReward);
            EXPECT_EQ(Data().User().dominoChipsAmount, chips - wager + (isForReward ? ofVideo : 0));
        };
        TryAdvertEnds([&](bool isThere) { SetLine(isThere); }, play, check);
    }
}

TEST_F(WaysToTablesTest, are_open_again_after_the_ad_for_a_room_that_has_closed) {
    GoTo(WindowType::MainMenuScroll);
    Tap(*CardInMiddle(1).Find("card/action/open/two"));
    Run(3);
    auto& advertising = static_cast<DesktopAdvertising&>(*Services::Get<IAdvertising>());
    // Long enough for the rooms to vanish while the ad is still on the screen.
    advertising.secondsOnScreen = 3;
    advertising.Load(Ad::Format::Rewarded, Data().AdIds().RewardedDefault);
    Data().RemoteConfig().BeforeMatchFlow = "a";
    Data().RemoteConfig().InterstitialIntervalFlow = "a";
    Data().RemoteConfig().IsRewardedAdToStart = true;
    Data().User().gamesAmount.total = 20;
    const SceneObject& card = CardInMiddle(0);
    RoomFromServerData room = card.Get<RoomBlockParameters>()->Room();
    room.wager = 0;
    card.Get<RoomBlockParameters>()->SetRoomData(room);
    Tap(*card.Find("card/play"));
    Run(1);
    const GroupOpacity& cover = *Scenes::Find<LoadingCoverService>(true)->Object().Get<GroupOpacity>();
    // Makes sure that the cover really held the taps back at this point, or its absence at the end
    // would prove nothing.
    ASSERT_TRUE(cover.stopsPointers);
    // One second into the ad the rooms are emptied, so the room he is waiting for no longer exists
    // when the ad ends. He must get the menu back, with nothing left over it.
    Data().RoomsCollection().SetValues(R"({"data":[]})");
    Run(6);
    EXPECT_FALSE(cover.stopsPointers);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
}

TEST_F(WaysToTablesTest, lead_to_a_robot_whatever_becomes_of_the_ad_before_it) {
    const auto play = [] {
        // Done in every round, because the last one ended on another screen after its match.
        GoTo(WindowType::MainMenuScroll);
        Tap(*CardInMiddle(5).Find("card/action/open/go"));
        Run(3);
        Data().RemoteConfig().BeforeMatchFlow = "a";
        Data().RemoteConfig().InterstitialIntervalFlow = "a";
        Data().User().gamesAmount.total = 20;
        Tap(*CardInMiddle(1).Find("card/play"));
    };
    // How the ad ended doesn't matter here: a robot needs neither the video nor the server, so
    // there must be a table even with the line lost.
    const auto check = [&](const AdvertEnd&) {
        for (int i = 0; i < 20 && !IsAtTable(); ++i) Run(1);
        EXPECT_TRUE(IsAtTable());
        Leave();
    };
    TryAdvertEnds([&](bool isThere) { SetLine(isThere); }, play, check);
}
