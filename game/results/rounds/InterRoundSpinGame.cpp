/*
 * Swings an angle to and fro, turns the angle at which it is stopped into points and hands them to
 * a promise. StartGame runs the swings one after another until FinishGame stops the present one or
 * the promise is settled elsewhere. LateFrame draws the pointer and its trail from the same angle,
 * whatever moves it.
 */
#include "game/results/rounds/InterRoundSpinGame.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW2591.h"
#include "game/services/Services.h"

#include <array>
#include <cmath>

namespace {

// The sectors lie even on both sides of the middle. Where two meet, the outer one counts.
constexpr float middleSector = 3.9f, outerSector = 18.9f;
constexpr std::array pointsOfSectors = {0, 5, 10, 5, 0};

// The swing reaches 20 degrees and the outer sectors begin at 18.9, so only the last 1.1 degrees
// on either side bring nothing.
constexpr float widestSwing = 20, swingSeconds = 1;
constexpr float trailSeconds = 0.012f; // from one part of it to the next

// How the chosen number is shown off.
constexpr float slideSeconds = 1, readSeconds = 2, endSeconds = 0.5f;
constexpr float panelEnd = -500, starEnd = 500, labelHeight = 40, labelScale = 2, labelSquash = -0.8f;

// Positive angles lie to the left, so they count down from the middle index 2. An angle of 10
// gives sector 1 and 5 points, -19 gives sector 4 and 0 points.
std::size_t SectorAt(float angle) {
    const float distance = std::abs(angle);
    const int outwards = distance >= outerSector ? 2 : distance >= middleSector ? 1 : 0;
    return static_cast<std::size_t>(angle > 0 ? 2 - outwards : 2 + outwards);
}

}

void InterRoundSpinGame::Fields(FieldList& f) {
    f("angle", angle);
    f("rotationHandler", rotationHandler);
    f("trail", trail);
    f("txt", txt);
    f("shining0", shining0);
    f("shiningColor", shiningColor);
    f("panel", panel);
}

Routine InterRoundSpinGame::StartGame(AsyncResult<int> promise) {
    for (float side = widestSwing; !isGameComplete && promise.IsPending(); side = -side) {
        swing = Tween::Field(*this, &InterRoundSpinGame::angle, side, swingSeconds).With(Ease::InOutSine);
        co_await swing;
    }
    int points = 0;
    if (promise.IsPending()) {
        const std::size_t sector = SectorAt(angle);
        points = pointsOfSectors[sector];
        ShowOff(*txt.at(sector));
    }
    // Recorded before the promise completes, so that whoever waits for it finds the points in the
    // match already.
    PW2591_ShowRoundSummaryCondition(Services::Get<IDataService>()->Match()).SetRewardValue(points);
    promise.Complete(points);
}

void InterRoundSpinGame::FinishGame() {
    swing.Stop();
    // Without the flag StartGame would begin the next swing.
    isGameComplete = true;
}

void InterRoundSpinGame::ShowOff(Text& text) {
    SceneObject& label = text.Object();
    // Taken out of the panel's reach, or the label would slide away with it.
    label.SetParent(panel->Parent());
    text.color = shiningColor;
    if (text.text != "0") text.text.insert(0, "+");
    shining0->SetActive(true);
    Sequence()
        .Append(Tween::MoveY(*panel, panelEnd, slideSeconds))
        .Join(Tween::Scale(label, labelScale, slideSeconds))
        .Join(Tween::Turn(label, {0, 0, 0}, slideSeconds))
        .Join(Tween::Move(label, {0, labelHeight, 0}, slideSeconds))
        .Interval(readSeconds)
        .Append(Tween::MoveY(*shining0, starEnd, endSeconds))
        .Join(Tween::PunchScale(label, {0, labelSquash, 0}, endSeconds))
        .Join(Tween::Scale(*shining0, 1, endSeconds));
}

void InterRoundSpinGame::LateFrame() {
    // In degrees per second, and 0 when no time has passed, which avoids a division by zero. At 40
    // degrees per second the third part of the trail lies 0.036 seconds or 1.44 degrees behind;
    // when the pointer rests, all parts close up to it.
    const float speed = Clock::Delta() > 0 ? (angle - lastAngle) / Clock::Delta() : 0;
    lastAngle = angle;
    rotationHandler->SetAngles({0, 0, angle});
    float behind = 0;
    for (const Ref<SceneObject>& part : trail) {
        behind += trailSeconds;
        part->SetAngles({0, 0, angle - speed * behind});
    }
}
