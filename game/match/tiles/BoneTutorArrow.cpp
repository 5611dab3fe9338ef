/*
 * Runs a looping demonstration of one move: a copy of the tile travels to the nearest place where
 * it fits, with a hand above it and dots along the way. Enabled finds the tile this object hangs
 * under and starts ShowWay, which sets the goal and then has a tween call Place with the part of
 * the way done. It destroys itself when the tile leaves the hand, when a tile is pressed or when
 * the goal is gone.
 */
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
constexpr glm::vec3 above{0, 0.4f, 0};            // the tile, and what lies on the table
constexpr float firstDot = 0.24f, lastDot = 0.8f; // parts of the way
constexpr float tileReach = 1.25f;                // a dot that is nearer to a tile's middle would lie on it

bool IsClearOf(glm::vec3 tile, glm::vec3 dot) {
    return glm::distance(glm::vec2(tile.x, tile.z), glm::vec2(dot.x, dot.z)) > tileReach;
}

}

void BoneTutorArrow::Fields(FieldList& f) {
    f("arrow", arrow);
    f("copy", copy);
    f("hand", hand);
    f("dots", dots);
}

void BoneTutorArrow::Enabled() {
    // Without a tile above it the arrow subscribes to nothing and stays still.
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
    // This comes before NearestHalo, as it lays out the halos among which the nearest is looked
    // for.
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
    // It sinks to the table only at the end, so that it passes over the other tiles in hand.
    glm::vec3 place = glm::mix(from, to, way);
    // Half way along, only 0.5^4 = 1/16 of the drop is done.
    place.y = glm::mix(from.y, to.y, std::pow(way, 4.0f));
    copy->SetWorldPosition(place);
    copy->SetWorldRotation(glm::slerp(bone->Object().WorldRotation(), target->WorldRotation(), way));
    hand->SetWorldPosition(place + above);
    hand->SetWorldRotation(RotationFromAngles({90, 0, 0}));
    for (std::size_t i = 0; i < dots.size(); ++i) {
        // With five dots the parts are 0.24, 0.38, 0.52, 0.66 and 0.8.
        const float part =
            glm::mix(firstDot, lastDot, static_cast<float>(i) / static_cast<float>(dots.size() - 1));
        const glm::vec3 dot = glm::mix(from, to, part);
        // The first test borrows the dot's own x, so only depth counts and dots stay hidden over
        // the whole row of the hand, not just over this tile. The others keep clear of the moving
        // copy and of the goal.
        dots[i]->SetActive(IsClearOf({dot.x, 0, from.z}, dot) && IsClearOf(place, dot) && IsClearOf(to, dot));
        dots[i]->SetWorldPosition(dot);
        dots[i]->SetWorldRotation(RotationFromAngles({90, 0, 0}));
    }
}
