/*
 * Plays the server to the bracket page and reads back what the page shows. A test first calls
 * OpenBracket, which fills the page that the other helpers use, then sends a whole bracket with
 * Tell. At and TextOf look at the scene itself, so they cover the way from the message through the
 * stored tournament to the screen. Other tests raise events of the network and check which
 * question about leaving is open, and whether the room still counts as a tournament.
 */
#include "game/tournament/TournamentInfoPage.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Text.h"
#include "game/data/TournamentData.h"
#include "game/data/rooms/RoomData.h"
#include "game/tournament/TournamentConnectLine.h"
#include "game/tournament/TournamentInfoPageCouple.h"
#include "game/tournament/TournamentPlayerUI.h"
#include "game/ui/DialogManager.h"
#include "tests/LogLines.h"
#include "tests/game/match/TableScene.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

namespace {

// Ana looks at the bracket of a tournament, of which the server tells her.
class TournamentInfoPageTest : public OnlinePlayer {
protected:
    TournamentInfoPageTest() {
        TableScene::Open(data, network);
        Set(data.Match().IsNetworkGame, true);
        RoomData& room = data.Room();
        Set(room.isTournament, true);
        Set(room.sceneName, "Hawaii");
        // With eight players this makes the prize of 8,000 that the first test reads.
        Set(room.wager, 1000);
        Set(room.PlayersMax(), 8);
    }
    void OpenBracket(bool isStarted = true) {
        data.Tournament().IsTournamentInitialized = isStarted;
        ShowHub(GameState::TournamentsLobby);
        Scenes::Add("TournamentInfo");
        Wait(0.1);
        page = Scenes::Find<TournamentInfoPage>();
        // A failure ends OpenBracket alone; the test that called it would go on with a null page.
        ASSERT_TRUE(page);
    }
    // Each table is written as "ana bob" or, once it is decided, "ana bob>ana".
    void Tell(const std::vector<std::string>& tables) {
        Json list = Json::List();
        for (const std::string& text : tables) {
            const std::size_t end = text.find('>');
            Json players = Json::List();
            int seat = 0;
            std::string name;
            // The space added at the end closes the last name, which would otherwise be lost.
            for (const char letter : text.substr(0, end) + " ") {
                if (letter != ' ') {
                    name += letter;
                } else if (!name.empty()) {
                    if (name != "-")
                        players.Add(Json::Object().Add("Id", name).Add("firstName", name).Add("index", seat));
                    // A dash counts as a seat although nobody is added, so "- fay" puts fay on
                    // seat 1. An empty text makes a table without players.
                    ++seat;
                    name.clear();
                }
            }
            list.Add(Json::Object()
                         .Add("players", players)
                         .Add("winnerId", end == text.npos ? "" : text.substr(end + 1)));
        }
        network.UpdateTournamentDescription(Json::Object().Add("tables", list).Print());
    }
    // Who sits there, with a cross behind whoever has lost.
    std::string At(const char* table) const {
        Wait(0.2); // until it is seen
        const Ref<SceneObject> couple = page->Object().Find(std::string("tables/") + table);
        std::string seats;
        for (const char* seat : {"top", "bottom"}) {
            const Ref<TournamentPlayerUI> shown = couple->Find(seat)->Get<TournamentPlayerUI>();
            const std::string name = couple->Find(std::string(seat) + "/player/name")->Get<Text>()->text;
            EXPECT_EQ(couple->Find(std::string(seat) + "/player")->IsActive(), shown->IsInitialized());
            // Each seat ends with a space, so "ana bobx " means two seats, of which the second has
            // lost.
            seats += (shown->IsInitialized() ? name : "-") + (shown->IsLost() ? "x " : " ");
        }
        return seats;
    }
    std::string TextOf(const char* path) const { return page->Object().Find(path)->Get<Text>()->text; }

    Ref<TournamentInfoPage> page;
};

SimplePlayerInfo PlayerAt(const char* id, int seat) {
    SimplePlayerInfo player;
    player.Id = id;
    player.index = seat;
    return player;
}

}

TEST_F(TournamentInfoPageTest, shows_who_plays_where_and_who_is_out) {
    OpenBracket();
    EXPECT_EQ(TextOf("tables/final/prizePlate/sum/prize"), "8,000");
    // The order is fixed: tables 0 to 3 are the first round, 4 and 5 are left and right, and 6 is
    // the final.
    Tell({"ana bob", "cem dan", "eva", "- fay", "", "", ""});
    EXPECT_EQ(At("first") + At("second") + At("third") + At("fourth"), "ana bob cem dan eva - - fay ");

    // While her line was broken, somebody else has taken Eva's seat.
    Tell({"ana bob>ana", "cem dan>dan", "gil hal>hal", "ivo fay>ivo", "ana dan>ana", "hal", "ana"});
    EXPECT_EQ(At("first") + At("second") + At("third") + At("fourth"),
              "ana bobx cemx dan gilx hal ivo fayx ");
    EXPECT_EQ(At("left") + At("right") + At("final"), "ana danx hal - ana - ");
    page->Object().Destroy();
    Wait(0.2);
    OpenBracket(); // after the next match
    // No new message was sent: the page opened anew shows what the last one left behind.
    EXPECT_EQ(At("first") + At("left") + At("final"), "ana bobx ana danx ana - ");
    // Dan has seat 1 at tables 1 and 4, and the first is given. Hal is looked for on seat 0, so
    // table 2, where he has seat 1, is passed over for table 5.
    EXPECT_EQ(page->FindPlayerTableIndex(PlayerAt("dan", 1)), 1);
    EXPECT_EQ(page->FindPlayerTableIndex(PlayerAt("hal", 0)), 5);
    EXPECT_EQ(page->FindPlayerTableIndex(PlayerAt("nobody", 0)), -1);

    network.OnPlayerLeft.Raise(PlayerAt("hal", 0));
    EXPECT_EQ(At("right"), "hal - ") << "only those of the first round make room";
    network.OnPlayerLeft.Raise(PlayerAt("gil", 0));
    EXPECT_EQ(At("third"), "- hal ");
}

TEST_F(TournamentInfoPageTest, leaves_out_who_sits_where_nobody_can) {
    OpenBracket();
    const LogLines log;
    // Seats 2 and -1 do not exist, dan wants the seat that ana has, one player has an empty Id,
    // and eva sits at an eighth table. No firstName is given, hence the N/A.
    network.UpdateTournamentDescription(
        R"({"tables":[{"players":[{"Id":"ana","index":0},{"Id":"bob","index":2},{"Id":"cem","index":-1},)"
        R"({"Id":"dan","index":0},{"Id":"","index":1}]},{},{},{},{},{},{},{"players":[{"Id":"eva","index":0}]}]})");
    EXPECT_EQ(At("first") + At("final"), "N/A - - - ");
    EXPECT_EQ(std::ranges::count_if(log.lines,
                                    [](const auto& line) { return line.find("No tournament") != line.npos; }),
              1);
}

TEST_F(TournamentInfoPageTest, asks_who_leaves_only_if_he_has_something_to_lose) {
    using enum UniversalDialogType;
    ShowHub(GameState::TournamentsLobby);
    struct Case {
        bool isStarted;
        const char* table;
        std::optional<UniversalDialogType> question;
    };
    // An undecided table brings the question before the start even when isStarted is set, and a
    // won one the question after it. Once beaten, ana leaves without being asked. That case must
    // stay last: it clears isTournament, and the loop does not set it again.
    for (const Case& at :
         {Case{false, "ana bob", TournamentLeaveBeforeStart},
          Case{true, "ana bob", TournamentLeaveBeforeStart}, // the game was started anew meanwhile
          Case{true, "", TournamentLeaveAfterStart},         // and has not heard yet how far she is
          Case{true, "ana bob>ana", TournamentLeaveAfterStart}, Case{true, "ana bob>bob", std::nullopt}}) {
        OpenBracket(at.isStarted);
        Tell({at.table, "", "", "", "", "", ""});
        page->ShowLeaveDialog();
        for (const UniversalDialogType type : {TournamentLeaveBeforeStart, TournamentLeaveAfterStart}) {
            // An empty question equals neither type, so no dialog may be open then.
            EXPECT_EQ(DialogManager::Instance->DialogOfTypeExist(type), at.question == type) << at.table;
        }
        EXPECT_EQ(data.Room().isTournament, at.question.has_value());
        DialogManager::Instance->CloseAllOpenDialogs();
        page->Object().Destroy();
        Wait(1);
    }
}

// Nothing is left to ask him then.
TEST_F(TournamentInfoPageTest, asks_no_longer_once_his_match_begins_or_he_has_won) {
    using enum UniversalDialogType;
    const auto isAsked = [] {
        Wait(0.1);
        return DialogManager::Instance->DialogOfTypeExist(TournamentLeaveBeforeStart) ||
               DialogManager::Instance->DialogOfTypeExist(TournamentLeaveAfterStart);
    };
    for (const bool isStarted : {false, true}) {
        OpenBracket(isStarted);
        Tell({"ana bob", "", "", "", "", "", ""});
        page->ShowLeaveDialog();
        EXPECT_TRUE(isAsked());
        network.OnMatchStart.Raise(true, false);
        EXPECT_FALSE(isAsked());
        Wait(5);
    }
    OpenBracket();
    // Ana has won her first table and waits at the left one of the second round.
    Tell({"ana bob>ana", "", "", "", "ana", "", ""});
    page->ShowLeaveDialog();
    EXPECT_TRUE(isAsked());
    // Set before the event is raised, so that whoever hears it finds it already true.
    network.winTournament = true;
    network.OnTournamentWin.Raise();
    EXPECT_FALSE(isAsked());
}

TEST_F(TournamentInfoPageTest, who_has_a_seat_stays_although_the_answer_to_his_choice_was_lost) {
    OpenBracket(false);
    Tell({"ana bob", "", "", "", "", "", ""});
    // The refusal changes nothing while the last message has ana at a table. Below, with bob alone
    // there, it ends the tournament for her.
    network.OnRoomRefused.Raise();
    EXPECT_TRUE(data.Room().isTournament);

    Tell({"bob", "", "", "", "", "", ""});
    network.OnRoomRefused.Raise();
    EXPECT_FALSE(data.Room().isTournament);
}

TEST_F(TournamentInfoPageTest, who_is_out_reads_of_a_winner_once_there_is_one) {
    OpenBracket();
    Tell({"ana bob>bob", "cem dan>cem", "eva fay>eva", "gil hal>gil", "bob cem", "eva gil", ""});
    // Ana lost to bob in the first round and the final is still empty; once that is decided, its
    // winner's name takes the place of this text.
    EXPECT_EQ(TextOf("status"), "You lost");
    Tell({"ana bob>bob", "cem dan>cem", "eva fay>eva", "gil hal>gil", "bob cem>bob", "eva gil>eva",
          "bob eva>eva"});
    EXPECT_EQ(TextOf("status"), "eva wins");
}

TEST_F(TournamentInfoPageTest, asks_nothing_that_is_no_longer_true_although_no_match_was_played) {
    using enum UniversalDialogType;
    const DialogManager& dialogs = *DialogManager::Instance;
    OpenBracket(false);
    Tell({"ana bob", "cem dan", "", "", "", "", ""});
    page->ShowLeaveDialog();
    EXPECT_TRUE(dialogs.DialogOfTypeExist(TournamentLeaveBeforeStart));
    // No OnMatchStart is raised here, so the news that her table is decided has to close the
    // dialog by itself.
    Tell({"ana bob>ana", "cem dan>cem", "", "", "ana cem", "", ""}); // Bob has not come
    EXPECT_FALSE(dialogs.DialogOfTypeExist(TournamentLeaveBeforeStart));

    Wait(1);
    page->ShowLeaveDialog();
    // The bracket was opened as not started, yet her won table makes this the question after the
    // start.
    EXPECT_TRUE(dialogs.DialogOfTypeExist(TournamentLeaveAfterStart));
    Tell({"ana bob>ana", "cem dan>cem", "", "", "ana cem>cem", "", "cem"}); // nor has she
    EXPECT_FALSE(dialogs.DialogOfTypeExist(TournamentLeaveAfterStart));
}

TEST_F(TournamentInfoPageTest, joins_its_tables_in_a_window_of_any_shape) {
    const auto lines = [this] {
        Wait(0.3);
        std::vector<float> heights;
        for (const Ref<TournamentConnectLine>& line : page->Object().GetAllDown<TournamentConnectLine>(true))
            heights.push_back(line->Object().Size().y);
        return heights;
    };
    Screen::SetSize({2400, 1080});
    OpenBracket();
    const std::vector<float> before = lines();
    const glm::vec3 eye = Camera::Main()->Object().WorldPosition();
    Screen::SetSize({1440, 1080});
    const std::vector<float> resized = lines();
    EXPECT_EQ(Camera::Main()->Object().WorldPosition(), eye);
    page->Object().Destroy();
    Wait(0.2);
    OpenBracket();
    // The page that was open during the change must end up with the same heights as one opened in
    // the new window. The check after it proves that the shape matters to them at all.
    EXPECT_EQ(resized, lines());
    EXPECT_NE(resized, before);
    // The screen is shared and its size would outlast this test.
    Screen::SetSize({1920, 1080});
}
