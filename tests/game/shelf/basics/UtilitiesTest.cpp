/*
 * Checks three helpers that have nothing to do with each other: merging two records, reading a
 * color from hex digits, and placing a card by one of its corners.
 */
#include "engine/scene/SceneObject.h"
#include "engine/text/Json.h"
#include "game/data/config/RemoteNotificationSettings.h"
#include "game/shelf/basics/ColorUtilities.h"
#include "game/shelf/basics/RectTransformExtensions.h"
#include "game/shelf/data/ExtensionMethods.h"

#include <gtest/gtest.h>

TEST(Records, can_be_merged) {
    RemoteNotificationSettings first{.title = "Ana", .interval = 5, .data = {{"chips", "10"}}};
    RemoteNotificationSettings second{.body = "Bo", .interval = 7, .data = {{"token", "1"}}};
    // Both records change: the first takes in the data entries of the second and is returned,
    // while the second gets the title it lacks and keeps its own body and interval.
    EXPECT_EQ(&ExtensionMethods::CopyTo(first, second), &first);
    EXPECT_EQ(
        Json::Write(first),
        R"({"title":"Ana","body":"","interval":5,"triggerOnLoseFocus":false,"triggerAfterFirstMatch":false,)"
        R"("triggerAfterTutorial":false,"chainWithPrevious":false,)"
        R"("data":[{"key":"chips","value":"10"},{"key":"token","value":"1"}]})");
    EXPECT_EQ(second.title + " and " + second.body, "Ana and Bo");
    EXPECT_EQ(second.interval, 7);
    EXPECT_EQ(second.data.size(), 1);
}

TEST(ColorUtilities, takes_what_is_no_color_for_white) {
    // The last two digits are alpha, 80 being 128 of 255; without them it is 1.
    EXPECT_EQ(ColorUtilities::HexToColor("#FF000080"), (Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(ColorUtilities::HexToColor("0x00ff00"), (Color{0, 1, 0, 1}));
    for (const char* text : {"red", "#GG0000FF", "#FF00", ""}) {
        EXPECT_EQ(ColorUtilities::HexToColor(text), Color{}) << text;
    }
}

TEST(RectTransformExtensions, puts_any_corner_in_its_place) {
    SceneObject& card = SceneObject::New("card");
    card.MakeInterface();
    card.SetSize({100, 40});
    const std::pair<glm::vec2, glm::vec3> cases[] = {
        {{0, 0}, {60, 30, 0}}, {{0, 1}, {60, -10, 0}}, {{1, 0}, {-40, 30, 0}}, {{1, 1}, {-40, -10, 0}}};
    // The position is that of the card's middle: with its low left corner at 10, 10 it is 10 + 100
    // / 2 and 10 + 40 / 2.
    for (const auto& [corner, pivot] : cases) {
        RectTransformExtensions::SetCornerPosition(card, corner, {10, 10});
        EXPECT_EQ(card.Position(), pivot);
    }
}
