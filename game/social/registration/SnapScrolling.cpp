/*
 * Sizes the portraits by their distance from the middle in each frame and chooses the nearest one
 * when the strip is slow enough. Init hands over the portraits, and both kinds of ScrollTo only
 * move the strip: the choice itself is made in Frame, which raises OnSelectIcon through Select.
 * While goal is set, Frame chooses nothing, so portraits that pass the middle on the way are not
 * reported.
 */
#include "game/social/registration/SnapScrolling.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollArea.h"
#include "game/social/registration/AvatarRegistrationIcon.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float fastestChoice = 200; // units a second; nobody has chosen what runs by faster
constexpr float atRest = 1;          // units from the middle

constexpr float smallest = 0.8f;
constexpr float growth = 0.3f; // the larger ones are that much larger than their nearness

}

void SnapScrolling::Fields(FieldList& f) {
    f("panOffset", panOffset);
    f("scaleOffset", scaleOffset);
    f("scrollRect", scrollRect);
    f.Action("ScrollLeft", &SnapScrolling::ScrollLeft);
    f.Action("ScrollRight", &SnapScrolling::ScrollRight);
}

void SnapScrolling::Init(const std::vector<Ref<AvatarRegistrationIcon>>& iconList) {
    icons = iconList;
    // No index equals -1, so the next choice is raised even if it has the same index as the last
    // one in the old list.
    selectedPanID = -1;
}

void SnapScrolling::ScrollTo(int panelId) {
    if (icons.empty()) return;
    const AvatarRegistrationIcon& icon =
        *icons[std::clamp<int>(panelId, 0, static_cast<int>(icons.size()) - 1)];
    // Distance reads the places of the icons, which may have been made just now, so the layout has
    // to be done first.
    Layout::ArrangeNow(*scrollRect->content);
    // Distance is positive to the right of the middle: a portrait 150 units to the right moves the
    // content 150 to the left.
    scrollRect->content->SetOffset(scrollRect->content->Offset() - glm::vec2(Distance(icon), 0));
    // Without speed or goal, nothing carries the strip on, and the next Frame can choose this
    // portrait.
    scrollRect->SetSpeed({});
    goal = nullptr;
}

void SnapScrolling::ScrollTo(const AvatarRegistrationIcon& panel) {
    // Compares addresses, so only a portrait of this strip counts; another one is ignored.
    const auto found = std::ranges::find(icons, &panel, &Ref<AvatarRegistrationIcon>::Get);
    if (found == icons.end()) return;
    goal = *found;
    scrollRect->ScrollTo(&goal->Object());
}

// From where it goes already: each tap on an arrow counts.
void SnapScrolling::ScrollBy(int steps) {
    const auto going = std::ranges::find(icons, goal);
    // With 2 selected, two quick taps to the right go to 3 and then 4, since the second starts
    // from the goal. The ends are clamped, which needs at least one icon.
    const int from = going == icons.end() ? selectedPanID : static_cast<int>(going - icons.begin());
    if (icons.empty()) return;
    ScrollTo(*icons[std::clamp<int>(from + steps, 0, static_cast<int>(icons.size()) - 1)]);
}

void SnapScrolling::Frame() {
    if (icons.empty()) return;
    int nearest = 0;
    float least = INFINITY;
    for (std::size_t i = 0; i < icons.size(); ++i) {
        const float distance = std::abs(Distance(*icons[i]));
        icons[i]->SetSize(ScaleAt(distance));
        // Of two at the same distance the earlier one stays the nearest.
        if (distance >= least) continue;
        least = distance;
        nearest = static_cast<int>(i);
    }
    // A finger takes over from the goal; otherwise it holds until its portrait is less than one
    // unit from the middle.
    if (scrollRect->IsDragged() || (goal && std::abs(Distance(*goal)) < atRest)) goal = nullptr;
    const float speed = std::abs(scrollRect->Speed().x);
    if (scrollRect->IsDragged() || goal || speed > fastestChoice) return;
    Select(nearest);
    // The choice is made before the strip has settled. This sets a goal for the remaining way, and
    // on arrival Select finds the same index and raises nothing.
    if (least >= atRest) ScrollTo(*icons[nearest]);
}

void SnapScrolling::Select(int id) {
    if (id == selectedPanID) return;
    // Set before the event, so a handler that asks SelectID gets the new index.
    selectedPanID = id;
    for (const Ref<AvatarRegistrationIcon>& icon : icons) icon->AvatarCircleSetActive(icon == icons[id]);
    OnSelectIcon.Raise(icons[id]->ID);
}

float SnapScrolling::Distance(const AvatarRegistrationIcon& icon) const {
    const SceneObject& strip = scrollRect->Object();
    const glm::vec3 middle = icon.Object().ToWorld({icon.Object().Rectangle().Center(), 0});
    return strip.FromWorld(middle).x - strip.Rectangle().Center().x;
}

float SnapScrolling::ScaleAt(float distance) const {
    // With a panOffset of 100 and a scaleOffset of 1, a distance of 50 gives 1 + 0.3 = 1.3, the
    // largest size. 200 gives 0.5 + 0.3 = 0.8, and 400 would give 0.55 but is raised to 0.8. The
    // test for zero avoids a division by it.
    const float nearness = distance > 0 ? std::min(scaleOffset * panOffset / distance, 1.0f) : 1;
    return std::max(nearness + growth, smallest);
}
