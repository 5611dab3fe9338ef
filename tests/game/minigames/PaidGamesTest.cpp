/*
 * Ana opens one of two games in front of the menu, a wheel or a running light, and its prize is
 * claimed from the server once she has watched a video. Opening either game empties the recorded
 * requests and renews hasWon, so a check sees just the latest game. The prize is read off the
 * screen before the video and compared with the "winThing" requests that reached the server stub.
 * The tests differ in how the game ends: the video is watched or not, the line is lost, or she
 * closes the window or waits.
 */
#include "engine/ui/Panel.h"
#include "game/data/goods/StoreBuyableItemUtility.h"
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"
#include "game/minigames/side/FreeChipsRouletteView.h"
#include "game/minigames/side/RouletteFreeChips.h"
#include "game/minigames/side/RouletteWheel.h"
#include "game/minigames/wheel/Angles.h"
#include "game/ui/windows/WindowService.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/core/RunningGame.h"

#include <fmt/format.h>

namespace {

constexpr float secondsOfSpin = 7.6f; // until its video

// Ana sees the menu, and in front of it a game whose prize she gets for a video.
struct PaidGamesTest : RunningGame {
    // Handed to the window at opening. It stays pending while the game is open, then tells whether
    // she won; a light game that loses its line cancels it instead.
    AsyncResult<bool> hasWon;

    PaidGamesTest() {
        OpenMenu();
        Run(3);
    }

    // The game's flag has the opposite sense: SetLine(false) reports a lost connection.
    static void SetLine(bool isThere) { Hub().SetLostConnectionMain(!isThere); }
    template<class View>
    static const SceneObject& WindowOf() {
        return Scenes::Find<View>()->Object();
    }

    void OpenWheel() {
        server.requests.clear();
        hasWon = {};
        Services::Get<WindowService>()->ShowBeforeMatchmakingSpinwheelView(hasWon);
        Run(0.5);
    }
    static void TapWheel() { Tap(*WindowOf<BeforeMatchmakingSpinwheelView>().Find("game/tap")); }
    void OpenLightGame() {
        server.requests.clear();
        hasWon = {};
        Services::Get<WindowService>()->ShowFreeChipsRouletteView(hasWon);
        Run(0.5);
    }
    static void StopLight() { Tap(*WindowOf<FreeChipsRouletteView>().Find("window/buttons/stop")); }

    // What is under the pointer, and on the lit slot.
    static std::string PrizeOfWheel() {
        const SceneObject& wheel = *WindowOf<BeforeMatchmakingSpinwheelView>().Find("game/wheel");
        const float turned = wheel.Find("disc")->Angles().z;
        for (int i = 0; i < RouletteWheel::SegmentsCount; ++i) {
            const RouletteItem& segment = wheel.Get<RouletteWheel>()->Segment(i);
            // The turn of the disc and the segment's own place on it add up. With the disc at 40
            // and a segment at -50 the sum is -10, within 30 of the pointer, so that segment is
            // the prize.
            if (std::abs(ShortAngle(turned + segment.Object().Angles().z)) > 30) continue;
            return fmt::format("{} {} beforeMatchmakingSpinwheel ", segment.Item().amount,
                               StoreBuyableItemUtility::ToString(segment.Item().type));
        }
        return "";
    }
    static std::string PrizeOfLight() {
        for (const auto& slot : WindowOf<FreeChipsRouletteView>().GetAllDown<RouletteFreeChipsItem>()) {
            if (slot->Object().Find("glow")->Get<Panel>()->color.a > 0)
                return fmt::format("{} dominoChips freeChipsRouletteView ", slot->Value);
        }
        return "";
    }
    std::string Claims() {
        std::string claims;
        // Reading empties the list, so a claim is counted by one call and not again by the next.
        for (const Json& request : std::exchange(server.requests, {})) {
            if (request["msg"].Text() != "winThing") continue;
            claims += fmt::format("{} {} {} ", request["amount"].Print(), request["type"].Text(),
                                  request["reason"].Text());
        }
        return claims;
    }
};

}

TEST_F(PaidGamesTest, the_wheels_prize_is_paid_once_for_a_whole_video) {
    std::string prize;
    const auto spin = [&] {
        OpenWheel();
        TapWheel();
        // OpenWheel has already run half a second, so this leaves 7.1 of the 7.6. The prize must
        // be read now, as the window is gone after the video.
        Run(secondsOfSpin - 0.5);
        prize = PrizeOfWheel();
    };
    TryAdvertEnds(&SetLine, spin, [&](const AdvertEnd& end) {
        // Both strings are built alike, down to the trailing space. A prize claimed twice would
        // give the text twice and fail here.
        EXPECT_EQ(Claims(), end.isWatched ? prize : "");
        EXPECT_EQ(hasWon.Value(), end.isWatched);
        EXPECT_FALSE(hasWon.IsPending());
        EXPECT_FALSE(Scenes::Find<BeforeMatchmakingSpinwheelView>());
    });
}

TEST_F(PaidGamesTest, the_chips_on_which_the_light_stops_are_paid_once_for_a_whole_video) {
    std::string prize;
    const auto play = [&] {
        OpenLightGame();
        Run(0.3);
        StopLight();
        // A second tap on the stop button must not bring a second claim.
        StopLight();
        prize = PrizeOfLight();
    };
    TryAdvertEnds(&SetLine, play, [&](const AdvertEnd& end) {
        EXPECT_EQ(Claims(), end.isWatched ? prize : "");
        // Unlike the wheel, a lost line cancels this result even after a whole video, and a
        // cancelled one reads as false. The claim above is still expected.
        EXPECT_EQ(hasWon.Value(), end.isWatched && !end.isLineLost);
        EXPECT_EQ(hasWon.IsCancelled(), end.isLineLost);
        EXPECT_FALSE(Scenes::Find<FreeChipsRouletteView>());
    });
}

TEST_F(PaidGamesTest, whoever_opened_one_goes_on_when_the_line_is_lost_at_any_moment) {
    // With a video of two seconds, which starts at about 7.6, the moment 8.5 falls within it and
    // 11.5 after it.
    static_cast<DesktopAdvertising&>(*Services::Get<IAdvertising>()).secondsOnScreen = 2;
    // Before the tap, while it moves, during the video, while the prize flies.
    for (const double seconds : {0.1, 3.0, 8.5, 11.5}) {
        OpenWheel();
        TapWheel();
        Run(seconds);
        SetLine(false);
        Run(15);
        SetLine(true);
        // Nothing runs between the line's return and this check, so the claim must be there
        // already.
        EXPECT_FALSE(Claims().empty()) << seconds << ": she has seen the video";
        EXPECT_FALSE(hasWon.IsPending()) << seconds;
        EXPECT_FALSE(Scenes::Find<BeforeMatchmakingSpinwheelView>());
    }
    for (const double seconds : {0.1, 1.5, 4.5}) {
        OpenLightGame();
        StopLight();
        Run(seconds);
        SetLine(false);
        Run(1);
        EXPECT_TRUE(hasWon.IsCancelled()) << seconds;
        EXPECT_FALSE(Scenes::Find<FreeChipsRouletteView>());
        Run(5);
        SetLine(true);
        // At 0.1 the claim has not been made yet; at 1.5 and 4.5 it has, and the cancelled window
        // does not take it back.
        EXPECT_EQ(Claims().empty(), seconds < 1) << seconds;
    }
}

TEST_F(PaidGamesTest, who_does_not_want_to_play_loses_nothing) {
    OpenWheel();
    // With the half second of OpenWheel that is 4.5 seconds, still in time. Two more make 6.5, and
    // the window has given up by itself.
    Run(4);
    EXPECT_TRUE(hasWon.IsPending());
    Run(2);
    EXPECT_TRUE(hasWon.IsDone()) << "the time for it is over";
    OpenWheel();
    Tap(*WindowOf<BeforeMatchmakingSpinwheelView>().Find("corner/close"));
    Run(1);
    EXPECT_FALSE(hasWon.IsPending());
    EXPECT_FALSE(hasWon.Value());

    OpenLightGame();
    for (const auto& slot : WindowOf<FreeChipsRouletteView>().GetAllDown<RouletteFreeChipsItem>())
        EXPECT_GT(slot->Value, 0) << "each has something to win";
    Tap(*WindowOf<FreeChipsRouletteView>().Find("window/close"));
    Run(2);
    EXPECT_TRUE(hasWon.IsDone());
    EXPECT_FALSE(hasWon.Value());
    EXPECT_EQ(Claims(), "");
}
