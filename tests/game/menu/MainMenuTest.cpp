/*
 * Drives the whole running game through its main menu with taps, drags and the back key, and
 * checks which window is open afterwards. Each test starts from an opened menu, changes the
 * player's data or the server's replies, and lets game time pass with Run before it looks, because
 * windows, cards and answers take time to arrive. The windows share one history, which refuses to
 * switch while a change is under way, so nearly every step goes through Settle. One last test
 * starts without the menu, to see it open against a silent server.
 */
#include "engine/input/Keys.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/menu/rooms/RoomBlockParameters.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/scenery/RoomLoader.h"
#include "game/scenery/RoomPreviewManager.h"
#include "game/tutorial/QuestionButton.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/table/SetMatch.h"

#include <fmt/format.h>

namespace {

// Ana uses the main menu with her finger.
struct MainMenuTest : RunningGame {
    // Three seconds let the menu finish its opening before a test touches it.
    MainMenuTest() {
        OpenMenu();
        Run(3);
    }

    static MenuHistory& History() { return *MainMenuManager::I->menuHistory; }
    template<class T = SceneObject>
    static Ref<T> Screen(WindowType type) {
        return MainMenuManager::I->info->GetWindow<T>(type);
    }
    // Waits until the history can switch again and tells which window is open. The first tenth
    // lets a change begin, since the history may not be locked yet right after a tap. The loop
    // gives up after 50 steps, about five seconds, so a change that hangs shows up as a wrong
    // window and not as an endless test.
    static WindowType Settle() {
        Run(0.1);
        for (int i = 0; i < 50 && History().CanNotSwitchWindow(); ++i) Run(0.1);
        Run(0.5);
        return MenuHistory::CurrentWindow();
    }

    static WindowType PressBack() {
        Keys::Press(Keys::Key::Back);
        return Settle();
    }
};

// One room as the server would list it. The multiplier is the wager less five percent, and the row
// shows it times the seats: a wager of 500 for 2 gives 475 and a prize of 950. The seats are part
// of the id, so the same name can be listed for 2 and for 4.
std::string Room(std::string_view name, int wager, int players = 2, bool isTournament = false) {
    return fmt::format(R"({{"_id":"{0}-{2}","name":"{0}","wager":{1},"prizeMultiplier":{3},)"
                       R"("pointsToWinAmount":100,"neededPlayersAmount":{2},"isTournament":{4}}})",
                       name, wager, players, wager * 0.95, isTournament);
}

}

// Where a drag ends depends on its speed as well as its length: 200 in 0.02 seconds passes two
// cards, while 450 in 0.1 seconds passes one.
TEST_F(MainMenuTest, a_drag_ends_with_a_card_in_the_middle) {
    const Ref<BigBlocksGrid> games = Screen<BigBlocksGrid>(WindowType::MainMenuScroll);
    const struct {
        const char* how;
        int from;
        // Below zero it leads to later cards: from 1, -700 ends at 3.
        float distance;
        double seconds;
        int to;
    } cases[] = {
        {"a little, slowly", 1, -120, 0.5, 1},        {"more than half a card", 1, -200, 0.6, 2},
        {"over two cards", 1, -700, 1.2, 3},          {"a swipe", 2, 160, 0.08, 1},
        {"a flick of a thumb", 1, -450, 0.1, 2},      {"and back", 3, 450, 0.1, 2},
        {"a fast swipe", 1, -200, 0.02, 3},           {"a swipe beyond the first", 0, 300, 0.1, 0},
        {"a swipe beyond the last", 6, -900, 0.3, 6},
    };
    for (const auto& drag : cases) {
        // Each case sets its own first card, so it does not depend on where the last drag ended.
        games->SetScrollToElement(drag.from);
        Run(0.1);
        Drag({960, 700}, drag.distance, drag.seconds);
        Run(1.5);
        EXPECT_EQ(games->CurrentCenteredElement(), games->Blocks()[static_cast<std::size_t>(drag.to)])
            << drag.how;
        const SceneObject& card = games->CurrentCenteredElement()->Object();
        // Being chosen is not enough: the card must also have come to rest within one unit of the
        // row's middle.
        EXPECT_NEAR(games->Object().FromWorld(card.WorldPosition()).x, 0, 1) << drag.how;
    }
}

TEST_F(MainMenuTest, whatever_can_be_pressed_leads_somewhere_and_back) {
    SignInWithFacebook();
    Data().Tutorial().IsAllFiveTutorialPassed = true; // else its rules open over the rooms
    const Ref<BigBlocksGrid> games = Screen<BigBlocksGrid>(WindowType::MainMenuScroll);
    std::vector<Ref<Button>> buttons =
        MainMenuManager::I->Object().Find("screens/edges/bar")->GetAllDown<Button>();
    for (std::size_t i = 0; i < games->Blocks().size(); ++i) {
        // Those that are inactive are asked for too, because whether a button can be pressed is
        // judged only once its card is in the middle.
        for (const Ref<Button>& button : games->Blocks()[i]->Object().GetAllDown<Button>(true)) {
            // Done again for each button, since the press before it has left the menu and come
            // back.
            games->SetScrollToElement(static_cast<int>(i));
            Run(0.3);
            if (!button->Object().IsActiveInHierarchy()) continue; // a game for later levels
            if (button->Object().Get<QuestionButton>()) continue;  // opens a window over the menu
            Tap(button->Object());
            EXPECT_NE(Settle(), WindowType::MainMenuScroll) << button->Path();
            EXPECT_EQ(PressBack(), WindowType::MainMenuScroll) << button->Path();
        }
    }
    for (const Ref<Button>& button : buttons) {
        Tap(button->Object());
        EXPECT_NE(Settle(), WindowType::MainMenuScroll) << button->Path();
        EXPECT_EQ(PressBack(), WindowType::MainMenuScroll) << button->Path();
    }
}

TEST_F(MainMenuTest, without_a_connection_all_that_can_be_pressed_answers_and_leads_back) {
    LoseConnection();
    // Time for the game to notice the loss and to say so. What it says is then closed, as an open
    // dialog would take the first tap and spoil the checks below.
    Run(5);
    DialogManager::Instance->CloseAllOpenDialogs();
    Run(1);
    ASSERT_EQ(Settle(), WindowType::OfflineGameScreen);
    const SceneObject& edges = *MainMenuManager::I->Object().Find("screens/edges");
    std::vector<Ref<Button>> buttons = edges.Find("bar")->GetAllDown<Button>();
    for (const Ref<Button>& balance : edges.Find("top/balances")->GetAllDown<Button>())
        buttons.push_back(balance);
    // Were a path to find fewer buttons, the loop would pass without having tried them all.
    ASSERT_EQ(buttons.size(), 7u);
    for (const Ref<Button>& button : buttons) {
        Tap(button->Object());
        const bool isElsewhere = Settle() != WindowType::OfflineGameScreen;
        // Exactly one of the two must happen: another window opens or a dialog does. Both at once
        // fail as well as neither.
        EXPECT_NE(isElsewhere, DialogManager::Instance->CheckOpenDialogsExists()) << button->Path();
        EXPECT_EQ(PressBack(), WindowType::OfflineGameScreen) << button->Path();
        // The back key must have closed the dialog, or it would lie over the next button.
        EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists()) << button->Path();
    }
}

TEST_F(MainMenuTest, a_search_ends_by_its_cross_and_by_the_back_key) {
    for (const bool isByKey : {false, true}) {
        // A player without any game behind her is held in a search for about ten seconds, which
        // would keep both ways out shut here.
        Data().User().gamesAmount.total = 2;
        MainMenuWindowsInfo::OpenMatchmaking(true, 180, false);
        Run(0.5);
        // The window is looked up anew in each round, after the search has opened.
        const Ref<MatchmakingWindow> search = DialogManager::Instance->matchmakingWindowA;
        if (isByKey) {
            Keys::Press(Keys::Key::Back);
        } else {
            Tap(*search->currentTab->Object().Find("close"));
        }
        Run(5);
        EXPECT_FALSE(search->IsActive());
        // The search lies over the rooms, so leaving it leads to them and not to the menu. The
        // second round begins from there.
        EXPECT_EQ(Settle(), WindowType::RoomScrollTwo);
    }
}

TEST_F(MainMenuTest, the_back_key_closes_a_dialog_and_nothing_else) {
    Data().RoomsCollection().SetValues("{\"data\":[" + Room("Hawaii", 100) + "]}");
    MainMenuManager::I->info->OpenWindow(WindowType::RoomScroll);
    // The rooms are opened as RoomScroll, but the history names them RoomScrollTwo.
    ASSERT_EQ(Settle(), WindowType::RoomScrollTwo);
    DialogManager::Instance->ShowServerMessageDialog("Hello!");
    Run(1);
    // The first press is used up by the dialog, and only the second one reaches the rooms.
    EXPECT_EQ(PressBack(), WindowType::RoomScrollTwo);
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
}

TEST_F(MainMenuTest, one_press_leads_back_past_screens_that_are_gone) {
    MainMenuManager::I->info->OpenWindow(WindowType::MiniGameScreen);
    Settle();
    for (int i = 0; i < 2; ++i) { // as those of a small game
        SceneObject& screen = SceneObject::New("window");
        // The history keeps its entry although the screen is destroyed in the next line. It then
        // holds the menu, the small game, two dead entries and, after the next opening, the store;
        // one press must pass both dead ones.
        History().history.emplace_back(&screen);
        screen.DestroyNow();
    }
    MainMenuManager::I->info->OpenWindow(WindowType::Store);
    ASSERT_EQ(Settle(), WindowType::Store);
    EXPECT_EQ(PressBack(), WindowType::MiniGameScreen);
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
}

// What the server lists, and the row that it makes.
TEST_F(MainMenuTest, rooms_stand_by_their_wagers_and_only_those_that_can_be_played) {
    // Each list differs from its row in what has to be sorted or left out. VIP Club with a wager
    // of 100 stands in the row for AllFive but not for Draw, so the game counts as well as the
    // room. The last case leaves nothing, and the row must then be empty and not keep the rooms of
    // the case before.
    const struct {
        const char* why;
        DominoMatchType game;
        int players;
        std::string list, row;
    } cases[] = {
        {"by wager", DominoMatchType::AllFive, 2,
         Room("Sports Bar", 500) + "," + Room("Zozudo Ruvizi", 100) + "," + Room("Hawaii", 1000),
         "Zozudo Ruvizi 190, Sports Bar 950, Hawaii 1,900, "},
        {"four seats", DominoMatchType::AllFive, 4, Room("Hawaii", 100) + "," + Room("Regalis", 10, 4),
         "Regalis 38, "},
        {"not in the row", DominoMatchType::AllFive, 2,
         Room("Zezeda Rirav", 0) + "," + Room("Somewhere", 5) + "," + Room("Hawaii", 100, 2, true) + "," +
             Room("VIP Club", 100),
         "VIP Club 190, "},
        {"no Draw there", DominoMatchType::Draw, 2, Room("VIP Club", 100) + "," + Room("Hawaii", 200),
         "Hawaii 380, "},
        {"none", DominoMatchType::AllFive, 2, Room("Somewhere", 5), ""},
    };
    const Ref<RoomBigBlocksGrid> rooms = Screen<RoomBigBlocksGrid>(WindowType::RoomScroll);
    for (const auto& offer : cases) {
        // List, game and seats are all set while the row is closed, so that it opens with the
        // three of them together.
        Data().RoomsCollection().SetValues("{\"data\":[" + offer.list + "]}");
        rooms->game = offer.game;
        rooms->playerCount = offer.players;
        MainMenuManager::I->info->OpenWindow(WindowType::RoomScroll);
        Settle();
        std::string row;
        for (const Ref<BigBlockBehavior>& block : rooms->Blocks()) {
            // The number is the prize and not the wager: Regalis costs 10, its multiplier is 9.5,
            // and four seats make 38.
            row += block->Object().Get<RoomBlockParameters>()->Room().name + " " +
                   block->Object().Find("card/prize/amount/number")->Get<Text>()->text + ", ";
        }
        EXPECT_EQ(row, offer.row) << offer.why;
        PressBack();
    }
}

TEST_F(MainMenuTest, rooms_that_come_late_fill_the_open_row) {
    MainMenuManager::I->info->OpenWindow(WindowType::RoomScroll);
    ASSERT_EQ(Settle(), WindowType::RoomScrollTwo);
    const Ref<RoomBigBlocksGrid> rooms = Screen<RoomBigBlocksGrid>(WindowType::RoomScroll);
    // The reply is put in place only after this, so the rooms below can have come only while the
    // row was open.
    EXPECT_TRUE(rooms->Blocks().empty());
    server.replies["rooms"] = Json::Parse("{\"code\":0,\"data\":[" + Room("Hawaii", 100) + "]}");
    Run(2);
    ASSERT_EQ(rooms->Blocks().size(), 1u);
    EXPECT_TRUE(rooms->Blocks()[0]->IsBlockCentered());
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
}

// The row is still leaving then.
TEST_F(MainMenuTest, rooms_that_come_or_move_once_she_has_turned_back_do_not_stay_behind_the_menu) {
    // Holds a tournament room besides the two plain ones, so that each kind of row has something
    // to show.
    const Json rooms = Json::Parse("{\"code\":0,\"data\":[" + Room("Hawaii", 100) + "," +
                                   Room("Regalis", 200) + "," + Room("Sports Bar", 500, 8, true) + "]}");
    const glm::vec2 finger(600, 540);
    for (const WindowType type :
         {WindowType::TournamentScroll, WindowType::RoomScroll, WindowType::OfflineGameScreen}) {
        // Two ways to disturb a row that is leaving: its rooms arrive only then, or a finger is
        // still pulling at it.
        for (const bool isDragged : {false, true}) {
            SCOPED_TRACE(fmt::format("{} {}", EnumNames<WindowType>::Of(type), isDragged));
            // Requests of an earlier round must not be answered in this one.
            server.requests.clear();
            server.replies["rooms"] = isDragged ? rooms : Json();
            Data().RoomsCollection().SetValues(isDragged ? rooms.Print() : R"({"data":[]})");
            MainMenuManager::I->info->OpenWindow(type);
            Settle();
            if (isDragged) {
                Pointer::Press(0, finger);
                // Fifteen moves of 20 in about 0.3 seconds. The finger stays down when the back
                // key is pressed and is let go only during the change.
                for (float x = 0; x < 300; x += 20) {
                    Pointer::Move(0, finger + glm::vec2(x, 0));
                    Run(0.02);
                }
            }
            Keys::Press(Keys::Key::Back);
            // Far shorter than the change of windows, so what follows meets the row on its way
            // out. Waiting for Settle here would miss the case.
            Run(0.04);
            if (isDragged) {
                Pointer::Release(0, finger + glm::vec2(300, 0));
            } else {
                for (const Json& request : server.requests) {
                    if (request["msg"].Text() == "rooms")
                        server.Say(Json(rooms).Set("msgId", request["msgId"]).Print());
                }
            }
            EXPECT_EQ(Settle(), WindowType::MainMenuScroll);
            // No room may have been loaded behind the menu by the late list or the late release.
            EXPECT_EQ(RoomLoader::I->CurrentName(), "");
        }
    }
}

TEST_F(MainMenuTest, the_room_in_the_middle_stays_there_when_others_come_or_go) {
    const std::string bar = Room("Sports Bar", 200), beach = Room("Hawaii", 300),
                      club = Room("VIP Club", 400);
    // Replaces the whole list, as news from the server does, while the row stays open.
    const auto tell = [](const std::string& list) {
        Data().RoomsCollection().SetValues("{\"data\":[" + list + "]}");
        Run(0.1);
    };
    tell(bar + "," + beach + "," + club);
    MainMenuManager::I->info->OpenWindow(WindowType::RoomScroll);
    Settle();
    const Ref<RoomBigBlocksGrid> rooms = Screen<RoomBigBlocksGrid>(WindowType::RoomScroll);
    // By wager the row is Sports Bar, Hawaii, VIP Club, so this puts Hawaii in the middle with a
    // card on either side.
    rooms->SetScrollToElement(1);
    Run(1); // until its table is seen
    const auto sideOfEmblem = [] {
        return RoomPreviewManager::Instance->Object().GetDown<Image>()->material->GetNumber("_Side");
    };
    EXPECT_EQ(sideOfEmblem(), 0);
    const struct {
        std::string list;
        // Hawaii becomes the first of two, which bares the side of -1, and then the last of three,
        // which bares the side of 1. Its index goes from 1 to 0 and on to 2, so a row that kept
        // the index would show another room.
        float bareSide; // where there are no cards beside it
    } cases[] = {{beach + "," + club, -1}, {Room("Zozudo Ruvizi", 100) + "," + bar + "," + beach, 1}};
    for (const auto& now : cases) {
        tell(now.list);
        EXPECT_EQ(sideOfEmblem(), now.bareSide);
        const SceneObject& card = rooms->CurrentCenteredElement()->Object();
        EXPECT_EQ(card.Get<RoomBlockParameters>()->Room().name, "Hawaii");
        EXPECT_NEAR(rooms->Object().FromWorld(card.WorldPosition()).x, 0, 1);
    }
}

// Ana starts the game, and her server has nothing to say.
struct SilentServerTest : RunningGame {};

TEST_F(SilentServerTest, the_menu_opens_all_the_same) {
    // Set before the game begins, so that not even its first request is answered.
    server.isSilent = true;
    BeginAsAna();
    // Long enough for the waits of the start to run out by themselves.
    Run(20);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    // An open menu is of no use under a loading sign or with a locked history, so both are
    // checked.
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    EXPECT_FALSE(MainMenuManager::I->menuHistory->CanNotSwitchWindow());
}
