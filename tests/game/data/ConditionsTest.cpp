/*
 * Checks the small rules that decide when the game offers, asks or tells something. Most tests
 * build a condition over the records of a PlayersPhone, change a level, a remote value or the
 * clock, and ask the same condition again, so the answers have to come from the present data.
 * Where a rule remembers something, the test restarts the phone or asks through another object of
 * the same type, since the memory must not lie in the object alone. The clock moves only as a test
 * wants, so limits can be tried to the minute.
 */
#include "engine/App.h"
#include "game/data/conditions/DuringFirstDaysAfterRegistration.h"
#include "game/data/conditions/NeedChipsUpsellCondition.h"
#include "game/data/conditions/PW1711.h"
#include "game/data/conditions/PW1820.h"
#include "game/data/conditions/PW1823.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW1930.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/conditions/PW2591.h"
#include "game/data/conditions/PW2854.h"
#include "game/data/conditions/PW3132.h"
#include "game/data/conditions/PW3574.h"
#include "game/data/conditions/PW6656.h"
#include "game/data/conditions/SpecificAdsViewsCounter.h"
#include "game/services/Services.h"
#include "game/shelf/ui/SwitchByDailyMissionAbTest.h"
#include "tests/game/data/PlayersPhone.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace std::chrono_literals;

namespace {

struct Conditions : testing::Test, Host {
    // Has to stay the first member, because the references below are taken from its data while the
    // fixture is being built.
    PlayersPhone phone;
    // These refer to the records that exist when the test begins. Restart puts new ones in their
    // place, so after it a test has to go through phone.data instead.
    UserData& user = phone.data->User();
    PlayerData& player = phone.data->Player();
    RemoteConfigData& remote = phone.data->RemoteConfig();

    // What the clock on the player's wall shows.
    static void SetLocal(std::chrono::year_month_day day, Clock::Ticks time) {
        // The time is read in the zone that is set at the moment. A later SetZone leaves the
        // instant as it is and changes only the date and hour that a wall there would show.
        Clock::SetUtc(Clock::ToUtc(Clock::Local(std::chrono::local_days(day) + time)));
    }
};

}

TEST_F(Conditions, give_new_things_to_those_who_registered_late_enough) {
    remote.FirstTenMatchesFlow = remote.BeginnersLuckFlow = remote.InterstitialIntervalFlow = "b";
    // The conditions are built anew at each call, and each one that holds adds its word, so a
    // single comparison shows both what is open and what is not.
    const auto open = [&] {
        std::string names;
        if (PW6656_NewUserCondition(*phone.data).Condition()) names += "offer ";
        if (PW1711_AbTestCondition(remote, user).Condition()) names += "ten-matches ";
        if (PW1820_IncreaseTheTurnTimerForNewUsers(*phone.data).Condition()) names += "time ";
        if (PW1823_AbTestCondition(remote, user).Condition()) names += "luck ";
        if (PW3574_AbTestCondition(remote, user).Condition()) names += "interval ";
        return names;
    };
    const std::string all = "offer ten-matches time luck interval ";
    EXPECT_EQ(user.version, App::Version());
    EXPECT_EQ(open(), all) << "with the present version of the game";

    // Every version opens what the earlier ones did and perhaps more. An empty part is passed
    // over, so "3..59" counts as "3.59". A part with a letter in it, or a version of one part
    // alone such as "59", opens nothing at all.
    const std::pair<const char*, std::string> cases[] = {
        {"3.35.9", ""},
        {"3.36.0", "offer "},
        {"3.44.0", "offer ten-matches "},
        {"3.58.0", "offer ten-matches time luck "},
        {"3.59", all},
        {"3..59", all},
        {"59", ""},
        {"3.x", ""},
        {"3.59b.1", ""},
        {"", ""},
    };
    for (const auto& [version, expected] : cases) {
        user.version = version;
        EXPECT_EQ(open(), expected) << version;
    }
    user.version = "3.59.0";
    // Two things change at once and two words go: level 10 takes "time", and the capital letter
    // takes "ten-matches", because the name of a flow is compared exactly. The version alone would
    // have opened all five.
    player.SetLevel(10);
    remote.FirstTenMatchesFlow = "B";
    EXPECT_EQ(open(), "offer luck interval ") << "no beginner any more, and a flow that is none";
}

TEST_F(Conditions, count_days_on_the_players_calendar) {
    const PW3132_OneTimePerDayCondition roulette;
    const NeedChipsUpsellCondition offer;
    SetLocal(2026y / 12 / 31, 23h + 59min);
    EXPECT_TRUE(roulette.Condition());
    EXPECT_TRUE(offer.Condition());
    // Each rule notes the date on the player's wall, 31 December, although by UTC it is already
    // 02:59 on 1 January.
    roulette.SetLastDay();
    offer.SetPurchaseDate();
    EXPECT_FALSE(roulette.Condition());
    EXPECT_FALSE(offer.Condition());
    EXPECT_TRUE(offer.NeedToFormatStoreHeader());

    // Two minutes have passed, but the date is another one, and that is what counts for the wheel.
    // In Los Angeles the same instant is 19:01 on 31 December, the day noted, so it is closed
    // again there.
    SetLocal(2027y / 1 / 1, 1min);
    EXPECT_TRUE(roulette.Condition()) << "a new day, month and year";
    Clock::SetZone("America/Los_Angeles");
    EXPECT_FALSE(roulette.Condition()) << "it is still New Year's Eve there";
    Clock::SetZone("America/Sao_Paulo");

    // The offer needs three dates and not 72 hours. In São Paulo it is still 2 January, two days
    // after the purchase; in Lisbon the same instant is 02:00 on 3 January, and the offer returns.
    // The header follows the opposite answer.
    SetLocal(2027y / 1 / 2, 23h);
    EXPECT_FALSE(offer.Condition());
    Clock::SetZone("Europe/Lisbon");
    EXPECT_TRUE(offer.Condition()) << "the third day has begun there";
    EXPECT_FALSE(offer.NeedToFormatStoreHeader());
}

TEST_F(Conditions, show_the_live_event_once_a_day_by_utc) {
    const PW2118_StartAppShowCondition event;
    // In São Paulo it is 20:59 here and 21:00 at the second look, both on 31 December. Only a day
    // that is counted by UTC can open the event again after that one minute.
    Clock::SetUtc(std::chrono::sys_days(2026y / 12 / 31) + 23h + 59min);
    EXPECT_TRUE(event.Condition());
    event.SetTodayTry();
    // The try has to be remembered by the phone, otherwise a restart would show the event twice in
    // a day.
    phone.Restart();
    EXPECT_FALSE(event.Condition());
    Clock::SetUtc(std::chrono::sys_days(2027y / 1 / 1));
    EXPECT_TRUE(event.Condition());
}

TEST_F(Conditions, know_how_long_ago_a_player_has_registered) {
    const auto phase = [&] {
        return std::pair(DuringFirst3DaysAfterRegistrationCondition(user).Condition(),
                         DuringFirst7DaysAfterRegistrationCondition(user).Condition());
    };
    // The two phases never overlap: the first runs from the registration to just under 96 hours,
    // the second from there to just under 192. This fits a count of whole days, where 96 hours
    // less a minute are still three. A registration that lies in the future belongs to neither.
    const std::pair<Clock::Ticks, std::pair<bool, bool>> cases[] = {
        {-1h, {false, false}}, {0h, {true, false}},          {96h - 1min, {true, false}},
        {96h, {false, true}},  {192h - 1min, {false, true}}, {192h, {false, false}},
    };
    EXPECT_EQ(phase(), std::pair(true, false)) << "who has no account yet is as new as can be";
    // Kept aside because each case sets the clock from this instant and not from where the case
    // before has left it.
    const Clock::Utc registered = Clock::UtcNow();
    user.SetRegistrationDate(registered);
    for (const auto& [passed, expected] : cases) {
        Clock::SetUtc(registered + passed);
        EXPECT_EQ(phase(), expected) << passed / 1min;
    }
}

TEST_F(Conditions, leave_a_pause_between_ads) {
    const PW3574_InterstitialIntervalCondition interval(remote);
    EXPECT_TRUE(interval.Condition()) << "there was none yet";
    const Clock::Utc start = Clock::UtcNow();
    // The timer starts at the instant that was noted above, since the clock does not run on by
    // itself between the two lines.
    interval.StartTimer();
    const auto isOverAfter = [&](Clock::Ticks passed) {
        Clock::SetUtc(start + passed);
        return interval.Condition();
    };
    // With the value that the remote settings begin with, the pause ends between 59.9 and 60.001
    // seconds.
    EXPECT_FALSE(isOverAfter(59900ms));
    EXPECT_TRUE(isOverAfter(60001ms));
    // A negative time counts as over. Otherwise a player whose clock went back a day would see no
    // ad until that day had passed again.
    EXPECT_TRUE(isOverAfter(-24h)) << "the phone's clock was set back";
    // With a pause of zero one second is enough, though the timer was not started again.
    remote.InterstitialIntervalValue = 0;
    EXPECT_TRUE(isOverAfter(1s));
}

TEST_F(Conditions, offer_the_wheel_before_some_matches) {
    // The sign of the frequency does not matter: 3 and -3 both offer before matches 0, 3 and 6.
    // With 1 or -1 it is every match, and with 0 only the very first, so zero must not be used as
    // a divisor.
    const std::pair<int, std::string> cases[] = {
        {3, "x..x..x"}, {-3, "x..x..x"}, {0, "x......"}, {-1, "xxxxxxx"}, {1, "xxxxxxx"}};
    std::vector<std::string> offered(std::size(cases));
    for (int match = 0; match < 7; ++match) {
        for (std::size_t i = 0; i < std::size(cases); ++i) {
            // All frequencies are asked at the same count, which is why the count goes up only
            // after the inner loop.
            remote.BeforeMatchFlowFrequency = cases[i].first;
            offered[i] += PW2854_MatchMakingCountCondition(remote).Condition() ? 'x' : '.';
        }
        // The object is gone at the end of this line, yet the next round sees the higher count, so
        // the count is kept outside the object and belongs to no single frequency.
        PW2854_MatchMakingCountCondition(remote).IncreaseCount();
    }
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        EXPECT_EQ(offered[i], cases[i].second) << cases[i].first;
    }
}

TEST_F(Conditions, tell_once_of_each_theme_that_a_level_opens) {
    const PW1916_LevelEarnedCondition earned;
    // Asking has an effect: a call that returns true also notes the theme as told. Level 3 gets no
    // answer of its own afterwards, because it has the same theme as level 4, and even after a
    // restart level 40 brings nothing new over 36.
    EXPECT_TRUE(earned.Condition(4));
    EXPECT_FALSE(earned.Condition(3)) << "the same theme, opened at 2";
    EXPECT_TRUE(earned.Condition(36));
    phone.Restart();
    EXPECT_FALSE(earned.Condition(40));
    // A level without a theme of its own gets the last one that was opened before it. The lookup
    // is static and does not touch what has been told.
    const std::pair<int, SceneType> cases[] = {{0, SceneType::ZozudoRuvizi}, {1, SceneType::ZezedaRirav},
                                               {2, SceneType::RockNRoll},    {9, SceneType::NightClub},
                                               {12, SceneType::Hawaii},      {99, SceneType::ArabianNight}};
    for (const auto& [level, theme] : cases) {
        EXPECT_EQ(PW1916_LevelEarnedCondition::GetSceneTypeByLevel(level), theme) << level;
    }
}

TEST_F(Conditions, know_the_experience_that_a_match_has_brought) {
    const PW1916_XpEarnedCondition earned(player);
    player.SetLevel(1);
    player.SetXpAmount(50);
    // Minus one stands for "not known", because zero is a real amount: a new player starts the
    // first match with it.
    EXPECT_EQ(earned.GetXpEarned(), -1) << "no match was started";
    EXPECT_FALSE(earned.Condition());
    // The experience before the match is 0 and after it 50, so 50 were earned. If zero were taken
    // for "no match", this gain would be lost.
    player.SetXpAmount(0);
    earned.SetXpBefore();
    player.SetXpAmount(50);
    EXPECT_EQ(earned.GetXpEarned(), 50) << "the first match of all";
    // Noted at 50, before the amount rises to 80. After the restart the note must still say 50 and
    // not the later amount.
    earned.SetXpBefore();
    player.SetXpAmount(80);
    phone.Restart();
    EXPECT_EQ(earned.GetXpBefore(), 50);
    earned.ResetXpBefore();
    EXPECT_EQ(earned.GetXpBefore(), -1);
}

TEST_F(Conditions, have_players_told_once_of_what_their_level_opens) {
    const PW1954_LevelCondition missions(player);
    player.SetLevel(1);
    EXPECT_FALSE(missions.Condition());
    EXPECT_FALSE(missions.HaveToNotify());
    player.SetLevel(2);
    EXPECT_TRUE(missions.Condition());
    // The question is put through one new object and the answer is stored through another, and the
    // first object then sees the change. So the notice is remembered apart from the objects, while
    // Condition goes on depending on the level alone.
    EXPECT_TRUE(PW1954_LevelCondition(player).HaveToNotify());
    // The live event needs a higher level than the missions do, so level 2 is not enough for it.
    EXPECT_FALSE(PW2118_LevelCondition(player).Condition());
    PW1954_LevelCondition(player).SetHaveToNotify(false);
    EXPECT_TRUE(missions.Condition());
    EXPECT_FALSE(missions.HaveToNotify());

    const PW1930_EarnedNeededLevelCondition games(player, remote);
    EXPECT_FALSE(games.Condition());
    EXPECT_TRUE(games.HaveToShowUnlockedDrawBlock());
    // Lowering the needed level to 1 opens the games for this player without a gain in level.
    // There is then nothing to announce, since nobody can be below the first level.
    remote.UnlockDrawAndBlockLevel = 1;
    EXPECT_TRUE(games.Condition());
    EXPECT_FALSE(games.HaveToShowUnlockedDrawBlock()) << "they were never closed";
}

TEST_F(Conditions, keep_the_rounds_of_a_match_over_a_restart) {
    MatchData match;
    // One person and one robot, with no winner of the game yet: this is the setting in which a
    // summary is shown. The checks at the end of the test take these two facts away in turn.
    match.players.resize(2);
    match.players[1].isRobot = true;
    const PW2591_ShowRoundSummaryCondition summary(match);
    EXPECT_TRUE(summary.Condition());
    EXPECT_EQ(summary.RoundNumber(), 1);
    summary.SetPreviousRoundResults({10, 0, 25, 5});
    summary.SetRoundNumber(3);
    summary.SetGoWatchAdForReward(true);
    phone.Restart();
    EXPECT_THAT(summary.PreviousRoundResults(), testing::ElementsAre(10, 0, 25, 5));
    EXPECT_EQ(summary.RoundNumber(), 3);
    // This puts the points back to four zeros and the round back to 1, but the wish to watch an ad
    // stays as it was.
    summary.ResetPreviousRoundResults();
    EXPECT_THAT(summary.PreviousRoundResults(), testing::ElementsAre(0, 0, 0, 0));
    EXPECT_EQ(summary.RoundNumber(), 1);
    EXPECT_TRUE(summary.GoWatchAdForReward());

    match.players[0].Id = "eu";
    // The one assignment sets both the id of the opponent and the winner of the round, so every
    // result below starts from a round that the opponent has ended.
    match.players[1].Id = match.roundWinnerId = "ana"; // she has laid the last tile
    // Points are compared first and the winner of the round decides only a tie. With 35 to 25 the
    // player has won although the opponent laid the last tile; with 25 to 25 it goes to whoever
    // roundWinnerId names.
    const auto isWonWith = [&](int own, int others) {
        match.players[0].roundPoints = own;
        match.players[1].roundPoints = others;
        return summary.IsWonByPlayer();
    };
    EXPECT_TRUE(isWonWith(35, 25)) << "the heading stands over these points";
    EXPECT_FALSE(isWonWith(25, 35));
    EXPECT_FALSE(isWonWith(25, 25));
    match.roundWinnerId = "eu";
    EXPECT_TRUE(isWonWith(25, 25));

    match.gameWinnerId = "ana";
    EXPECT_FALSE(summary.Condition());
    // Cleared again, so that the next check fails on the second person alone.
    match.gameWinnerId.clear();
    match.players[1].isRobot = false;
    EXPECT_FALSE(summary.Condition()) << "somebody would wait";
}

TEST_F(Conditions, count_the_ads_that_matter) {
    const SpecificAdsViewsCounterCondition places({"FreeChips", "Spinwheel"});
    int timesTold = 0;
    SpecificAdsViewsCounter counter(places, 3, "views-of-three", {this, [&] { ++timesTold; }});
    // Two of these four count, "FreeChips" and "Spinwheel". Places are compared exactly, so
    // "freechips" is as foreign as "Banner"; if either counted, the three would be full already.
    for (const char* place : {"FreeChips", "Banner", "freechips", "Spinwheel"}) counter.Add(place);
    EXPECT_FALSE(counter.Counted());
    phone.Restart();
    // Adding goes on after the goal can have been reached, and still the listener must be called
    // only once.
    for (int i = 0; i < 3; ++i) counter.Add("FreeChips");
    EXPECT_TRUE(counter.Counted());
    EXPECT_EQ(timesTold, 1);
    counter.Reset();
    EXPECT_FALSE(counter.Counted());
}

TEST_F(Conditions, switch_objects_by_the_daily_missions_with_each_profile) {
    // Only the ownership moves to the services: player and remote still refer to the same records,
    // and the test changes them below.
    Services::Add<IDataService>(std::move(phone.data));
    NetworkService& network = Services::Add<NetworkService>(std::move(phone.network));
    SceneObject& news = SceneObject::New("news");
    // The switch decides as soon as it is added, without waiting for a profile.
    news.Add<SwitchByDailyMissionAbTest>();
    EXPECT_TRUE(news.IsActive()) << "it is for those without missions";
    remote.DailyMissionsFlow = "b";
    network.OnProfileUpdated.Raise();
    EXPECT_TRUE(news.IsActive());
    // The object goes away only when both are true, the flow is "b" and the level is 2. The flow
    // alone has changed nothing above, and each change is taken in with the next profile.
    player.SetLevel(2);
    network.OnProfileUpdated.Raise();
    EXPECT_FALSE(news.IsActive());
    // The network service was made with plain pointers to the data and to the settings, and the
    // settings still belong to the phone. The services are therefore cleared while the phone is
    // still there.
    Services::Clear();
}

TEST_F(Conditions, add_up_what_an_event_has_given_until_it_is_shown) {
    const PW2118_HasCollectedCondition collected;
    // Amounts add up only within one type. The 7 from the ad are dropped when XP begins, and then
    // 30 and 20 make 50. The additional amount is a sum of its own, but Reset clears it too.
    collected.CollectMain(7, LiveOpsData::Type::Ad);
    collected.CollectMain(30, LiveOpsData::Type::XP); // on the next day
    collected.CollectMain(20, LiveOpsData::Type::XP);
    collected.CollectAdditional(5);
    EXPECT_TRUE(collected.Condition());
    EXPECT_EQ(collected.GetMainCollectionValue(), 50);
    EXPECT_EQ(collected.GetType(), LiveOpsData::Type::XP);
    collected.Reset();
    EXPECT_FALSE(collected.Condition());
    EXPECT_EQ(collected.GetAdditionalCollectionValue(), 0);
}
