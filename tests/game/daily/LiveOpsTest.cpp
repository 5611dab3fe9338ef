/*
 * Follows the daily bonus through a running game: the order of windows at the start, the icon, the
 * new question after midnight, the countdown and the notice of what was earned. The tests start
 * the game through DayInMenu, then move the clock, change the state of the hub or raise the game's
 * own events, and give it time to react with Run. What was asked of the server is read from the
 * names that it has collected, and these are taken away by reading, so a test empties them before
 * the stretch that it wants to judge.
 */
#include "game/daily/DailyMissionsView.h"
#include "game/daily/EarnedLiveOpsView.h"
#include "game/daily/LiveOpsIconView.h"
#include "game/daily/TodayLiveOpsView.h"
#include "game/data/LiveOpsData.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/game/daily/DayInMenu.h"
#include "tests/game/ui/TextMistakes.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace {

using namespace std::chrono_literals;

struct LiveOpsTest : DayInMenu {
    // Tests also ask for the icon while it is inactive, so the lookup has to find it then too. The
    // result is used without a check, which needs a started game.
    static const SceneObject& Icon() { return Scenes::Find<LiveOpsIconView>(true)->Object(); }
    // Counts the questions for the bonus since the names were last taken. A call whose result is
    // dropped therefore serves to start the count anew.
    long Questions() {
        const std::vector<std::string> names = server.TakeNames();
        return std::ranges::count(names, "bonusLever");
    }
};

}

TEST_F(LiveOpsTest, the_game_starts_with_the_bonus_then_the_missions_then_what_is_offered) {
    constexpr const char* allDone =
        R"({"code":0,"data":[{"type":0,"progress":5,"goal":5,"isClaimed":true,"reward":{"dominoChipsAmount":1}}]})";
    // The cases build on each other, because what the game has stored outlives KillGame. The third
    // differs from the second in nothing but its place: the bonus was shown a moment ago, so it is
    // not shown again. Moving or removing a case can change what the later ones see.
    const struct {
        const char* what;
        int level;
        const char* bonus;
        const char* missions;
        std::string shown;
    } cases[] = {
        {"no bonus is known, and the day is kept for it", 3, noReply, missions, "missions offer"},
        {"everything", 3, bonus, missions, "bonus missions offer"},
        {"the bonus was seen today", 3, bonus, missions, "missions offer"},
        {"the missions were lost", 3, bonus, noReply, "offer"},
        {"all missions are done", 3, bonus, allDone, ""},
        {"a beginner", 1, bonus, missions, "offer"},
    };
    // Each window is closed before the next is looked for, and the checks inside make sure that
    // the next one was not open already. The words are put together in the order of opening, so
    // "bonus missions offer" proves the order as well as the presence.
    for (const auto& start : cases) {
        SCOPED_TRACE(start.what);
        // The array stands for its first element here, so the first case alone skips the ending of
        // a game that has not begun.
        if (&start != cases) KillGame();
        StartGame(start.level, start.bonus, start.missions);
        std::string shown;
        if (const Ref<TodayLiveOpsView> today = Open<TodayLiveOpsView>()) {
            shown += "bonus ";
            EXPECT_FALSE(Open<DailyMissionsView>());
            Close(*today);
        }
        if (const Ref<DailyMissionsView> window = Open<DailyMissionsView>()) {
            shown += "missions ";
            EXPECT_FALSE(IsOfferOpen());
            Close(*window);
        }
        if (IsOfferOpen()) shown += "offer";
        EXPECT_EQ(shown, start.shown);
    }
}

TEST_F(LiveOpsTest, their_icon_comes_with_the_third_level_and_goes_for_good_with_the_line) {
    StartGame(2);
    EXPECT_FALSE(Icon().IsActive());
    // Drops the questions of the start, so that the count below holds only what the third level
    // has caused.
    Questions();
    Data().Player().SetLevel(3);
    // The icon is brought up to date by this event, which the test raises by hand after it has
    // changed the level.
    Data().Player().OnUpdated.Raise(Data().Player());
    Run(1);
    EXPECT_TRUE(Icon().IsActive());
    EXPECT_EQ(TextOf(Icon(), "header"), "Winner's bonus");
    EXPECT_EQ(Questions(), 1);

    // With the line lost, the next update hides the icon at once, with no Run between. The line
    // coming back and a further update do not return it, even after a second.
    Hub().SetLostConnectionMain(true);
    Data().Player().OnUpdated.Raise(Data().Player());
    EXPECT_FALSE(Icon().IsActive());
    Hub().SetLostConnectionMain(false);
    Data().Player().OnUpdated.Raise(Data().Player());
    Run(1);
    EXPECT_FALSE(Icon().IsActive());
}

TEST_F(LiveOpsTest, are_asked_for_anew_after_midnight_as_the_missions_are) {
    StartGame(3);
    EXPECT_EQ(TextOf(Icon(), "header"), "Winner's bonus");
    EXPECT_TRUE(Open<TodayLiveOpsView>());
    // The game began at noon, so rounding up to days gives the next midnight, and the clock stands
    // at 23:59:55. Twelve seconds later it is 00:00:07 and nothing has been asked; after six more
    // it is 00:00:13 and both questions are out. The new day is thus not asked for at the stroke
    // of midnight but some seconds later.
    Clock::SetUtc(std::chrono::ceil<std::chrono::days>(Clock::UtcNow()) - 5s);
    server.replies["bonusLever"] = Json::Parse(
        R"({"bonusLever":{"type":"0","startAt":"2026-03-15T00:00:00","endAt":"2026-03-15T23:59:59"}})");
    server.TakeNames();
    Run(12);
    EXPECT_THAT(server.TakeNames(), Not(Contains("bonusLever")));
    Run(6);
    EXPECT_THAT(server.TakeNames(), IsSupersetOf({"bonusLever", "dailyMissions"}));
    EXPECT_EQ(TextOf(Icon(), "header"), "Double experience");
    EXPECT_FALSE(Open<TodayLiveOpsView>()) << "it told of yesterday's";
    // One question is enough for the new day: twenty more seconds bring no second one.
    Run(20);
    EXPECT_THAT(server.TakeNames(), Not(Contains("bonusLever")));
}

TEST_F(LiveOpsTest, their_names_fit_on_the_icon_in_every_language) {
    for (int type = 0; type < 5; ++type) {
        if (type > 0) KillGame();
        // In a format string a doubled brace stands for a single one, so the lone pair is the
        // place where the type goes.
        const std::string reply = fmt::format(
            R"({{"bonusLever":{{"type":"{}","startAt":"2026-03-14T00:00:00","endAt":"2026-03-14T20:00:00"}}}})",
            type);
        StartGame(3, reply.c_str());
        ASSERT_TRUE(Icon().IsActive());
        for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
            Data().Settings().General.SetLanguage(language);
            Run(0.1);
            // A type that showed the text of label_daily_bonus instead of a name of its own would
            // fail here, even if that text fitted.
            EXPECT_NE(TextOf(Icon(), "header"), LocalizationService::I->GetString("label_daily_bonus"));
            EXPECT_EQ(TextMistakes(Icon()), "") << language;
        }
    }
}

TEST_F(LiveOpsTest, tell_until_when_they_run) {
    // On the first level the bonus does not open by itself, as the case of the beginner shows, so
    // the window found below is the one that the test has opened.
    StartGame(1);
    Windows().ShowTodayLiveOpsView(LiveOpsData::Type::XP, 1h + 2min + 3s);
    // Part seconds are rounded up: half a second later 01:02:02.5 is left, and the text still
    // reads 01:02:03.
    Run(0.5);
    const Ref<TodayLiveOpsView> view = Open<TodayLiveOpsView>();
    const SceneObject& card = *view->Object().Find("card");
    EXPECT_EQ(TextOf(card, "title"), "All Fives: Double experience");
    EXPECT_EQ(TextOf(card, "clock/time"), "Ends in 01:02:03");
    Run(1);
    EXPECT_EQ(TextOf(card, "clock/time"), "Ends in 01:02:02");
    // The clock jumps without any frames being run, so the text can be right only if it is worked
    // out from the clock and not by adding up frames. What is left is 00:32:01.4, shown as
    // 00:32:02.
    Clock::SetUtc(Clock::UtcNow() + 30min); // in a pocket
    Run(0.1);
    EXPECT_EQ(TextOf(card, "clock/time"), "Ends in 00:32:02");
    Close(*view);
    Windows().ShowTodayLiveOpsView(LiveOpsData::Type::XP, 0s);
    Run(1.5);
    EXPECT_EQ(TextOf(Open<TodayLiveOpsView>()->Object(), "card/clock/time"), "Ends in 00:00:01")
        << "it goes on after the end";
}

TEST_F(LiveOpsTest, tell_what_they_have_added) {
    using enum LiveOpsData::Type;
    StartGame(1);
    const struct {
        LiveOpsData::Type type;
        GameState state;
        const char* title;
        const char* earned;
    } cases[] = {
        {XP, GameState::Victory, "All Fives: Double experience", "+5 experience"},
        {MatchWin, GameState::Victory, "All Fives: Winner's bonus", "+5 chips"},
        {MatchWin, GameState::MainMenu, "Today: Winner's bonus", "+5 chips"},
        {Ad, GameState::Victory, "Today: Double video chips", "+5 chips"},
        {MiniGame, GameState::MainMenu, "Today: Mini-game bonus", "+5 chips"},
        {NewLevel, GameState::MainMenu, "Today: Double level gifts", "+5 gold bones, +1,500 chips"},
    };
    for (const auto& bonus : cases) {
        Hub().SetState(bonus.state);
        // Both amounts are passed for each type, but only NewLevel names the second one, so the
        // 1500 must not appear in the other texts.
        Windows().ShowEarnedLiveOpsView(bonus.type, 5, 1500);
        Run(0.5);
        const Ref<EarnedLiveOpsView> view = Open<EarnedLiveOpsView>();
        EXPECT_EQ(TextOf(view->Object(), "card/title"), bonus.title);
        EXPECT_EQ(TextOf(view->Object(), "card/second"), bonus.earned);
        Close(*view);
    }
}

// What an ad or a small game has brought is shown a moment later.
TEST_F(LiveOpsTest, tell_what_they_have_added_in_the_menu_not_over_a_match_that_has_begun_meanwhile) {
    StartGame(3);
    // Whatever the start has opened is closed, so that it does not stand in the way of the notice.
    DialogManager::Instance->CloseAllOpenDialogs();
    const auto win = [] {
        // The gain is stored before the event is raised, so that it is there for whoever hears of
        // the reward.
        PW2118_HasCollectedCondition().CollectMain(360, LiveOpsData::Type::Ad);
        Services::Get<NetworkService>()->OnRewarded.Raise(1);
    };
    for (const GameState way : {GameState::MatchMaking, GameState::Loading}) {
        SCOPED_TRACE(EnumNames<GameState>::Of(way));
        win();
        // The state changes right after the reward, before the delayed notice is due. It must stay
        // away for these three seconds and yet not be lost: it comes once the menu is back and has
        // told of its loading.
        Hub().SetState(way);
        Run(3);
        EXPECT_FALSE(Open<EarnedLiveOpsView>());
        Hub().SetState(GameState::MainMenu);
        Hub().FireOnPostLoadMainMenu();
        Run(1);
        ASSERT_TRUE(Open<EarnedLiveOpsView>());
        Close(*Open<EarnedLiveOpsView>());
    }
    win();
    // The state is still the main menu here, so it is the signing out alone that holds the notice
    // back.
    Services::Get<NetworkService>()->OnSignedOut.Raise();
    Run(3);
    EXPECT_FALSE(Open<EarnedLiveOpsView>()) << "she is still to read that she was signed out";
}
