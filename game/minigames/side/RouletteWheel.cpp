/*
 * Draws a segment by weight first, then turns the wheel to an angle inside it and reports its
 * index. Spin moves just the number currentWheelRotation; LateFrame turns that into what is seen
 * and tips the pointer when a peg goes by. InitializeRoulette has to come before StartGame, since
 * the draw reads segmentWeights. While isSpinning is set, no second spin starts, and outside a
 * spin no peg tips the pointer.
 */
#include "game/minigames/side/RouletteWheel.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Button.h"
#include "game/basics/LogProvider.h"
#include "game/minigames/wheel/Angles.h"

#include <algorithm>
#include <cmath>

namespace {

const EngineLog& logger = LogProvider::GetLogger("RouletteWheel");

constexpr float FullSectionAngle = 60;
constexpr float SegmentAngle = 50; // the peg has the rest
constexpr float HandleAngle = FullSectionAngle - SegmentAngle;
// The middle of the first peg, 50 + 10 / 2 = 55 degrees. The others follow 60 degrees apart.
constexpr float firstHandle = SegmentAngle + HandleAngle / 2;

// Where the wheel may come to rest in a segment.
constexpr float firstRest = 20, lastRest = 50;
constexpr float clearOfHandle = 5;
constexpr float correctionSeconds = 0.3f;

constexpr float halfTurnOfRaysSeconds = 10;

}

void RouletteWheel::Fields(FieldList& f) {
    f("wheelTransform", wheelTransform);
    f("arrowTransform", arrowTransform);
    f("spinButton", spinButton);
    f("spinDuration", spinDuration);
    f("minSpinSpeed", minSpinSpeed);
    f("maxSpinSpeed", maxSpinSpeed);
    f("spinEase", spinEase);
    f("arrowDeflectionAngle", arrowDeflectionAngle);
    f("arrowDeflectionDuration", arrowDeflectionDuration);
    f("arrowReturnDuration", arrowReturnDuration);
    f("minSpeedForDeflection", minSpeedForDeflection);
    f("arrowDeflectionEase", arrowDeflectionEase);
    f("arrowReturnEase", arrowReturnEase);
    f("enableBounceEffect", enableBounceEffect);
    f("bounceStrength", bounceStrength);
    f("bounceDuration", bounceDuration);
    f("imgRays", imgRays);
    f("rouletteItems", rouletteItems);
    f("currentWheelRotation", currentWheelRotation);
}

void RouletteWheel::InitializeRoulette(const std::vector<RouletteItem::Prize>& items) {
    for (std::size_t i = 0; i < segmentWeights.size(); ++i) {
        // Needs at least six prizes, as at() throws on a shorter list. The weights are taken even
        // for segments that have no item to show them.
        segmentWeights[i] = items.at(i).weight;
        if (i < rouletteItems.size()) rouletteItems[i]->Setup(items[i]);
    }
    Tween::Spin(*imgRays, {0, 0, -360}, 2 * halfTurnOfRaysSeconds).With(Ease::Linear).Repeat(Tween::endless);
}

// --- A spin

void RouletteWheel::StartGame(const AsyncResult<int>& result) {
    // A call during a spin, or with a settled result, is dropped and its result left as it is.
    if (!isSpinning && result.IsPending()) Start(Spin(result));
}

Routine RouletteWheel::Spin(AsyncResult<int> result) {
    // The last spin's correction is not awaited and may still run. It would pull at
    // currentWheelRotation together with the new tween.
    Tween::StopAll(*this);
    SetSpinning(true);
    const float speed = Random::Range(minSpinSpeed, maxSpinSpeed);
    const int segment = GetWeightedRandomSegment();
    // Segment 2 rests between 120 + 20 = 140 and 120 + 50 = 170 degrees, where its peg begins.
    const float target = FullSectionAngle * static_cast<float>(segment) + Random::Range(firstRest, lastRest);
    const float end = currentWheelRotation + CalculateTotalRotation(target, speed);
    co_await Tween::Field(*this, &RouletteWheel::currentWheelRotation, end, spinDuration).With(spinEase);
    if (enableBounceEffect) co_await AddBounceEffect();
    // Comes after the bounce, so the button stays off until that is over as well.
    SetSpinning(false);
    CorrectFinalPosition();
    logger.Debug("prize - {}", segment);
    result.Complete(segment);
}

void RouletteWheel::SetSpinning(bool isNow) {
    isSpinning = isNow;
    if (spinButton) spinButton->SetInteractable(!isNow);
}

// The weights are shares of 1. What they leave of it goes to the last segment.
int RouletteWheel::GetWeightedRandomSegment() const {
    const float place = Random::Fraction();
    float end = 0;
    for (int segment = 0; segment < SegmentsCount - 1; ++segment) {
        // With weights 0.2 and 0.3, a place of 0.4 lies beyond 0.2 but within 0.5, so segment 1 is
        // drawn. If the weights exceed 1 together, the later segments lose their share.
        end += segmentWeights[static_cast<std::size_t>(segment)];
        if (end >= place) return segment;
    }
    return SegmentsCount - 1;
}

float RouletteWheel::CalculateTotalRotation(float target, float speed) const {
    // A speed of 360 with a maximum of 720 gives 3 + 1 = 4 full turns, and 720 gives 5.
    const float turns = std::round(3 + 2 * speed / maxSpinSpeed);
    // FullAngle keeps the way to the target forward. From 350 to 140 it is 150 degrees, not -210,
    // and 350 + 150 = 500 shows the same as 140.
    return FullAngle(target - currentWheelRotation) + 360 * turns;
}

Tween RouletteWheel::AddBounceEffect() const {
    const glm::vec3 scale = wheelTransform->Scale();
    // Swells in the first 30 percent of the time and falls back in the rest: 0.15 and 0.35 of 0.5
    // seconds.
    return Sequence()
        .Append(Tween::Scale(*wheelTransform, scale * (1 + bounceStrength), bounceDuration * 0.3f))
        .Append(Tween::Scale(*wheelTransform, scale, bounceDuration * 0.7f).With(Ease::OutBounce));
}

// It never rests on a peg: that gives way to the nearer side.
void RouletteWheel::CorrectFinalPosition() {
    const float place = std::fmod(FullAngle(currentWheelRotation), FullSectionAngle);
    if (place < SegmentAngle) return;
    // At 172 the place is 52, nearer the peg's start, so the wheel goes back to 165. At 178 it
    // would go on to 185, in the next segment and no longer the drawn one. The largest rest, 50,
    // goes back, so raising lastRest needs care.
    const bool isBackNearer = place - SegmentAngle <= FullSectionAngle - place;
    const float goal = isBackNearer ? SegmentAngle - clearOfHandle : FullSectionAngle + clearOfHandle;
    Tween::Field(*this, &RouletteWheel::currentWheelRotation, currentWheelRotation + goal - place,
                 correctionSeconds)
        .With(Ease::OutCubic);
}

// --- What is seen of it

void RouletteWheel::LateFrame() {
    wheelTransform->SetAngles({0, 0, -currentWheelRotation});
    // Has to be asked before lastWheelRotation is overwritten. That is updated outside a spin too,
    // so a new spin does not start with an old difference.
    const bool isPegPassing = isSpinning && CheckHandlePassage();
    lastWheelRotation = currentWheelRotation;
    const float angle = ArrowAngle();
    arrowTransform->SetAngles({0, 0, angle});
    if (!isPegPassing) return;
    // The next deflection starts from the angle just shown, so a peg that comes during the swing
    // back causes no jump.
    deflectedFrom = angle;
    sinceDeflection = 0;
}

// Whether one or more have come by in this frame, fast enough to bend the pointer.
bool RouletteWheel::CheckHandlePassage() const {
    const auto handlesUntil = [](float angle) {
        // Numbers the gaps between peg middles: 54 degrees gives -1 and 56 gives 0, so a peg lies
        // between them. Several pegs in one frame count as one passage.
        return std::floor((angle - firstHandle) / FullSectionAngle);
    };
    const float way = std::abs(currentWheelRotation - lastWheelRotation);
    // The limit is a speed, scaled to the frame: 30 degrees a second over 0.02 seconds is 0.6
    // degrees.
    return way >= minSpeedForDeflection * Clock::Delta() &&
           handlesUntil(currentWheelRotation) != handlesUntil(lastWheelRotation);
}

// The last peg has tipped it, and it swings back.
float RouletteWheel::ArrowAngle() {
    // Starts at infinity, so before the first peg the return counts as finished and the pointer
    // stands upright.
    sinceDeflection += Clock::Delta();
    const float sinceReturn = sinceDeflection - arrowDeflectionDuration;
    if (sinceReturn < 0) {
        const float tipped = Eased(arrowDeflectionEase, sinceDeflection / arrowDeflectionDuration);
        return std::lerp(deflectedFrom, arrowDeflectionAngle, tipped);
    }
    return arrowDeflectionAngle *
           (1 - Eased(arrowReturnEase, std::min(sinceReturn / arrowReturnDuration, 1.0f)));
}
