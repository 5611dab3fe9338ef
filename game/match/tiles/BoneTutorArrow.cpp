#include "game/match/tiles/BoneTutorArrow.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/scenery/BoneForPromo.h"

#include <cmath>

namespace {

constexpr float waySeconds = 1.2f, restSeconds = 0.6f;
constexpr glm::vec3 above{0, 0.4f, 0};                                 // the tile, and what lies on the table
constexpr float firstDot = 0.24f, lastDot = 0.8f, coveredDots = 0.14f; // parts of the way

}

void BoneTutorArrow::Fields(FieldList& f) {
    f("arrow", arrow);
    f("copy", copy);
    f("hand", hand);
    f("dots", dots);
}

void BoneTutorArrow::Enabled() {
    bone = Object().GetUp<SimpleBone>();
    if (!bone) return;
    bone->OnStateSet.AddForNow(this, &BoneTutorArrow::HandlerStateSet);
    Pointer::OnPressed.AddForNow(this, &BoneTutorArrow::HandlerPress);
    Start(ShowWay());
}

void BoneTutorArrow::HandlerStateSet() {
    if (!bone->IsInHand()) Object().Destroy();
}

void BoneTutorArrow::HandlerPress(const PointerEvent& event) {
    if (event.target && event.target->GetUp<SimpleBone>()) Object().Destroy();
}

Routine BoneTutorArrow::ShowWay() {
    copy->Get<BoneForPromo>()->Show({bone->bone.Top(), bone->bone.Bottom()});
    bone->ShowWhereItFits();
    target = &Level::I->TableScript->NearestHalo(*bone)->Object();
    arrow->SetActive(true);
    for (;;) {
        co_await Tween::Number(*this, &BoneTutorArrow::Place, 0, 1, waySeconds).With(Ease::InOutQuad);
        co_await Seconds(restSeconds);
    }
}

void BoneTutorArrow::Place(float way) {
    if (!target) return Object().Destroy();
    const glm::vec3 from = bone->Object().WorldPosition() + above, to = target->WorldPosition() + above;
    copy->SetWorldPosition(glm::mix(from, to, way));
    copy->SetWorldRotation(glm::slerp(bone->Object().WorldRotation(), target->WorldRotation(), way));
    hand->SetWorldPosition(copy->WorldPosition() + above);
    hand->SetWorldRotation(RotationFromAngles({90, 0, 0}));
    for (std::size_t i = 0; i < dots.size(); ++i) {
        const float part =
            glm::mix(firstDot, lastDot, static_cast<float>(i) / static_cast<float>(dots.size() - 1));
        dots[i]->SetActive(std::abs(part - way) > coveredDots);
        dots[i]->SetWorldPosition(glm::mix(from, to, part));
        dots[i]->SetWorldRotation(RotationFromAngles({90, 0, 0}));
    }
}
