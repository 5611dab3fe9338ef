/*
 * Feeds missions into the player's data, opens their window and reads it back as short texts. The
 * window moves its bars from the old progress to the new, so the moment of a check matters:
 * shortly after opening they are still near the start, and 2.5 seconds later at the end. Row() and
 * CanCollect() also check on the way that parts which exclude each other are not shown together.
 */
#include "engine/ui/ProgressBar.h"
#include "game/daily/DailyMissionsMainMenuView.h"
#include "game/daily/DailyMissionsView.h"
#include "game/data/player/MissionsData.h"
#include "tests/game/daily/DayInMenu.h"

namespace {

struct DailyMissionsTest : DayInMenu {
    // After she has made so much progress.
    static Ref<DailyMissionsView> Show(const std::vector<Mission>& before, const std::vector<Mission>& now) {
        // The order gives the bars their two ends: they start from the progress in before and grow
        // to that in now.
        Data().Missions().SetValues({});
        Data().Missions().SetValues(before);
        Data().Missions().SetValues(now);
        Windows().ShowDailyMissionsView();
        Run(0.1);
        return Open<DailyMissionsView>();
    }
    // "done", "3/5 at 0.6", or nothing.
    static std::string Row(const Ref<DailyMissionsView>& view, const char* name) {
        // The row must exist even for a mission that was not sent; it is then inactive and gives
        // an empty text.
        const SceneObject& row = *view->Object().Find("window/body")->Find(name);
        if (!row.IsActive()) return "";
        const bool isDone = row.Find("mark")->IsActive();
        EXPECT_EQ(isDone, row.Find("done")->IsActive());
        EXPECT_NE(isDone, row.Find("progress")->IsActive());
        // The bar is rounded to one decimal for comparison. An exact 0.25 prints as 0.2, because a
        // tie goes to the even digit.
        return isDone ? "done"
                      : fmt::format("{} at {:.1f}", TextOf(row, "progress"),
                                    row.Find("bar")->Get<ProgressBar>()->value);
    }
    static bool CanCollect(const Ref<DailyMissionsView>& view) {
        // Exactly one of the two buttons may show: to claim when there is something to collect,
        // otherwise to leave.
        const bool canCollect = view->Object().Find("window/claim")->IsActive();
        EXPECT_NE(canCollect, view->Object().Find("window/leave")->IsActive());
        return canCollect;
    }
};

}

TEST_F(DailyMissionsTest, show_once_what_she_has_gained_since_she_saw_them) {
    StartGame(1);
    const std::vector<Mission> before = {{MissionType::PlayRound, 1, 5, {100}},
                                         {MissionType::WinMatch, 0, 1, {1500}},
                                         {MissionType::EarnChips, 0, 500, {300}}};
    std::vector<Mission> now = before;
    now[0].progress = 3;
    now[1] = {MissionType::WinMatch, 1, 1, {1500}, true};
    const Ref<DailyMissionsView> view = Show(before, now);
    const SceneObject& wins = *view->Object().Find("window/body/wins");
    EXPECT_EQ(TextOf(wins, "task"), "Win a match");
    EXPECT_EQ(TextOf(wins, "reward/chips"), "1.5K");
    EXPECT_EQ(TextOf(*view->Object().Find("window/body/rounds"), "task"), "Play 5 rounds");
    // The number is the new one at once, while the bar is on its way from 1/5 to 3/5: about a
    // fifth of the way after 0.1 seconds, 0.2 + 0.4 * 0.2 = 0.28. The finished mission likewise
    // shows no mark until its bar is full.
    EXPECT_EQ(Row(view, "rounds"), "3/5 at 0.3") << "it grows";
    EXPECT_EQ(Row(view, "wins"), "1/1 at 0.2");
    EXPECT_TRUE(CanCollect(view));
    Run(2.5);
    EXPECT_EQ(Row(view, "rounds"), "3/5 at 0.6");
    EXPECT_EQ(Row(view, "wins"), "done");
    EXPECT_EQ(Row(view, "winnings"), "0/500 at 0.0");
    Tap(*view->Object().Find("window/claim"));
    Run(1);
    ASSERT_FALSE(view);

    // Opened again without new values, there is nothing left to show or collect. The bars must
    // stand at their end after 0.1 seconds, where the first time they had just begun.
    Windows().ShowDailyMissionsView();
    Run(0.1);
    const Ref<DailyMissionsView> again = Open<DailyMissionsView>();
    EXPECT_EQ(Row(again, "rounds"), "3/5 at 0.6");
    EXPECT_EQ(Row(again, "wins"), "done");
    EXPECT_FALSE(CanCollect(again));
}

TEST_F(DailyMissionsTest, that_the_server_has_not_sent_have_no_row_and_without_a_goal_the_bar_is_full) {
    StartGame(1);
    // A goal of 0 would mean dividing by zero, and the bar must be full instead. The third kind of
    // mission is left out, so its row "winnings" has to be hidden.
    const std::vector<Mission> two = {{MissionType::PlayRound, 0, 0}, {MissionType::WinMatch, 1, 4}};
    const Ref<DailyMissionsView> view = Show(two, two);
    EXPECT_EQ(Row(view, "rounds"), "0/0 at 1.0");
    EXPECT_EQ(Row(view, "wins"), "1/4 at 0.2");
    EXPECT_EQ(Row(view, "winnings"), "");
}

TEST_F(DailyMissionsTest, have_a_button_in_the_menu_from_the_second_level_on) {
    for (const int level : {1, 2}) {
        // The second round needs a new start, because the level is given when the game begins.
        if (level == 2) KillGame();
        StartGame(level, bonus, level == 1 ? noReply : missions);
        const SceneObject& menu = Scenes::Find<DailyMissionsMainMenuView>(true)->Object();
        EXPECT_EQ(menu.Find("open")->IsActiveInHierarchy(), level == 2);
        if (level == 1) continue;
        EXPECT_NEAR(menu.Find("open/bar")->Get<ProgressBar>()->value, 1 / 3.0, 0.01);
        EXPECT_FALSE(menu.Find("open/complete")->IsActive());
        // At level 2 the window has already opened by itself. It must be closed before the button
        // is tapped, or the last check would find it without the tap having done anything.
        Close(*Open<DailyMissionsView>());
        DialogManager::Instance->CloseAllOpenDialogs();
        Run(1);
        Tap(*menu.Find("open"));
        Run(0.5);
        EXPECT_TRUE(Open<DailyMissionsView>());
    }
}
