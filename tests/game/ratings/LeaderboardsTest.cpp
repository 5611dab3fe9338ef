/*
 * Puts the leaderboard window of a running game before a server whose rankings the tests make up.
 * Questions gather in server.requests; Wait runs the game in small steps and after each one lets
 * AnswerRankings reply with a page cut from players and ownRank. So the list grows while time
 * passes through Wait, not through Run. What she sees is read back from the rectangles of the
 * rows, and whether her own row is pinned from the copy that the page keeps of it.
 */
#include "game/ratings/LeaderboardsWindowBehavior.h"

#include "engine/ui/Image.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/ratings/PlayerPanel.h"
#include "game/ratings/RatingsScreenPage.h"
#include "game/ratings/TimerText.h"
#include "game/shelf/ratings/RatingsScreenButton.h"
#include "game/ui/DialogManager.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"
#include "tests/game/core/RunningGame.h"

#include <algorithm>

namespace {

// Ana looks at the leaders of a world with as many players as the test wants.
struct LeaderboardsTest : RunningGame {
    // The most rows that one answer carries under "other". The numbers of questions below follow
    // from it: 29 players do not fill a page, while 30, her own row among them, do and bring a
    // second question.
    static constexpr int pageSize = 30;
    int players = 0;
    int ownRank = 0; // 0: she has no place
    // While false, questions are counted and thrown away, so they stay unanswered even when this
    // is true again.
    bool isAnswering = true;
    bool isSpoiled = false; // all pages but the first make no sense
    int questions = 0;
    Ref<RatingsScreenPage> page;

    LeaderboardsTest() {
        server.replies["userRank"] = Json(); // see AnswerRankings
        OpenMenu();
        Run(3);
    }

    void Open() {
        MainMenuManager::I->info->OpenWindow(WindowType::Leaderboards);
        Wait(2);
        page = Scenes::Find<RatingsScreenPage>();
    }
    // An answer goes out right after the step in which its question came, and the next step lets
    // the game read it.
    void Wait(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.02) {
            Run(0.02);
            AnswerRankings();
        }
    }
    void AnswerRankings() {
        const std::vector<Json> requests = std::exchange(server.requests, {});
        for (const Json& request : requests) {
            if (request["msg"].Text() != "userRank") continue;
            ++questions;
            if (isAnswering) server.Say(PageFor(request).Print());
        }
    }
    Json PageFor(const Json& request) const {
        const int offset = static_cast<int>(request["offset"].Whole());
        Json first = Json::List(), other = Json::List();
        // Her own row leads the first page wherever she stands. With ownRank 0 it goes out as
        // well, with rank 0.
        if (offset == 0) first.Add(Row(ownRank));
        // The first page leaves her rank out of the others, as "first" has it. With 100 players
        // and her at 20, ranks 1 to 31 without 20 make up the 30 rows, and a question with offset
        // 30 starts at 31 again.
        for (int rank = offset + 1; rank <= players && other.Elements().size() < pageSize; ++rank) {
            if (offset > 0 || rank != ownRank) other.Add(Row(isSpoiled && offset > 0 ? -rank : rank));
        }
        return Json::Object()
            .Add("msgId", request["msgId"])
            .Add("totalPlayers", players)
            .Add("first", first)
            .Add("other", other);
    }
    Json Row(int rank) const {
        const std::string id = rank == ownRank ? "ana" : fmt::format("player-{}", rank);
        return Json::Object().Add("_id", id).Add("rank", rank).Add("level", 5).Add("firstName", id);
    }

    // --- What she sees

    ScrollArea& Area() const { return *page->Object().GetDown<ScrollArea>(); }
    // As far as the list goes, also while more of it comes.
    void Scroll(float speed) {
        // Minus one lets the loop begin although nothing has moved yet. It goes on while a turn
        // moves the list or the loading cover is up, as a page on its way can make the list
        // longer.
        float before = -1;
        while (before != Area().Position().y || DialogManager::Instance->IsLoading()) {
            before = Area().Position().y;
            Area().SetSpeed({0, speed});
            Wait(0.3);
        }
        Wait(1);
    }
    // The places from the window's top to its bottom.
    std::vector<int> SeenRanks() const {
        // A row counts when its middle lies in the window, so one cut by the edge is seen if about
        // half of it shows.
        const Rect window = page->Object().Find("room/window")->WorldRectangle();
        std::vector<int> ranks;
        for (const Ref<RatingsScreenPageElement>& row : page->Elements()) {
            const glm::vec2 middle = row->Object().WorldRectangle().Center();
            if (row->Object().IsActive() && window.Contains(middle)) ranks.push_back(row->Data.Data.rank);
        }
        return ranks;
    }
    bool IsPinned() const {
        return page->UserScrollElement() && page->UserScrollElement()->Object().IsActive();
    }
};

// Places that follow each other without a gap.
std::vector<int> Ranks(int first, int last) {
    std::vector<int> ranks;
    for (int rank = first; rank <= last; ++rank) ranks.push_back(rank);
    return ranks;
}

}

TEST_F(LeaderboardsTest, show_everybody_without_a_gap_down_to_the_last) {
    // Six rows fit without the pinned copy and five beside it: with 29 players and her at 29,
    // ranks 1 to 5 show at the top, where she is pinned, and 24 to 29 at the end, where she is
    // not. The list stops at 300 even of 2000 players, which takes ten pages of 30.
    struct Case {
        int players;
        int ownRank;
        std::vector<int> atTop;
        std::vector<int> atEnd;
        int questions; // of the server
    };
    for (const Case& at : {
             Case{0, 0, {}, {}, 1},
             Case{29, 29, Ranks(1, 5), Ranks(24, 29), 1},
             Case{30, 1, Ranks(1, 6), Ranks(26, 30), 2},
             Case{31, 31, Ranks(1, 5), Ranks(26, 31), 2},
             Case{300, 120, Ranks(1, 5), Ranks(296, 300), 10},
             Case{2000, 1234, Ranks(1, 5), Ranks(296, 300), 10},
         }) {
        SCOPED_TRACE(fmt::format("{} players", at.players));
        players = at.players;
        ownRank = at.ownRank;
        Open();
        page->RatingType = RatingType::World;
        page->Initialize();
        // Questions are counted when Wait answers them, so one that Initialize has just sent still
        // counts after this.
        questions = 0;
        Wait(1);
        EXPECT_EQ(SeenRanks(), at.atTop);
        // Her row is pinned even at rank 0, without a place; at the top the copy is missing just
        // when she is the first.
        EXPECT_EQ(IsPinned(), at.ownRank != 1);
        Scroll(6000);
        EXPECT_EQ(SeenRanks(), at.atEnd);
        EXPECT_EQ(IsPinned(), std::ranges::find(at.atEnd, ownRank) == at.atEnd.end());
        EXPECT_EQ(questions, at.questions) << "the end is no reason to ask again";
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        Scroll(-6000);
        EXPECT_EQ(SeenRanks(), at.atTop);
        MainMenuManager::I->info->OpenWindow(WindowType::MainMenuScroll);
        Wait(3);
    }
}

TEST_F(LeaderboardsTest, let_her_own_row_stand_where_the_list_is_left) {
    players = 100;
    ownRank = 20;
    Open();
    const auto holder = [&] { return page->UserScrollElement()->Object().Parent()->name; };
    EXPECT_TRUE(IsPinned());
    EXPECT_EQ(holder(), "below");
    while (IsPinned()) {
        Area().SetSpeed({0, 1000});
        Wait(0.1);
    }
    EXPECT_TRUE(std::ranges::count(SeenRanks(), ownRank)) << "the copy goes when she sees the row itself";
    while (!IsPinned()) {
        Area().SetSpeed({0, 1000});
        Wait(0.1);
    }
    EXPECT_EQ(holder(), "above");
}

TEST_F(LeaderboardsTest, stay_in_sight_when_the_next_page_comes) {
    players = 300;
    Open();
    // Stops when nine pages are there and the tenth has been asked for but has not come, so that
    // it arrives while she is looking at the list.
    while (page->Players().size() < 270 || !DialogManager::Instance->IsLoading()) {
        Area().SetSpeed({0, 4000});
        Wait(0.02);
    }
    Area().SetSpeed({0, 0});
    Wait(1);
    EXPECT_EQ(page->Players().size(), 300);
    const std::vector<int> seen = SeenRanks();
    ASSERT_GE(seen.size(), 5);
    EXPECT_EQ(seen, Ranks(seen.front(), seen.back()));
    // Rank 270 was the last one before the new page. Had the list jumped as it grew, later ranks
    // would show.
    EXPECT_LT(seen.back(), 270);
}

TEST_F(LeaderboardsTest, let_her_own_row_stand_after_the_fastest_fling) {
    players = 100;
    ownRank = 3;
    Open();
    EXPECT_FALSE(IsPinned());
    Area().SetSpeed({0, 20000});
    // A tenth of a second in one go at 20000 can move the list by 2000, so her row may pass from
    // sight to far above without a moment near the edge. Its copy has to be pinned all the same.
    Frames::Run(0.1);
    Run(0.1);
    EXPECT_TRUE(IsPinned());
    EXPECT_EQ(page->UserScrollElement()->Object().Parent()->name, "above");
}

TEST_F(LeaderboardsTest, hold_her_for_ten_seconds_and_come_whenever_the_server_answers) {
    players = 40;
    isAnswering = false;
    Open();
    // Open has waited two seconds already: after nine the cover still holds her, after eleven it
    // is gone.
    Wait(7);
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    Wait(2);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    Wait(30);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    isAnswering = true;
    // The earlier questions are lost, so the 30 players can come only from one asked within these
    // twelve seconds.
    Wait(12);
    EXPECT_EQ(page->Players().size(), 30);
}

TEST_F(LeaderboardsTest, are_asked_for_again_when_their_line_was_lost_and_is_back) {
    players = 40;
    isAnswering = false;
    Open();
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    server.guest->Drop();
    for (int i = 0; i < 100 && DialogManager::Instance->IsLoading(); ++i) Wait(0.1);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    isAnswering = true;
    Wait(15);
    EXPECT_EQ(page->Players().size(), 30);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}

TEST_F(LeaderboardsTest, end_before_players_who_cannot_be_there) {
    players = 90;
    isSpoiled = true;
    Open();
    // Made before the scroll that asks for the second page. Its 30 rows carry the ranks -31 to -60
    // and are refused together, and a single line shows that this does not happen over and over.
    const LogLines log;
    Scroll(6000);
    EXPECT_EQ(page->Players().size(), 30);
    EXPECT_EQ(std::ranges::count(log.lines, "30 players of a leaderboard cannot be there"), 1);
}

TEST_F(LeaderboardsTest, leave_no_cover_behind_when_she_does_not_wait_for_them) {
    isAnswering = false;
    Open();
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    MainMenuManager::I->info->OpenWindow(WindowType::MainMenuScroll);
    // Five seconds after the opening, well before the ten after which the cover would go by
    // itself, so it is leaving the window that has removed it.
    Wait(3);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}

TEST_F(LeaderboardsTest, tell_more_of_a_player_when_there_are_leaders_of_today) {
    players = 50;
    for (const char* flow : {"b", "a"}) {
        Data().RemoteConfig().EnableDailyLeaderBoard = flow;
        const bool hasDaily = std::string(flow) == "b";
        Open();
        EXPECT_EQ(page->RatingType, hasDaily ? RatingType::Daily : RatingType::World);
        const SceneObject& window = *Scenes::Find<LeaderboardsWindowBehavior>()->Object().Find("window");
        EXPECT_EQ(window.Find("tabs/today")->IsActive(), hasDaily);
        Tap(page->Elements()[1]->Object());
        Run(0.5);
        const SceneObject& card = *window.Find("player/card");
        EXPECT_EQ(card.IsActive(), hasDaily);
        if (hasDaily) {
            EXPECT_EQ(card.Find("name")->Get<Text>()->text, "player-2");
            Tap(*card.Find("leave"));
            Run(0.5);
            EXPECT_FALSE(card.IsActive() || window.Find("player/block")->IsActive());
            Tap(page->Elements()[1]->Object());
            // Back closes the open card and leaves the window alone; the Back at the end of the
            // loop then leaves the window.
            MainMenuManager::I->menuHistory->Back();
            Run(0.5);
            EXPECT_FALSE(card.IsActive() || window.Find("player/block")->IsActive());
            EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::Leaderboards)
                << "first only the player is left";
        }
        MainMenuManager::I->menuHistory->Back();
        Wait(3);
    }
}

TEST_F(LeaderboardsTest, tell_of_a_player_on_her_own_screen_too_until_she_leaves_it) {
    players = 50;
    const SceneObject& screens = *MainMenuManager::I->Object().Find("screens");
    const auto openLeaders = [&] {
        Tap(*screens.Find("edges/top/plate"));
        Wait(2);
        const SceneObject& window = *screens.Find("windows/player/window");
        Tap(*window.Find("profile/tabs/toLeaders"));
        Wait(2);
        return Ref<SceneObject>(window.Find("leader/card"));
    };
    // The same card is looked at after the second opening, so one that had stayed open would still
    // be active there.
    const Ref<SceneObject> card = openLeaders();
    EXPECT_FALSE(card->IsActive());
    Tap(Scenes::Find<RatingsScreenPage>()->Elements()[1]->Object());
    Run(0.5);
    ASSERT_TRUE(card->IsActive());
    EXPECT_EQ(card->Find("name")->Get<Text>()->text, "player-2");
    MainMenuManager::I->menuHistory->Back();
    Wait(3);
    openLeaders();
    EXPECT_FALSE(card->IsActive());
}

TEST_F(LeaderboardsTest, are_marked_in_the_menu_until_she_has_looked_at_them) {
    const SceneObject& way = *MainMenuManager::I->Object().Find("screens")->Find("edges/bar/bar1");
    EXPECT_TRUE(way.Find("newLeaders")->IsActive());
    Tap(way);
    Wait(2);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::Leaderboards);
    EXPECT_FALSE(way.Find("newLeaders")->IsActive());
}

TEST_F(LeaderboardsTest, of_today_can_be_caught_up_with_until_midnight_in_new_york) {
    using namespace std::chrono;
    Open();
    struct Case {
        Clock::Utc now;
        const char* left;
    };
    // Midnight in New York is 04:00 UTC in summer and 05:00 in winter. So 03:59:30 on the summer
    // day leaves 30 seconds, and 04:00 leaves none in July but a whole hour in January.
    const sys_days summer = year{2026} / 7 / 2, winter = year{2026} / 1 / 2;
    for (const Case& at : {Case{summer + hours(3) + minutes(59) + seconds(30), "00:00:30"},
                           Case{summer + hours(4), "00:00:00"}, Case{winter + hours(4), "01:00:00"}}) {
        Clock::SetUtc(at.now);
        EXPECT_EQ(Scenes::Find<TimerText>()->GetTime(), at.left);
    }
}

TEST_F(LeaderboardsTest, of_today_are_others_after_midnight_in_new_york) {
    Data().RemoteConfig().EnableDailyLeaderBoard = "b";
    // 239 minutes are 03:59 UTC, one minute before midnight in New York in summer. Open takes two
    // seconds of it and the first wait fifty, with no new question; the thirty seconds after that
    // lead past midnight.
    Clock::SetUtc(std::chrono::sys_days(std::chrono::year{2026} / 7 / 2) + std::chrono::minutes(239));
    Open();
    questions = 0;
    Wait(50);
    EXPECT_EQ(questions, 0);
    Wait(30);
    EXPECT_EQ(questions, 1);
}

TEST_F(LeaderboardsTest, can_be_chosen_by_a_button_that_shows_which_one_it_is) {
    ExpectError("There is no sound"); // in the folder of this test
    WriteAsset("views/Part.xml", R"(<object name="board">
        <Image/><RatingsScreenButton type="Daily" targetImage="#board" selectedColor="#FF0000" unselectedColor="#0000FF"/>
        </object>)");
    Template::ForgetAll();
    SceneObject& board = Template::Load("Part")->Create();
    RatingsScreenButton& button = *board.Get<RatingsScreenButton>();
    // A press gives SetColor the button's own type, Daily, and the image takes the selected
    // colour; given World, it takes the other one.
    button.OnPress.Add(&button, &RatingsScreenButton::SetColor);
    button.Press();
    EXPECT_EQ(board.Get<Image>()->color, Color::Hex(0xFF0000));
    button.SetColor(RatingType::World);
    EXPECT_EQ(board.Get<Image>()->color, Color::Hex(0x0000FF));
}
