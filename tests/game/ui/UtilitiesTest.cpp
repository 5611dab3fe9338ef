/*
 * Checks the numbers that count up or down in a label and the positions to which won currency
 * flies. The count is driven by frames, so the tests run part of its duration, look at the text,
 * and then run past the end. The position tests set the screen size first and compare the answers
 * without any counter with those after one has been added.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Frames.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuManager.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/ui/GlobalWindowManager.h"
#include "game/ui/TextUtility.h"
#include "game/ui/VectorUtility.h"

#include <gtest/gtest.h>

namespace {

int AmountIn(const Text& text) {
    std::string digits = text.text;
    // std::stoi stops at the first character that is no digit, so "6,250" would be read as 6.
    std::erase(digits, ',');
    return std::stoi(digits);
}

}

TEST(TextUtility, counts_to_the_very_number) {
    SceneObject& object = SceneObject::New("earned");
    Text& earned = object.Add<Text>();
    const auto run = [](float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) Frames::Run(0.05);
    };
    TextUtility::DoChangeValues(earned, 0, 15, "+{0} XP", 1);
    EXPECT_EQ(earned.text, "+0 XP");
    run(0.5f);
    // std::stoi takes the leading plus and stops at the space, so "+7 XP" gives 7.
    const int halfway = std::stoi(earned.text);
    EXPECT_GT(halfway, 3);
    EXPECT_LT(halfway, 12);
    run(1);
    EXPECT_EQ(earned.text, "+15 XP");
    TextUtility::DoChangeValues(earned, 0, 1'250, "{0} / 1,700", 1);
    run(1.2f);
    EXPECT_EQ(earned.text, "1,250 / 1,700");
    TextUtility::DoChangeValues(earned, 0, 15, "+{0} XP", 1);
    // Has to end the count begun just above, whose next frames would otherwise write over the
    // text.
    TextUtility::SetText(earned, "+20 XP");
    run(0.2f);
    EXPECT_EQ(earned.text, "+20 XP") << "which is known by now";

    earned.text = "500";
    TextUtility::DoChangeValues(earned, 123'456, 1, true);
    run(1.2f);
    // Short amounts are cut, not rounded: 123,456 would round to 123.46K.
    EXPECT_EQ(earned.text, "123.45K");
    // No start is given, so it is read back from the label: "123.45K" must be understood as about
    // 123,450, and a tenth of the way to 125,000 still begins with 123.
    TextUtility::DoChangeValues(earned, 125'000, 1, true);
    run(0.1f);
    EXPECT_EQ(earned.text.substr(0, 3), "123") << "a balance goes on from where it is";
    run(1.1f);
    EXPECT_EQ(earned.text, "125K");
    TextUtility::DoChangeValues(earned, 100, 1);
    run(0.1f);
    TextUtility::SetText(earned, "-");
    run(1.2f);
    EXPECT_EQ(earned.text, "-");
    earned.text = "12,500"; // as it was counted up to
    // Halfway from 12,500 to 0 is 6,250, inside the bounds below. A start read as 12, up to the
    // comma, would fail them.
    TextUtility::DoChangeValues(earned, 0, 1);
    run(0.5f);
    EXPECT_GT(AmountIn(earned), 5'000);
    EXPECT_LT(AmountIn(earned), 8'000);
    run(1);
    EXPECT_EQ(earned.text, "0");

    earned.text = "123.45K";
    object.SetActive(false);
    // With an inactive object and no duration, the label must keep its text.
    TextUtility::DoChangeValues(earned, 7, 0);
    run(0.1f);
    EXPECT_EQ(earned.text, "123.45K");
}

TEST(VectorUtility, sends_won_chips_to_their_counter) {
    Screen::SetSize({960, 540});
    // With no menu to ask, the answer is the middle of the screen: 960 / 2 and 540 / 2.
    EXPECT_EQ(VectorUtility::FindTargetPosition(StoreBuyableItem::DominoChips), glm::vec3(480, 270, 1));

    SceneObject& menu = SceneObject::New("menu");
    menu.Add<Canvas>();
    SceneObject& chips = SceneObject::New("chips", &menu);
    chips.SetOffset({200, 100}); // in units, of which two are a pixel here
    auto& counters = menu.Add<ABTestFlowObjectsContainerMainMenuScene>();
    counters.chipsIconA = &chips;
    // The icon is found through the manager and its container, so both have to be linked before
    // the next call.
    menu.Add<MainMenuManager>().abTestContainer = &counters;
    EXPECT_EQ(VectorUtility::FindTargetPosition(StoreBuyableItem::DominoChips), glm::vec3(560, 320, 1));
    EXPECT_EQ(VectorUtility::FindTargetPosition(StoreBuyableItem::NoAds), glm::vec3(0));
    // The spinwheel variant answers in world coordinates, not in the screen position checked
    // above.
    EXPECT_EQ(VectorUtility::FindTargetPositionFromSpinwheel(StoreBuyableItem::DominoChips),
              chips.WorldPosition());
}

TEST(VectorUtility, finds_the_counter_of_any_scene_among_its_windows) {
    Screen::SetSize({1920, 1080});
    EXPECT_EQ(VectorUtility::CalculateTargetPosition(StoreBuyableItem::DominoChips), glm::vec2(0));
    SceneObject& canvas = SceneObject::New("canvas");
    canvas.Add<Canvas>();
    canvas.Add<GlobalWindowManager>();
    SceneObject& counter = SceneObject::New("counter", &canvas);
    counter.SetOffset({300, 400});
    counter.Add<FlyingCurrencyTarget>();
    EXPECT_EQ(VectorUtility::CalculateTargetPosition(StoreBuyableItem::DominoChips), glm::vec2(300, 400));
}
