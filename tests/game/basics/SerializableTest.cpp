/*
 * Checks the JSON form of a date and of an optional value, and what they hold after reading
 * incomplete or contradictory text.
 */
#include "engine/scene/Clock.h"
#include "engine/text/Json.h"
#include "game/basics/SerializableDateTime.h"
#include "game/basics/SerializableNullable.h"

#include <gtest/gtest.h>

using namespace std::chrono_literals;

TEST(DateAndTime, are_kept_to_the_second_without_their_zone) {
    Clock::UseSteps();
    Clock::SetZone("America/Sao_Paulo");
    // This is 14:05:07.250 in UTC. The zone set above does not shift the written hour, and the
    // quarter second is lost.
    const Clock::Utc moment = std::chrono::sys_days(std::chrono::year(2026) / 2 / 3) + 14h + 5min + 7250ms;
    SerializableDateTime kept(moment);
    EXPECT_EQ(Json::Write(kept), R"({"serializableValue":"2026-02-03 14:05:07"})");
    SerializableDateTime read;
    ASSERT_TRUE(Json::Read(Json::Write(kept), read));
    EXPECT_EQ(read.UtcValue(), std::chrono::floor<std::chrono::seconds>(moment));

    // An empty, a differently formed and an absent date all end as the present local time.
    for (const char* damaged : {R"({"serializableValue":""})", R"({"serializableValue":"14/03/26"})", "{}"}) {
        SerializableDateTime now;
        Json::Read(damaged, now);
        EXPECT_LT(Clock::LocalNow() - now.Value(), 1s) << damaged;
    }
}

TEST(Nullable, is_a_flag_and_a_value) {
    SerializableNullable<int> number;
    EXPECT_EQ(number.Value(), std::nullopt);
    number.SetValue(7);
    EXPECT_EQ(Json::Write(number), R"({"hasValue":true,"value":7})");
    // Emptying also puts the value back to 0, so the 7 is not written.
    number.SetValue({});
    EXPECT_EQ(Json::Write(number), R"({"hasValue":false,"value":0})");
    // The flag decides, and the 9 beside it is ignored.
    Json::Read(R"({"hasValue":false,"value":9})", number);
    EXPECT_EQ(number.Value(), std::nullopt);
}
