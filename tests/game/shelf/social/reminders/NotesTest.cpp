/*
 * Checks the text in which a note carries its data, and the ids by which the settings for two
 * kinds of phones know it.
 */
#include "engine/text/Json.h"
#include "game/shelf/social/reminders/notes/NotificationDataHelper.h"
#include "game/shelf/social/reminders/notes/PhoneNotificationSettings.h"

#include <gtest/gtest.h>

TEST(Notes, carry_their_data_as_one_text) {
    // Quotes, braces, commas and the backslash mean something in the text itself, so they are put
    // inside keys and values to see that they come back unchanged.
    for (const INotification::Payload& data : {
             INotification::Payload{},
             INotification::Payload{{"bonus", "welcome"}, {"action", "hiLo"}},
             INotification::Payload{{"link", R"(https://pipwright.example/?a="b",c={d})"}, {"", "\\"}},
         }) {
        EXPECT_EQ(NotificationDataHelper::FromString(NotificationDataHelper::ToString(data)), data);
    }
    // Without entries there is no text at all, not a pair of empty braces.
    EXPECT_EQ(NotificationDataHelper::ToString({}), "");
    EXPECT_EQ(NotificationDataHelper::ToString({{"a", "1"}, {"b", "2"}}), R"({"a":"1","b":"2"})");
}

TEST(Notes, are_known_to_each_kind_of_phone_by_its_own_id) {
    SerializableAndroidNotificationSettings android;
    EXPECT_FALSE(android.NotificationId().IsValid());
    ASSERT_TRUE(Json::Read(R"({"id":5,"trigger":{"type":1}})", android));
    EXPECT_TRUE(android.NotificationId().Equals(NotificationId(5)));
    // A number is not enough: one below zero is no valid id.
    ASSERT_TRUE(Json::Read(R"({"id":-7})", android));
    EXPECT_FALSE(android.NotificationId().IsValid());

    SerializableIOSNotificationSettings ios;
    ASSERT_TRUE(Json::Read(R"({"identifier":"gift"})", ios));
    EXPECT_TRUE(ios.NotificationId().IsValid());
    EXPECT_FALSE(ios.NotificationId().Equals(ios.NotificationId())) << "only numbers are compared";
}
