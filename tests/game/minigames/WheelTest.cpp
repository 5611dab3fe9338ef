/*
 * Rolls the prize wheel through simulated frames and checks where it stops, how its pointer bends,
 * how it follows a finger and what is heard meanwhile. The fixture builds the wheel from its
 * template under a canvas and ties the events of wheel and pointer to a Player, which starts a
 * roll as a coroutine and keeps what comes of it. A test sets the scene, starts a roll or moves a
 * finger, steps the frames itself and then reads the angles and the Player's notes. Where chance
 * plays a part in a result, the test seeds the random numbers first, so that a failure can be
 * repeated.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Random.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/core/AllClasses.h"
#include "game/data/DataService.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/minigames/wheel/Angles.h"
#include "game/minigames/wheel/ArrowSpinner.h"
#include "game/minigames/wheel/SpinWheelSettings.h"
#include "game/minigames/wheel/SpinwheelRoll.h"
#include "game/minigames/wheel/SpinwheelWheel.h"
#include "game/minigames/wheel/SpinwheelWheelElement.h"
#include "game/minigames/wheel/WheelSoundController.h"
#include "game/services/Services.h"
#include "tests/Allocations.h"
#include "tests/DataFolder.h"

#include <fmt/format.h>
#include <glm/trigonometric.hpp>
#include <gtest/gtest.h>
#include <optional>

namespace {

constexpr double usualFrame = 1 / 60.0;

// Who stands at the wheel.
class Player : public Component {
public:
    Ref<SpinwheelRoll> roll;
    // True while no roll is under way, so RunToEnd returns at once if nothing was spun.
    bool hasEnded = true;
    bool isPaid = false;
    std::string heard; // of his own finger
    float speed = 0;

    void Spin(Ref<SpinwheelWheelElement> sector, AsyncResult<bool> token, float throwSpeed = 0,
              float sign = 0) {
        // Cleared before the routine starts; the other way round, a roll that ended at once would
        // have its end overwritten.
        hasEnded = false;
        Start(AwaitEnd(sector, token, throwSpeed, sign));
    }
    void HearTouch() { heard += "touched "; }
    void HearRelease(float newSpeed, float sign, float) {
        // A float of 1 is printed as "1" and one of 0 as "0", which is the text that the touch
        // tests compare with.
        heard += fmt::format("released {} ", sign);
        speed = newSpeed;
    }
    void HearClick() { ++clicks; }
    void HearRattle() { ++rattles; }

    int clicks = 0, rattles = 0;

private:
    Routine AwaitEnd(Ref<SpinwheelWheelElement> sector, AsyncResult<bool> token, float throwSpeed,
                     float sign) {
        // Waits here over many frames until the roll yields its answer. The answer is stored
        // before hasEnded is set, so whoever sees the end can rely on isPaid.
        isPaid = co_await roll->RollTo(sector, token, throwSpeed, sign);
        hasEnded = true;
    }
};

// The wheel of the game, left of the middle of the screen.
struct WheelTest : testing::Test {
    Ref<SpinwheelWheel> wheel;
    Ref<ArrowSpinner> arrow;
    std::vector<Ref<SpinwheelWheelElement>> sectors;
    Ref<Player> player;

    // The classes are registered and the screen has its size before the template is built. One
    // frame runs at the end, so each test begins with a scene that has already lived through a
    // frame.
    WheelTest() {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        SceneObject& canvas = SceneObject::New("canvas");
        canvas.Add<Canvas>();
        SceneObject& object = Template::Load("minigames/Wheel")->Create(&canvas);
        object.SetOffset({-400, 0});
        wheel = object.Get<SpinwheelWheel>();
        arrow = object.GetDown<ArrowSpinner>();
        sectors = object.GetAllDown<SpinwheelWheelElement>();
        player = &SceneObject::New("player").Add<Player>();
        player->roll = object.Get<SpinwheelRoll>();
        wheel->OnTouchRotationStart.Add(player.Get(), &Player::HearTouch);
        wheel->OnTouchRotationEnd.Add(player.Get(), &Player::HearRelease);
        arrow->OnArrowFree.Add(player.Get(), &Player::HearClick);
        arrow->OnArrowImitating.Add(player.Get(), &Player::HearRattle);
        Frames::Run(usualFrame);
    }

    static void Run(double seconds, double frame = usualFrame) {
        // Half a frame of slack takes up the rounding of repeated subtraction: 0.1 s in frames of
        // 1/60 s makes six frames, and the tiny rest does not add a seventh.
        for (double left = seconds; left > frame / 2; left -= frame) Frames::Run(frame);
    }
    // Until the wheel has come to rest, in seconds.
    double RunToEnd(double frame = usualFrame) const {
        // Counts from this call, not from the start of the spin. After 60 s it gives up, so that a
        // roll which never ends fails a test instead of hanging it.
        const double start = Clock::Time();
        while (!player->hasEnded && Clock::Time() < start + 60) Frames::Run(frame);
        return Clock::Time() - start;
    }
    // How far the middle of a sector lies beside the pointer.
    float Beside(const SpinwheelWheelElement& sector) const {
        // A sector turns with the wheel, so the two angles add up: one at 90 degrees on a wheel
        // turned to 270 comes to 360, a full turn, and lies right at the pointer.
        return ShortAngle(wheel->Angle() + static_cast<float>(sector.Angle()));
    }

    // A point of the screen beside the wheel's centre: 0 degrees to its right, 90 above it.
    static glm::vec2 Point(float degrees, float radius = 300) {
        // The centre follows from the constructor: 1920 / 2 - 400 = 560 across and 1080 / 2 = 540
        // up. Whoever changes the screen or the offset there must change it here.
        return glm::vec2(560, 540) +
               radius * glm::vec2(std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees)));
    }
    static AsyncResult<bool> Token(bool isTaken = true) {
        const AsyncResult<bool> token;
        token.Complete(isTaken);
        return token;
    }
};

}

TEST_F(WheelTest, rests_on_the_drawn_prize_whatever_its_start_and_the_length_of_frames) {
    constexpr double frames[] = {1 / 120.0, usualFrame, 1 / 30.0, 1 / 3.0};
    float least = 0, most = 0;
    // 48 seeds pair each of the 12 sectors once with each of the 4 frame lengths: the remainder by
    // 4 picks the frame, the quotient the sector. Seed 13 takes frames of 1/60 s and sector 3.
    for (int seed = 0; seed < 48; ++seed) {
        const double frame = frames[seed % 4];
        SCOPED_TRACE(fmt::format("seed {}, frames of {:.3f} s", seed, frame));
        Random::Seed(seed);
        wheel->SetRotation(0, 0, Random::Range(0.0f, 360.0f));
        const Ref<SpinwheelWheelElement> sector = sectors[seed / 4 % 12];
        player->Spin(sector, Token());
        const double seconds = RunToEnd(frame);
        // Frames of a third of a second are too coarse to be held to a duration; for them only the
        // resting place counts.
        if (frame < 0.1) EXPECT_NEAR(seconds, 5, 2);
        EXPECT_TRUE(player->isPaid);
        // Twelve equal sectors reach 15 degrees to either side of their middle, so a limit of 12
        // keeps the wheel 3 degrees away from the neighbour.
        EXPECT_LT(std::abs(Beside(*sector)), 12);
        EXPECT_EQ(arrow->Angle(), 0);
        least = std::min(least, Beside(*sector));
        most = std::max(most, Beside(*sector));
    }
    // Without these two a wheel that stops dead in the middle each time would pass as well.
    EXPECT_LT(least, -8);
    EXPECT_GT(most, 8);
}

TEST_F(WheelTest, turns_steadily_until_it_is_known_whether_the_token_was_taken) {
    struct Answer {
        double seconds;
        std::optional<bool> isTaken;
    };
    // In the third case nobody ever answers. The run is held to 10 s, when the wheel must still
    // turn steadily; after that the roll has to end by itself, unpaid.
    for (const Answer answer : {Answer{5, true}, Answer{5, false}, Answer{12, std::nullopt}}) {
        // The roll gets a copy of this token, yet completing the one kept here later on still
        // reaches it.
        const AsyncResult<bool> token;
        player->Spin(sectors[3], token);
        Run(std::min(answer.seconds, 10.0));
        const float before = wheel->Angle();
        Frames::Run(0.1);
        // 50 degrees in one frame of 0.1 s are 500 a second. The way round is left open, as the
        // spin was given no sign.
        EXPECT_NEAR(std::abs(ShortAngle(wheel->Angle() - before)), 50, 0.1) << answer.seconds;
        if (answer.isTaken) token.Complete(*answer.isTaken);
        EXPECT_NEAR(RunToEnd(), 4.5, 2);
        EXPECT_EQ(player->isPaid, answer.isTaken.value_or(false));
    }
}

TEST_F(WheelTest, goes_on_the_way_it_was_thrown_but_no_faster_than_can_be_seen) {
    for (const float sign : {1.0f, -1.0f}) {
        player->Spin(sectors[5], Token(), 3000, sign);
        const float before = wheel->Angle();
        Run(0.1);
        // Thrown at 3000 it would cover 300 degrees in 0.1 s; 60 degrees show that it is held to
        // 600 a second.
        EXPECT_NEAR(ShortAngle(wheel->Angle() - before), sign * 60, 0.1);
        RunToEnd();
        EXPECT_LT(std::abs(Beside(*sectors[5])), 12);
    }
}

TEST_F(WheelTest, stops_near_the_next_prize_more_often_the_longer_it_has_not) {
    const Ref<SpinWheelSettings> settings = SpinWheelSettings::Load("minigames/SpinWheelSettings");
    Random::Seed(1);
    // A streak left over from earlier draws would raise the odds of the first ones here.
    settings->ResetRandomCounter();
    int plain = 0, longest = 0, near = 0;
    constexpr int spins = 10000;
    for (int i = 0; i < spins; ++i) {
        const float beyond = settings->GetRandomValue();
        EXPECT_GE(beyond, settings->underRotAngle);
        EXPECT_LE(beyond, settings->overRotAngle);
        const bool isNear = beyond >= settings->angleToBringWheelBack;
        near += isNear;
        // Counts the draws in a row that were not near; a near one sets it back to 0.
        plain = isNear ? 0 : plain + 1;
        longest = std::max(longest, plain);
    }
    EXPECT_LE(longest, 5 + 5); // 50, 60, 72, 86 percent, and then for sure
    // The longest streak alone would allow as few as one near stop in eleven, some 900 of the
    // 10000, so the share is checked on its own.
    EXPECT_GT(near, spins * 0.25);
}

TEST_F(WheelTest, each_peg_bends_the_pointer_its_own_way_and_lets_it_snap_back) {
    for (const float direction : {1.0f, -1.0f}) {
        player->clicks = 0;
        float most = 0;
        // 720 steps of half a degree are one full turn, which passes each of the twelve pegs once.
        for (int i = 0; i < 720; ++i) {
            wheel->Turn(direction * 0.5f);
            arrow->Rotate(wheel->Angle(), direction, 30);
            // The pointer bends against the way the wheel turns, so the product must not rise
            // above zero, bar rounding.
            EXPECT_LE(arrow->Angle() * direction, 0.01f);
            most = std::max(most, std::abs(arrow->Angle()));
        }
        EXPECT_EQ(player->clicks, 12);
        EXPECT_NEAR(most, 24, 0.1);
    }
    EXPECT_EQ(player->rattles, 0);
    // With 500 in place of 30 as the last argument the pointer rattles, once for each call, and
    // bends by 4 degrees where the pegs bent it by up to 24.
    arrow->Rotate(20, 1, 500);
    arrow->Rotate(28, 1, 500);
    EXPECT_EQ(player->rattles, 2);
    EXPECT_NEAR(arrow->Angle(), -4, 0.01f);
}

TEST_F(WheelTest, a_peg_that_is_drawn_back_lets_the_pointer_follow) {
    // The last step goes back from 15 to 13 while the direction still says 1, so the pointer is
    // measured on a peg already on its way back.
    for (const float angle : {10.0f, 13.0f, 15.0f, 13.0f}) arrow->Rotate(angle, 1);
    const float held = arrow->Angle();
    EXPECT_LT(held, -3);
    arrow->Rotate(12.5f, -1);
    // Still negative although the direction is now -1: the same peg holds the pointer from the
    // same side until it lets go.
    EXPECT_LT(arrow->Angle(), 0);
    EXPECT_GT(arrow->Angle(), held);
    EXPECT_FALSE(arrow->IsFree());
    arrow->Rotate(10, -1);
    EXPECT_TRUE(arrow->IsFree());
}

TEST_F(WheelTest, follows_the_finger_about_its_own_centre_from_the_next_frame_on) {
    // Starting at 350, the wheel passes from 360 to 0 after ten degrees.
    wheel->SetRotation(0, 0, 350);
    wheel->SetRotationByTouchAbility(true);
    Pointer::Press(0, Point(0));
    Frames::Run(usualFrame);
    EXPECT_EQ(player->heard, "touched ");
    Pointer::Move(0, Point(2));
    Frames::Run(usualFrame);
    EXPECT_GT(ShortAngle(wheel->Angle() - 350), 0.5f);
    for (float at = 4; at <= 200; at += 4) { // also past its first angle, and further than half-way round
        // The finger also moves in from a radius of 300 to 200, which must not matter, as only its
        // angle counts.
        Pointer::Move(0, Point(at, 200));
        Frames::Run(usualFrame);
        // The finger gains 4 degrees a frame, so 6 allow the wheel to lag one step behind.
        EXPECT_NEAR(ShortAngle(wheel->Angle() - 350 - at), 0, 6) << at;
    }
    Pointer::Release(0, Point(200, 200));
    Frames::Run(usualFrame);
    EXPECT_EQ(player->heard, "touched released 1 ");
    // 4 degrees in 1/60 s are 240 a second.
    EXPECT_NEAR(player->speed, 240, 60);
}

TEST_F(WheelTest, only_one_finger_turns_it_and_only_while_it_may) {
    // Clears the notes first, so that the answer holds only what this one press brought about, and
    // lets go at the same point, which leaves the wheel no way to turn.
    const auto press = [&](int finger, glm::vec2 point) {
        player->heard.clear();
        Pointer::Press(finger, point);
        Frames::Run(usualFrame);
        Pointer::Release(finger, point);
        Frames::Run(usualFrame);
        return player->heard;
    };
    EXPECT_EQ(press(0, Point(0)), "");
    wheel->SetRotationByTouchAbility(true);
    EXPECT_EQ(press(0, Point(0)), "touched released 0 ") << "a tap asks for a spin too";
    // At 45 degrees a radius of 460 lies about 325 to the right and 325 above the centre: within a
    // square around the wheel, but outside its circle.
    EXPECT_EQ(press(0, Point(45, 460)), "") << "a corner of its picture";
    Pointer::Press(1, Point(90));
    Frames::Run(usualFrame);
    EXPECT_EQ(press(0, Point(0)), "");
    // Taken away while finger 1 is still down, so its release must not ask for a spin.
    wheel->SetRotationByTouchAbility(false);
    Pointer::Release(1, Point(0));
    Frames::Run(usualFrame);
    EXPECT_EQ(player->heard, "");
}

TEST_F(WheelTest, asks_for_no_memory_while_it_turns) {
    const AsyncResult<bool> token;
    player->Spin(sectors[0], token);
    // What a roll needs to get going may be allocated in these two seconds; the count begins
    // afterwards. The second count likewise leaves out the first second after the answer.
    Run(2);
    const Allocations steady;
    Run(2);
    EXPECT_EQ(steady.SinceThen(), 0);
    token.Complete(true);
    Run(1);
    const Allocations slower;
    Run(3);
    EXPECT_EQ(slower.SinceThen(), 0);
}

TEST_F(WheelTest, the_pointer_clicks_until_it_rattles) {
    const DataFolder folder;
    // The sound controller follows the sound setting kept by this service, as the end of the test
    // shows.
    Services::Add<IDataService>(Make<DataService>());
    const Ref<WheelSoundController> sound = wheel->Object().Get<WheelSoundController>();
    // Lists the clips that are playing in the order of their sources, with a minus after a muted
    // one.
    const auto clips = [&] {
        std::string names;
        for (const Ref<SoundSource>& source : sound->Object().GetAllDown<SoundSource>()) {
            if (source->IsPlaying())
                names += source->Clip()->ResourcePath() + (source->IsMuted() ? "- " : " ");
        }
        return names;
    };
    for (int i = 0; i < 5; ++i) sound->PlayRegular();
    EXPECT_EQ(clips(), "wheel-peg-1 wheel-peg-2 wheel-peg-3 wheel-peg-4 wheel-peg-1 ");
    // Fourteen sounds have been asked for by now, but no more than ten play at once.
    for (int i = 0; i < 9; ++i) sound->PlayRegular();
    EXPECT_EQ(sound->CountOfPlayingSources(), 10);
    Run(1);

    // Asked for in every frame, the rattle stays a single sound instead of piling up.
    for (int i = 0; i < 60; ++i, Frames::Run(usualFrame)) sound->PlayCommon();
    EXPECT_EQ(clips(), "spinwheel-rotating ");
    sound->PlayRegular();
    EXPECT_EQ(clips(), "spinwheel-rotating ") << "it ends first";
    Run(0.4);
    EXPECT_EQ(clips(), "");
    sound->PlayCommon();
    Run(0.5);
    EXPECT_EQ(clips(), "") << "the player has left the wheel";
    Services::Get<IDataService>()->Settings().General.SetSoundOn(false);
    sound->PlayRegular();
    // With the sound off a clip still plays, only muted, so the list is not empty.
    EXPECT_TRUE(clips().ends_with("- ")) << clips();
    // Services outlive a test, so this one has to go before the next begins, and while the folder
    // declared above still exists.
    Services::Clear();
}
