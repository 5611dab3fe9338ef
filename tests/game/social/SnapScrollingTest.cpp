/*
 * Drives the strip of portraits by drags, taps and direct calls, and reads the outcome from
 * AuthData's avatarId. The fixture starts a game on a fixed screen size, because the drags and
 * taps are given in screen points. After a movement the tests let time run before they look, as
 * the choice depends on where the strip comes to rest.
 */
#include "game/social/registration/SnapScrolling.h"
#include "game/data/player/AuthData.h"

#include "engine/draw/Screen.h"
#include "tests/game/core/StartingGame.h"

namespace {

// x is half of the 1920 that the fixture sets as the width, so another screen size would need
// another point.
constexpr glm::vec2 middle(960, 660); // of the strip, on the screen

// The strip of portraits that a new player sees.
struct SnapScrollingTest : StartingGame {
    SnapScrollingTest() {
        Screen::SetSize({1920, 1080});
        Begin();
        // The tests use the strip that they find without a check, so it has to be on the screen by
        // now.
        Run(6);
    }
};

}

TEST_F(SnapScrollingTest, chooses_the_portrait_that_comes_to_rest_in_the_middle) {
    SnapScrolling& strip = *Scenes::Find<SnapScrolling>();
    struct Case {
        const char* how;
        int from;
        float distance; // a portrait is 226 wide, with the gap
        double seconds;
        const char* chosen;
    };
    // A slow drag ends at the nearest portrait: 90 is less than half of 226 and stays at the hat,
    // 150 is more and moves on by one, 680 is about three widths. The same 680 in 1.2 seconds
    // instead of 3 leaves enough speed to go further.
    for (const Case& at : {
             Case{"a little, slowly", 2, -90, 0.5, "hat"},
             Case{"more than half a portrait", 2, -150, 0.6, "headphones"},
             Case{"over three portraits", 2, -680, 3, "beret"},
             Case{"a swipe, which goes on", 2, -680, 1.2, "glasses"},
             Case{"back over two", 2, 450, 1, "captain"},
             Case{"beyond the first", 1, 900, 0.3, "captain"},
             Case{"beyond the last", 12, -900, 0.3, "cap"},
         }) {
        // Sets a known start, so that no case depends on where the one before it ended.
        strip.ScrollTo(at.from);
        Run(0.5);
        Drag(middle, at.distance, at.seconds);
        Run(2);
        EXPECT_EQ(AuthData::I.avatarId, at.chosen) << at.how;
    }
}

TEST_F(SnapScrollingTest, brings_a_tapped_portrait_to_the_middle_and_stays_within_its_ends) {
    SnapScrolling& strip = *Scenes::Find<SnapScrolling>();
    // One width to the right of the middle lies the next portrait.
    Tap(middle + glm::vec2(226, 0));
    Run(1);
    EXPECT_EQ(AuthData::I.avatarId, "headphones");
    // Five steps are more than there are portraits on that side, so the strip has to stop at the
    // first.
    for (int i = 0; i < 5; ++i) strip.ScrollLeft(); // each counts, also while it moves
    Run(2);
    EXPECT_EQ(AuthData::I.avatarId, "captain");
}
