#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Ease.h"
#include "game/minigames/side/RouletteItem.h"

#include <array>
#include <limits>
#include <vector>

class Button;
class Tween;

// The small wheel. It seems to run freely, and yet rests on a segment that was drawn before.
//
// Its angle is in degrees and grows clockwise. The pointer shows segment 0 from 0 to 60, segment 1 from 60 to
// 120, and so on. The last ten of them belong to a peg, which bends the pointer.
class RouletteWheel : public Component {
public:
    static constexpr int SegmentsCount = 6;

    // What can be won, one for each segment.
    void InitializeRoulette(const std::vector<RouletteItem::Prize>& items);
    // Spins once. The result is the segment that is drawn. While it spins, nothing else happens.
    void StartGame(const AsyncResult<int>& result);

    const RouletteItem& Segment(int index) const {
        return *rouletteItems.at(static_cast<std::size_t>(index));
    }

    void Fields(FieldList& f) override;

protected:
    void LateFrame() override;

private:
    Routine Spin(AsyncResult<int> result);
    void SetSpinning(bool isNow);
    int GetWeightedRandomSegment() const;
    float CalculateTotalRotation(float target, float speed) const;
    Tween AddBounceEffect() const;
    void CorrectFinalPosition();
    bool CheckHandlePassage() const;
    float ArrowAngle();

    Ref<SceneObject> wheelTransform;
    Ref<SceneObject> arrowTransform;
    Ref<Button> spinButton; // rests while the wheel spins, if there is one

    float spinDuration = 6;
    float minSpinSpeed = 360; // the faster, the more turns
    float maxSpinSpeed = 720;
    Ease spinEase = Ease::OutCubic;

    float arrowDeflectionAngle = 15;
    float arrowDeflectionDuration = 0.1f;
    float arrowReturnDuration = 0.3f;
    float minSpeedForDeflection = 30; // degrees a second
    Ease arrowDeflectionEase = Ease::OutBack;
    Ease arrowReturnEase = Ease::OutElastic;

    bool enableBounceEffect = true; // when it has come to rest
    float bounceStrength = 0.3f;
    float bounceDuration = 0.5f;

    Ref<SceneObject> imgRays; // turn slowly behind it
    std::vector<Ref<RouletteItem>> rouletteItems;

    std::array<float, SegmentsCount> segmentWeights{};
    bool isSpinning = false;
    float currentWheelRotation = 0;
    float lastWheelRotation = 0;
    float sinceDeflection = std::numeric_limits<float>::infinity(); // seconds
    float deflectedFrom = 0;
};
