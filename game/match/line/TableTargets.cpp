// Where the player means to lay the tile that he holds. All of it is judged on the screen, in pixels.
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "engine/scene/SceneObject.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <cmath>
#include <glm/vector_relational.hpp>
#include <limits>

namespace {

// If a drag begins after 10 pixels, a throw needs at least 850 pixels a second.
constexpr float throwSpeed = 85;     // times the way that makes a drag, in a second
constexpr float fastThrow = 100;     // pixels a second more than any other throw
constexpr float thresholdAngle = 50; // between the throw and where it can lead, in degrees
constexpr float clearlyBetter = 10;

// The rectangle that a tile covers on the screen, a little larger than it is.
struct Footprint {
    // Reversed extremes, so that the first corner sets both.
    glm::vec2 min{std::numeric_limits<float>::max()};
    glm::vec2 max{std::numeric_limits<float>::lowest()};
};

Footprint FootprintOf(const SceneObject& tile, const Camera& camera, glm::vec3 boneSize) {
    const glm::vec3 half = boneSize / 2.0f * 1.02f;
    Footprint footprint;
    // The corners are turned with the tile and then projected. The result is the upright rectangle
    // around them, so a tile that lies at a slant covers more than its own outline.
    for (const glm::vec2 corner : {glm::vec2(1, 1), glm::vec2(1, -1), glm::vec2(-1, -1), glm::vec2(-1, 1)}) {
        const glm::vec3 offset(corner.x * half.x, 0, corner.y * half.z);
        const glm::vec2 point = camera.WorldToScreen(tile.WorldPosition() + tile.WorldRotation() * offset);
        footprint.min = glm::min(footprint.min, point);
        footprint.max = glm::max(footprint.max, point);
    }
    return footprint;
}

}

Ref<HaloScript> TableScript::NearestHalo(const SimpleBone& tile) const {
    const Footprint dragged = FootprintOf(tile.Object(), *mainSceneCamera, boneSize);
    // Distances here are squared, which is enough to compare them. With equal distances the
    // earlier halo in the list wins, and without halos the result is null.
    const float height = mainSceneCamera->WorldToScreen(tile.Object().WorldPosition()).y;
    Ref<HaloScript> nearest;
    float least = std::numeric_limits<float>::infinity();
    const auto take = [&](const Ref<HaloScript>& halo, float distance) {
        if (distance >= least) return;
        least = distance;
        nearest = halo;
    };
    for (const Ref<HaloScript>& halo : halos) {
        const Footprint place = FootprintOf(halo->Object(), *mainSceneCamera, boneSize);
        const bool isAbove = height >= mainSceneCamera->WorldToScreen(halo->Object().WorldPosition()).y;
        // The edge of the halo's place that faces the tile.
        const float edge = isAbove ? place.max.y : place.min.y;
        const float gap = isAbove ? dragged.min.y - edge : edge - dragged.max.y; // below 0: they overlap
        // The gap sideways; 0 or less means that the two share some columns of the screen.
        const float across = std::max(place.min.x - dragged.max.x, dragged.min.x - place.max.x);
        if (across <= 0) {
            // With the tile straight above or below, only the height counts, measured from its
            // middle to the facing edge.
            take(halo, (height - edge) * (height - edge));
            continue;
        }
        take(halo, across * across + gap * gap);
        // Side by side, the overlap in height must not count as distance. With 30 across and a gap
        // of -40, the sum gives 2500, but 900 is right.
        if (gap <= 0) take(halo, across * across);
    }
    return nearest;
}

bool TableScript::LiesOver(const SimpleBone& tile, const HaloScript& halo) const {
    const Footprint dragged = FootprintOf(tile.Object(), *mainSceneCamera, boneSize);
    const Footprint place = FootprintOf(halo.Object(), *mainSceneCamera, boneSize);
    // Edges that merely touch do not count as lying over.
    return glm::all(glm::lessThan(dragged.min, place.max)) && glm::all(glm::lessThan(place.min, dragged.max));
}

Ref<HaloScript> TableScript::ThrowTargetHalo(const SimpleBone& tile, glm::vec2 drag, float seconds,
                                             glm::vec2 start) const {
    const float slowest = Pointer::DragThreshold() * throwSpeed;
    // A drag that took no time counts as no throw and falls back to the nearest halo.
    const float speed = seconds > 0 ? glm::length(drag) / seconds : 0;
    if (speed < slowest) return NearestHalo(tile);

    Ref<HaloScript> best;
    float bestAngle = std::numeric_limits<float>::max();
    float bestDistance = 0;
    for (const Ref<HaloScript>& halo : halos) {
        const glm::vec3 way =
            mainSceneCamera->WorldToScreen(halo->Object().WorldPosition()) - glm::vec3(start, 0);
        const float distance = glm::length(way);
        const float cosine = glm::dot(glm::vec3(drag, 0), way) / (glm::length(drag) * distance);
        // Rounding can push the cosine just past 1, for which acos gives no number.
        const float angle = glm::degrees(std::acos(std::clamp(cosine, -1.0f, 1.0f)));
        if (angle > thresholdAngle || angle >= bestAngle) continue;
        // Of two in nearly the same direction a fast throw means the farther one.
        const bool meansFarther = speed > slowest + fastThrow && distance > bestDistance;
        // A candidate needs the smaller angle in any case. After one at 30 degrees, one at 18 is
        // taken at once, while one at 25 needs a fast throw and a greater distance. The first
        // within the limit is taken regardless, since the best angle starts out huge.
        if (bestAngle - angle < clearlyBetter && !meansFarther) continue;
        best = halo;
        bestAngle = angle;
        bestDistance = distance;
    }
    return best ? best : NearestHalo(tile);
}

bool TableScript::IsValidForSingleBoneTap(const Bone& bone) const {
    const std::vector<TableBoneDescription>& train = Line().Train();
    if (halos.size() == 1) return true;
    // Both sides of a lone double are alike, so either will do.
    if (halos.size() == 2 && train.size() == 1 && train[0].bone.IsDouble()) return true;
    const TableTrain::Values open = Line().GetAcceptableValues();
    // A 3-5 with both 3 and 5 open could go to either, so the player has to choose.
    if (open.Has(bone.Top()) && open.Has(bone.Bottom()) && !bone.IsDouble()) return false;

    int candidates = 0;
    bool hasDouble = false;
    for (const TableBoneDescription& end : Line().GetFreeBonesDescriptions(false)) {
        if (!Line().IsSideOpen(bone.Top(), end) && !Line().IsSideOpen(bone.Bottom(), end)) continue;
        ++candidates;
        hasDouble = hasDouble || (end.bone.IsDouble() && end.bone.Top() != 0);
    }
    // Several fitting ends leave no doubt unless one of them is a double other than the blank one.
    // No fitting end at all also gives true, so the caller must know that the tile can be laid.
    return candidates == 1 || !hasDouble;
}

void TableScript::RemoveHalos() {
    for (const Ref<HaloScript>& halo : halos) {
        if (halo) halo->HideAndDestroy();
    }
    halos.clear();
}

void TableScript::DestroyOtherHalos(const HaloScript& chosen) {
    std::erase_if(halos, [&](const Ref<HaloScript>& halo) {
        // Empty entries go too, so afterwards the list holds the chosen halo or nothing.
        if (halo == &chosen) return false;
        if (halo) halo->HideAndDestroy();
        return true;
    });
}
