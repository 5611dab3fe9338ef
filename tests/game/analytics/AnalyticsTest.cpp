/*
 * Checks which events the analytics services hear of, with which names and values, as the player
 * signs in, plays, leaves and answers about consent. The fixture puts desktop services in place of
 * real ones; they keep a list of events that the tests read. Most tests call SignIn first, because
 * the product service takes no events before the cloud services are initialized. Heard returns the
 * names and empties the list, so values have to be read with ValueOf before it. Time moves only by
 * frames and by setting the clock.
 */
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Steps.h"
#include "engine/services/DesktopAnalytics.h"
#include "engine/services/DesktopAttribution.h"
#include "engine/services/DesktopConsent.h"
#include "game/ads/AdConsent.h"
#include "game/ads/ConsentDebugger.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/AnalyticsSystems.h"
#include "game/analytics/AppMinimizer.h"
#include "game/analytics/AttributionService.h"
#include "game/analytics/IntExtensions.h"
#include "game/basics/LogProvider.h"
#include "game/core/DesktopServices.h"
#include "game/data/DataService.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/services/CloudServicesInitializer.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The folder exists before the services are added and, as a member, outlives the destructor's
// Clear, so they can use it to their end.
struct Phone : testing::Test {
    DataFolder folder;

    Phone() {
        Clock::UseSteps();
        AddDesktopServices();
    }
    ~Phone() override { Services::Clear(); }
};

// What the services hear of Ana.
class AnalyticsTest : public Phone {
protected:
    // The members below are set before this body runs, so the data service is already there when
    // the manager is made. The helper and the three systems are joined by hand here: attribution,
    // product and engine.
    AnalyticsTest() {
        SceneObject& object = SceneObject::New("analytics");
        manager = &object.Add<AnalyticsManager>();
        manager->helper = &object.Add<AnalyticsHelper>();
        manager->analyticSystems = {&object.Add<AttributionAnalyticsSystem>(),
                                    &object.Add<ProductAnalyticsSystem>(),
                                    &object.Add<EngineAnalyticsSystem>()};
        Wait();
    }

    // The phone has what the services need, and the player is known.
    void SignIn() {
        // Comes before the user ID, so the product service is ready to be told whose events these
        // are. What was sent on the way is forgotten, and tests start from an empty list.
        CloudServicesInitializer::Initialize();
        AnalyticsManager::SetUserId("ana");
        Wait();
        Forget();
    }
    static void Wait() {
        for (int i = 0; i < 3; ++i) Frames::Run(0.1);
    }
    void Forget() { product.events.clear(); }
    std::vector<std::string> Heard() {
        std::vector<std::string> names;
        // Only the product service is read; the engine and attribution lists are left as they are.
        for (const DesktopAnalytics::Counted& event : product.events) names.push_back(event.name);
        Forget();
        return names;
    }
    // Of the last event of this name.
    static std::string ValueOf(const DesktopAnalytics& service, const std::string& event,
                               const std::string& value) {
        // Stays empty if the event or the value is not found. Later events overwrite earlier ones,
        // so the last one wins.
        std::string text;
        for (const DesktopAnalytics::Counted& counted : service.events) {
            for (const AnalyticsValue& known : counted.values) {
                if (counted.name == event && known.name == value)
                    text = std::visit([](const auto& it) { return fmt::format("{}", it); }, known.value);
            }
        }
        return text;
    }
    // At a table for two, against another player.
    void SitDown() {
        MatchData& match = data.Match();
        Set(match.IsNetworkGame, true);
        match.players.resize(2);
        match.players[0].Id = "ana";
        match.players[1].Id = "bob";
        Set(data.Room().PlayersMin(), 2);
        Set(data.Room().SceneType, SceneType::RockNRoll);
        // The helper reads the match and the room when it is told of the start, so both are filled
        // in before.
        manager->helper->OnMatchStart();
    }

    // The services own this object. The reference holds until the destructor of Phone clears them.
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    Ref<AnalyticsManager> manager;
    // The casts throw if another kind of service is registered, which would end a test before it
    // begins. They need the desktop services, which the base class has added by then.
    DesktopAnalytics& product = dynamic_cast<DesktopAnalytics&>(*Services::Get<IAnalytics>());
    DesktopAnalytics& engine = dynamic_cast<DesktopAnalytics&>(*Services::Get<IAnalytics>("engine"));
    DesktopAttribution& attribution = dynamic_cast<DesktopAttribution&>(*Services::Get<IAttribution>());
};

}

TEST_F(AnalyticsTest, who_is_not_ready_misses_an_event_but_learns_whose_they_are) {
    AnalyticsManager::SetUserId("ana");
    EXPECT_EQ(attribution.commonValues["ServerUserID"], "ana");
    // The engine and attribution services hear of this at once, while the product service is not
    // ready and misses it.
    AnalyticsManager::LogInEvent();
    EXPECT_EQ(ValueOf(engine, "pw_log_in", "aaid"), "editor");
    EXPECT_EQ(attribution.events.back().token,
              AttributionService::Create(AttributionEvents::Account_created)->token);
    EXPECT_FALSE(ProductAnalyticsSystem::IsReadyToSendEvents());

    // The same ID a second time, still before the product service is ready: it may be passed on
    // only once, which the log below shows.
    AnalyticsManager::SetUserId("ana"); // with the next profile
    // Has to be set before the line is written, or it would not be in the log.
    LogProvider::Factory().Level = LogLevel::All;
    const LogLines log;
    CloudServicesInitializer::Initialize();
    Wait();
    EXPECT_THAT(log.lines, Contains("[ProductAnalyticsSystem]: set user id [ana]").Times(1));
    // The login missed before is not sent later; only the ID is made up for.
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_EQ(product.userId, "ana");
    EXPECT_TRUE(ProductAnalyticsSystem::IsReadyToSendEvents());
}

TEST_F(AnalyticsTest, a_long_text_is_cut_between_two_characters) {
    SignIn();
    // One short of the limit of 90 that the two cuts below show.
    const std::string start(89, 'a');
    AnalyticsManager::PrizeOk(start + "é!");
    // 91 characters lose the last one. The é takes two bytes in UTF-8 but counts as one, so bytes
    // are not what is counted.
    EXPECT_EQ(ValueOf(product, "pw_prize_ok", "prize_id"), start + "é");
    AnalyticsManager::PrizeOk(start + "🁣"); // counts twice
    // The tile would make 91, so it goes as a whole; cutting at 90 would leave half a character.
    EXPECT_EQ(ValueOf(product, "pw_prize_ok", "prize_id"), start);
    // The limit is the product service's own; the engine gets the whole text.
    EXPECT_EQ(ValueOf(engine, "pw_prize_ok", "prize_id"), start + "🁣");
}

TEST_F(AnalyticsTest, a_desktop_keeps_the_last_hundred_events) {
    SignIn();
    for (int i = 1; i <= 250; ++i) AnalyticsManager::SendSessionComplete(i);
    // The oldest go first, so events 151 to 250 are left.
    EXPECT_EQ(product.events.size(), 100u);
    EXPECT_EQ(ValueOf(product, "session_complete", "session_duration"), "250");
}

TEST_F(AnalyticsTest, the_tenth_fifteenth_and_twentieth_match_are_told_once) {
    SignIn();
    for (int i = 1; i <= 22; ++i) {
        // The number of matches is carried on from one pass to the next, while Heard empties the
        // list, so each pass sees only its own match.
        SitDown();
        std::vector<std::string> expected = {"pw_match_start"};
        // Comes in addition to the usual event and after it.
        if (i == 10 || i == 15 || i == 20) expected.push_back(fmt::format("pw_{}_matches_start", i));
        EXPECT_EQ(Heard(), expected) << i;
    }
}

TEST_F(AnalyticsTest, a_search_for_players_is_told_with_one_end_and_that_for_bots_is_not) {
    SignIn();
    AnalyticsHelper& helper = *manager->helper;
    // Changes the name of the start event from pw_match_start to pw_draw_start.
    Set(data.OfflineRoom().DominoType(), DominoMatchType::Draw);
    // The first pass gives three events, the second only the start: neither the opening nor the
    // end of a search for bots is told.
    for (const bool isOffline : {false, true}) {
        helper.OnMatchmakingOpen(isOffline);
        SitDown();
        helper.OnMatchmakingEnd(ResultType::Successful);
        // Comes after a success and must not be told as a second end.
        helper.OnMatchmakingEnd(ResultType::Canceled); // the window goes
    }
    EXPECT_THAT(Heard(),
                ElementsAre("pw_matchmaking_open", "pw_draw_start", "pw_matchmaking_end", "pw_draw_start"));
}

TEST_F(AnalyticsTest, a_match_is_told_with_its_rounds_its_result_and_the_stakes) {
    SignIn();
    SitDown();
    manager->helper->OnRoundStartHandler();
    // One long frame, which makes the match 30 seconds long, as the "time" below says.
    Frames::Run(30);
    // Set only after the start: the stake is read and told as spent when the match ends.
    Set(data.Room().wager, 500);
    data.Match().gameWinnerId = "bob";
    // The opponent is named anew at the end, so the start says "random_player" and the end
    // "online_bot".
    data.Match().players[1].isRobot = true; // he has left
    manager->helper->OnMatchEnd();
    EXPECT_EQ(ValueOf(product, "pw_match_start", "scene_name"), "rock_n_roll");
    EXPECT_EQ(ValueOf(product, "pw_match_start", "opponent"), "random_player");
    EXPECT_EQ(ValueOf(product, "spend_virtual_currency", "amount"), "500");
    EXPECT_EQ(ValueOf(product, "pw_match_complete", "opponent"), "online_bot");
    EXPECT_EQ(ValueOf(product, "pw_match_complete", "match"), "online_two");
    EXPECT_EQ(ValueOf(product, "pw_match_complete", "count"), "2");
    EXPECT_EQ(ValueOf(product, "pw_match_complete", "time"), "30");
    // The winner is "bob" and the player is "ana".
    EXPECT_EQ(ValueOf(product, "pw_match_complete", "result"), "lost");
    EXPECT_THAT(Heard(), ElementsAre("pw_match_start", "pw_nextRound_start", "spend_virtual_currency",
                                     "pw_match_complete", "MatchComplete01"));
}

TEST_F(AnalyticsTest, ten_matches_in_the_first_days_are_told_apart) {
    SignIn();
    data.User().SetRegistrationDate(Clock::UtcNow());
    struct Case {
        int days;
        std::vector<std::string> events;
    };
    for (const Case& it :
         {Case{1, {"MatchComplete10", "MatchComplete10_3days"}},
          Case{5, {"MatchComplete10", "MatchComplete10_7days"}}, Case{9, {"MatchComplete10"}}}) {
        // Counted from the registration: one day is within three, five only within seven, and nine
        // in neither.
        Clock::SetUtc(data.User().RegistrationDate() + std::chrono::days(it.days));
        AnalyticsManager::MatchCompleteEventAdditional(10);
        // Adds nothing, as the lists above show: the eleventh match is no milestone.
        AnalyticsManager::MatchCompleteEventAdditional(11);
        EXPECT_EQ(Heard(), it.events) << it.days;
    }
}

TEST_F(AnalyticsTest, a_new_session_begins_after_more_than_ten_minutes_away) {
    const auto start = Clock::UtcNow();
    // Seconds from the start of the test, not from the last call.
    const auto at = [=](int seconds) { Clock::SetUtc(start + std::chrono::seconds(seconds)); };
    SceneObject::New("app").Add<AppMinimizer>();
    Wait();
    SignIn(); // until then nobody could hear of it
    at(100);
    Steps::TellFocus(false);
    // Away from 100 to 700, exactly 600 seconds, which is not yet more than ten minutes.
    at(700);
    Steps::TellFocus(true);
    Wait();
    EXPECT_THAT(Heard(), IsEmpty());

    at(1000);
    Steps::TellFocus(false);
    // 601 seconds this time, one more than allowed.
    at(1601);
    Steps::TellFocus(true);
    Wait();
    // The old session lasts until she left at 1000, with the first short absence included but not
    // the second.
    EXPECT_EQ(ValueOf(product, "session_complete", "session_duration"), "1000");
    EXPECT_THAT(Heard(), ElementsAre("session_complete", "session_start"));

    // The game is killed while she looks at it, and started anew hours later.
    at(9000);
    SceneObject::New("next app").Add<AppMinimizer>();
    Steps::TellFocus(true);
    Wait();
    // Nothing recorded when she left the session begun at 1601, so its length is told as 0 and not
    // as the 7399 seconds since then.
    EXPECT_EQ(ValueOf(product, "session_complete", "session_duration"), "0");
    EXPECT_THAT(Heard(), ElementsAre("session_complete", "session_start"));
}

TEST_F(AnalyticsTest, the_chips_are_told_once_a_day) {
    SignIn();
    Clock::SetUtc(
        Clock::Utc(std::chrono::sys_days{std::chrono::year{2026} / 12 / 18} + std::chrono::hours(23)));
    AnalyticsManager::TryToSendPlayerChips();
    AnalyticsManager::TryToSendPlayerChips();
    EXPECT_THAT(Heard(), ElementsAre("pw_daily_launch_domino_chips"));
    // From 23:00 to 01:00: only two hours, but another day, so the date decides and not the time
    // gone by.
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(2));
    AnalyticsManager::TryToSendPlayerChips();
    EXPECT_THAT(Heard(), ElementsAre("pw_daily_launch_domino_chips"));
}

TEST_F(AnalyticsTest, steps_are_told_in_words_and_each_page_once) {
    SignIn();
    // Both the repeated 2 and the return to 1 stay silent, so each step is remembered and not just
    // the last one.
    for (const int step : {1, 2, 2, 1, 3}) AnalyticsManager::TutorialStepEvent(step);
    EXPECT_THAT(Heard(),
                ElementsAre("pw_tutorial_step_one", "pw_tutorial_step_two", "pw_tutorial_step_three"));

    struct Case {
        int value;
        const char* words;
    };
    // Zero and negative numbers have words of their own. Tens and ones are written together while
    // hundreds stand apart, as in 121.
    for (const Case& it : {Case{0, "zero"}, Case{-7, "minus_seven"}, Case{21, "twentyone"}, Case{40, "forty"},
                           Case{100, "one_hundred"}, Case{121, "one_hundred_twentyone"},
                           Case{1100, "one_thousandone_hundred"}, Case{2'000'019, "two_million_nineteen"}}) {
        EXPECT_EQ(IntExtensions::ToWordString(it.value), it.words);
    }
}

TEST_F(AnalyticsTest, who_closes_an_offer_is_told_with_the_one_that_was_shown_last) {
    SignIn();
    data.User().dominoChipsAmount = 250;
    AnalyticsManager::UpsellScreenShowEvent(UniversalDialogType::UpsellRoomTier5, "pack-5");
    // An error is no offer: it is not told, and it does not take the place of the offer shown
    // before it.
    AnalyticsManager::UpsellScreenShowEvent(UniversalDialogType::Error, "none");
    AnalyticsManager::CloseCurrentUpsellScreen();
    EXPECT_EQ(ValueOf(product, "pw_upsell_screen_show", "domino_chips"), "250");
    EXPECT_EQ(ValueOf(product, "pw_upsell_screen_close", "purchase_screen"), "upsell_screen_room_5");
    EXPECT_THAT(Heard(), ElementsAre("pw_upsell_screen_show", "pw_upsell_screen_close"));
}

TEST_F(AnalyticsTest, only_where_players_have_to_be_asked_does_a_missing_answer_forbid_counting) {
    // A reference into the service, so every change below is seen by the next question at once.
    auto& answers = dynamic_cast<DesktopConsent&>(*Services::Get<IConsent>()).answers;
    // Nothing says yet that the rules apply, so counting is allowed without an answer.
    EXPECT_TRUE(ConsentDebugger::HasMeasurementConsent());
    answers["IABTCF_gdprApplies"] = "1";
    // Both texts stand for no answer, the second being a written form of null.
    for (const char* none : {"", "<null>"}) {
        answers["IABTCF_TCString"] = none;
        EXPECT_FALSE(ConsentDebugger::HasMeasurementConsent()) << none;
    }
    SignIn();
    // Signing in passes the refusal on to the product service.
    EXPECT_FALSE(product.hasConsent);
    answers["IABTCF_TCString"] = "CPc7";
    EXPECT_TRUE(ConsentDebugger::HasMeasurementConsent());
}

TEST_F(AnalyticsTest, go_by_what_the_player_has_answered_where_he_has_to_be_asked) {
    struct Case {
        bool needsConsent;
        std::string applies;
        std::string answer;
        bool hasConsent;
    };
    // Where consent is needed, it takes both "1" and an answer. The fourth case has an answer but
    // "0", and is refused; the first needs none and is allowed with nothing stored.
    const Case cases[] = {
        {false, "", "", true},    {true, "", "", false},   {true, "1", "", false},
        {true, "0", "CP", false}, {true, "1", "CP", true},
    };
    SignIn();
    ConsentDebugger consentDebugger;
    auto& consent = static_cast<DesktopConsent&>(*Services::Get<IConsent>());
    for (int number = 0; const Case& at : cases) {
        SCOPED_TRACE(number++);
        consent.answers.clear();
        // An empty text in a case means that the key is not there at all, not that it is stored
        // empty.
        if (!at.applies.empty()) consent.answers["IABTCF_gdprApplies"] = at.applies;
        if (!at.answer.empty()) consent.answers["IABTCF_TCString"] = at.answer;
        ReportAdConsent(consentDebugger, {.isReady = true, .country = "PT", .needsConsent = at.needsConsent});
        // First the region, which follows needsConsent alone, then the decision.
        EXPECT_THAT(Heard(),
                    ElementsAre(at.needsConsent ? "gdpr_region" : "none_gdpr_region",
                                at.hasConsent ? "ads_user_consent_authorized" : "ads_user_consent_denied"));
        // The event and the switch in the service have to agree.
        EXPECT_EQ(product.hasConsent, at.hasConsent);
    }
}
