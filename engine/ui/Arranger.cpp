/*
 * Keeps a list of the enabled arrangers and runs them in the Layout place of Frames when something
 * they depend on has changed. Changes are noticed by the version numbers of order and sizes, by
 * the screen's event and by asking each arranger. As one arranger's work can outdate another's,
 * rounds repeat until the sizes rest or the limit is reached.
 */
#include "engine/ui/Arranger.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Steps.h"

#include <algorithm>
#include <vector>

namespace {

// Arrangers may change each other's sizes; a circle of them must not hang the frame.
constexpr int mostRounds = 8;

std::vector<Arranger*> arrangers; // parents first
bool isOutdated = false;
std::uint32_t order = 0;
std::uint32_t sizes = 0;

void ScreenResized() {
    isOutdated = true;
}

}

void Arranger::Enabled() {
    if (arrangers.empty()) {
        Frames::Add(Frames::Place::Layout, &ArrangeOutdated);
        // This branch runs again after the list has been empty; removing first keeps the listener
        // from being added twice.
        Screen::OnResized.Remove(&ScreenResized);
        Screen::OnResized.Add(&ScreenResized);
    }
    arrangers.push_back(this);
    isOutdated = true;
}

void Arranger::Disabled() {
    std::erase(arrangers, this);
}

void Arranger::SortParentsFirst() {
    for (Arranger* arranger : arrangers) {
        arranger->depth = 0;
        // The object itself counts too, so one without a parent has depth 1.
        for (const SceneObject* at = &arranger->Object(); at; at = at->Parent()) ++arranger->depth;
    }
    const auto depthOf = [](const Arranger* arranger) { return arranger->depth; };
    if (std::ranges::is_sorted(arrangers, {}, depthOf)) return; // sorting asks for memory
    std::ranges::stable_sort(arrangers, {}, depthOf);
}

void Arranger::ArrangeOutdated() {
    isOutdated |= order != SceneObject::OrderVersion() || sizes != SceneObject::SizeVersion();
    for (Arranger* arranger : arrangers) {
        // Each one is asked even if the answer is already known, because asking also notes the
        // current fields, as in AspectFit.
        Errors::Guard(*arranger, [=] { isOutdated |= arranger->IsOutdated(); });
    }
    for (int round = 0; isOutdated && round < mostRounds; ++round) {
        // Noted before the work, so that sizes changed by the arrangers or the layout steps call
        // for another round.
        sizes = SceneObject::SizeVersion();
        ArrangeAll();
        Steps::RunLayout();
        isOutdated = sizes != SceneObject::SizeVersion();
    }
    // If the rounds ran out, sizes still differs from the current version, and the next call goes
    // on from there.
    isOutdated = false;
}

void Arranger::ArrangeAll() {
    if (order != SceneObject::OrderVersion()) SortParentsFirst();
    order = SceneObject::OrderVersion();
    // Counts by index, as an Arrange that enables another arranger makes the vector grow, which
    // would break iterators.
    for (std::size_t i = 0; i < arrangers.size(); ++i) {
        Errors::Guard(*arrangers[i], [&] { arrangers[i]->Arrange(); });
    }
}

void Arranger::Resize(SceneObject& object, glm::vec2 size) {
    const glm::vec2 growth = size - object.Size();
    if (growth == glm::vec2(0)) return;
    Place place = object.Place();
    place.size += growth;
    for (const int direction : {0, 1}) {
        const float side = place.anchorMin[direction];
        const bool isBySide =
            side == place.anchorMax[direction] && side != 0.5f && place.pivot[direction] == 0.5f;
        // Growing from 100 to 140 moves the middle by 20 away from side 0, or by -20 at side 1, so
        // the near edge stays.
        if (isBySide) place.offset[direction] += growth[direction] * (0.5f - side);
    }
    object.SetPlace(place);
}

void Arranger::ArrangeNow(const SceneObject& object) {
    // A single pass without Errors::Guard. It leaves isOutdated and the versions alone, so the
    // frame's own pass still takes place.
    SortParentsFirst();
    for (std::size_t i = 0; i < arrangers.size(); ++i) {
        const SceneObject& other = arrangers[i]->Object();
        if (other.IsUnder(object) || object.IsUnder(other)) arrangers[i]->Arrange();
    }
}
