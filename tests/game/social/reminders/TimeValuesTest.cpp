/*
 * Writes spans, dates and triggers as JSON, reads them back, and checks what survives and how
 * values out of range are handled.
 */
#include "engine/text/Json.h"
#include "game/social/reminders/notes/NotificationTrigger.h"

#include <gtest/gtest.h>

using namespace std::chrono_literals;
using Serializable::SerializableDateTime;
using std::chrono::days;
using std::chrono::local_days;
using std::chrono::sys_days;
using std::chrono::year;

namespace {

// As it is after it was kept as a text.
template<class T>
T Kept(const T& value) {
    // If the reading fails, the test is marked as failed and the untouched default value is
    // returned.
    T read;
    EXPECT_TRUE(Json::Read(Json::Write(value), read));
    return read;
}

}

TEST(TimeValues, come_back_from_their_text_to_the_second) {
    struct Span {
        Clock::Ticks span;
        // Parts of a second are cut off and not rounded, so 5900 ms become 5 s. Of a negative span
        // only whole days are left: -36 hours become -1 day, and -10 seconds become zero.
        Clock::Ticks kept;
    };
    for (const Span& each : {
             Span{0s, 0s},
             Span{days(2) + 3h + 4min + 5900ms, days(2) + 3h + 4min + 5s},
             Span{days(400) + 23h + 59min + 59s, days(400) + 23h + 59min + 59s},
             Span{-10s, 0s},
             Span{-36h, -days(1)},
         }) {
        const SerializableTimeSpan kept = Kept(SerializableTimeSpan(each.span));
        EXPECT_EQ(kept.Span(), each.kept) << each.span.count();
        EXPECT_EQ(kept.IsZero(), each.kept == 0s);
    }

    Clock::UseSteps();
    // A zone away from UTC, so that mixing up the two times would be noticed: 1:02:03 UTC is still
    // the evening before there.
    Clock::SetZone("America/Sao_Paulo");
    // A leap day, the end of a year, a day before 1970 and the first day of year 1.
    for (const auto day : {year(2024) / 2 / 29, year(2026) / 12 / 31, year(1969) / 7 / 20, year(1) / 1 / 1}) {
        const Clock::Local local = local_days(day) + 23h + 59min + 58s;
        const Clock::Utc utc = sys_days(day) + 1h + 2min + 3s;
        SerializableDateTime value;
        value.SetDateTime(local + 700ms);
        EXPECT_EQ(Kept(value).DateTime(), local);
        value.SetDateTime(utc);
        EXPECT_EQ(Kept(value).DateTime(), Clock::ToLocal(utc));
    }
    // No date at all, a 31st of April and a year beyond what chrono can hold. Reading them
    // succeeds, but they give no time.
    for (const char* none : {"{}", R"({"date":{"day":31,"month":4,"year":2026}})",
                             R"({"date":{"day":1,"month":1,"year":2000000}})"}) {
        SerializableDateTime value;
        ASSERT_TRUE(Json::Read(none, value));
        EXPECT_EQ(value.DateTime(), std::nullopt) << none;
    }
}

TEST(TimeValues, take_the_nearest_that_there_is) {
    SerializableDate date;
    date.SetDay(0);
    date.SetMonth(13);
    EXPECT_EQ(Json::Write(date), R"({"day":1,"month":12,"year":0})");
    date.SetDay(40);
    date.SetMonth(-1);
    EXPECT_EQ(Json::Write(date), R"({"day":31,"month":1,"year":0})");
    // Given as hours, minutes and seconds. Each part is moved into its own range and carries
    // nothing over, so 24 hours become 23 and not the next day.
    EXPECT_EQ(Json::Write(SerializableDayTime(24, -1, 60)), R"({"seconds":59,"minutes":0,"hours":23})");
}

TEST(NotificationTriggers, tell_when_a_note_is_due) {
    const Clock::Local midnight = local_days(year(2026) / 3 / 14);
    Clock::UseSteps(sys_days(year(2026) / 3 / 14) + 17h);
    Clock::SetZone("UTC");
    const auto isDue = [](const NotificationTrigger& trigger, Clock::Local expected) {
        // A tolerance of one second, since the text keeps whole seconds only.
        return std::chrono::abs(Kept(trigger).TriggerTime() - expected) < 1s;
    };
    NotificationTrigger trigger;
    EXPECT_TRUE(isDue(trigger, midnight + 17h + 1min)) << "nothing was set";
    // Counts from midnight, so this is 8:00 tomorrow. The interval below counts from now: 17 h + 1
    // day + 8 h is midnight + 1 day + 25 h.
    trigger.SetConcreteDayTimeTrigger(days(1) + 8h);
    EXPECT_TRUE(isDue(trigger, midnight + days(1) + 8h));
    trigger.SetIntervalTrigger(days(1) + 8h);
    EXPECT_TRUE(isDue(trigger, midnight + days(1) + 25h));
    // This time is already past at 17:00 and is given back unchanged.
    trigger.SetCalendarTrigger(midnight + 3h);
    EXPECT_TRUE(isDue(trigger, midnight + 3h));
}
