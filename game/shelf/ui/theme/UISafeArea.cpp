/*
 * Makes room for notches by setting anchors, shrinking a layout element, widening a layout's
 * padding or moving an element. The event component compares the screen with its last state at
 * each resize, and raises OnScreenChanged if they differ. UISafeArea::Created finds the canvas,
 * subscribes ApplySafeArea and runs it once. As it may run many times, the variants that add to a
 * value remember their share in offset or rectOffset and take it back first.
 */
#include "game/shelf/ui/theme/UISafeArea.h"

#include "engine/draw/Screen.h"

#include <array>
#include <cmath>
#include <utility>

namespace {

// 1 for the sides that count, by their SafeAreaType.
constexpr std::array<Sides, 7> counted = {{
    {1, 1, 1, 1}, // AllSides
    {1, 0, 1, 0}, // Horizontal
    {0, 1, 0, 1}, // Vertical
    {1, 0, 0, 0}, // LeftOnly
    {0, 0, 1, 0}, // RightOnly
    {0, 1, 0, 0}, // TopOnly
    {0, 0, 0, 1}, // BottomOnly
}};

bool IsLying() {
    return Screen::Size().x > Screen::Size().y;
}

// How far they reach into the screen, in pixels.
Sides Notches() {
    // Heights count from the bottom, so the safe area's lower end gives the left and bottom sides,
    // and what lies beyond its upper end gives the right and top.
    const Rect safe = Screen::SafeArea();
    const glm::vec2 beyond = glm::vec2(Screen::Size()) - safe.Max();
    return {safe.min.x, beyond.y, beyond.x, safe.min.y};
}

// How far along one direction an element between these anchors has to move to lie between the notches. One
// across the middle of the screen stays.
float WayOut(float anchorMin, float anchorMax, float safeMin, float safeMax) {
    // All four are parts of the screen from 0 to 1. An element from 0 to 0.1 with safeMin 0.05
    // moves by 0.05; one from 0.9 to 1 with safeMax 0.95 moves by -0.05.
    if (anchorMin > safeMin && anchorMax < safeMax) return 0;
    if (anchorMax < 0.5f && safeMin > 0) return safeMin - anchorMin;
    if (anchorMin >= 0.5f && safeMax < 1) return safeMax - anchorMax;
    return 0;
}

}

// --- When

void UISafeAreaScreenEvent::Created() {
    lastIsLying = IsLying();
    lastNotches = Notches();
    Screen::OnResized.Add(this, &UISafeAreaScreenEvent::ScreenResized);
}

void UISafeAreaScreenEvent::ScreenResized() {
    // exchange stores the new state and hands back the old one, so the next resize is compared
    // with this one whether or not the event is raised.
    const bool wasLying = std::exchange(lastIsLying, IsLying());
    const Sides notches = std::exchange(lastNotches, Notches());
    if (wasLying != lastIsLying || notches != lastNotches) OnScreenChanged.Raise();
}

void UISafeArea::Created() {
    canvas = Canvas::Of(Object());
    if (!canvas) return Destroy();
    const Ref<UISafeAreaScreenEvent> screenEvent = Object().Get<UISafeAreaScreenEvent>();
    if (screenEvent) screenEvent->OnScreenChanged.Add(this, &UISafeArea::ApplySafeArea);
    ApplySafeArea();
    // With no event to wait for, its work is done after the first run.
    if (!screenEvent) Destroy();
}

Sides UISafeArea::Insets(SafeAreaType sides) const {
    const Sides notches = Notches(), &count = counted[static_cast<std::size_t>(sides)];
    const float unit = canvas->PixelsPerUnit();
    // A notch of 90 pixels at 3 pixels a unit gives 30 units; a side that does not count is
    // multiplied by 0.
    return {notches.left * count.left / unit, notches.top * count.top / unit,
            notches.right * count.right / unit, notches.bottom * count.bottom / unit};
}

// --- How

void UISafeAreaCorrector::ApplySafeArea() {
    const Sides insets = Insets(safeAreaType);
    const glm::vec2 screen = canvas->Object().Size();
    Place place = Object().Place();
    // Anchors are parts of the canvas: insets of 40 on both sides of a width of 800 give 0.05 and
    // 0.95. They are set outright, not added to, so running again does not pile up.
    place.anchorMin = glm::vec2(insets.left, insets.bottom) / screen;
    place.anchorMax = 1.0f - glm::vec2(insets.right, insets.top) / screen;
    Object().SetPlace(place);
}

void UISafeAreaLayoutElement::Created() {
    if (!layoutElement) layoutElement = Object().Get<LayoutPart>();
    // The element has to be found before the base's Created, which calls ApplySafeArea at once,
    // and that uses it.
    if (layoutElement) return UISafeArea::Created();
    Destroy();
}

void UISafeAreaLayoutElement::ApplySafeArea() {
    // Gives back what the last run took before taking anew. With a preferred height of 100,
    // deltaHeight 1 and insets of 20 and later 30, the height goes from 100 to 80, back to 100 and
    // then to 70.
    layoutElement->preferred += offset;
    offset = Insets(safeAreaType).Sum() * glm::vec2(deltaWidth, deltaHeight);
    layoutElement->preferred -= offset;
}

void UISafeAreaLayoutElement::Fields(FieldList& f) {
    f("safeAreaType", safeAreaType);
    f("layoutElement", layoutElement);
    f("deltaWidth", deltaWidth);
    f("deltaHeight", deltaHeight);
}

void UISafeAreaLayoutGroup::Created() {
    if (!layoutGroup) layoutGroup = Object().Get<Layout>();
    if (layoutGroup) return UISafeArea::Created();
    Destroy();
}

void UISafeAreaLayoutGroup::ApplySafeArea() {
    // The old share is kept aside because only the difference goes into the padding, which
    // preserves the layout's own margins. Fractions are cut off: a left inset of 10.7 adds 10, and
    // a later one of 20.2 adds 10 more.
    const Sides before = rectOffset, insets = Insets(safeAreaType);
    rectOffset = {std::trunc(insets.left), std::trunc(insets.top), std::trunc(insets.right),
                  std::trunc(insets.bottom)};
    Sides& padding = layoutGroup->padding;
    padding.left += rectOffset.left - before.left;
    padding.top += rectOffset.top - before.top;
    padding.right += rectOffset.right - before.right;
    padding.bottom += rectOffset.bottom - before.bottom;
}

void UISafeAreaLayoutGroup::Fields(FieldList& f) {
    f("safeAreaType", safeAreaType);
    f("layoutGroup", layoutGroup);
}

void UISafeAreaMover::ApplySafeArea() {
    const glm::vec2 screen = Screen::Size();
    const Rect safe = Screen::SafeArea();
    const glm::vec2 low = safe.min / screen, high = safe.Max() / screen;
    Place place = Object().Place();
    // Goes back to the unmoved place first, as WayOut has to judge that one. Judged where it
    // already lies clear, the element would get 0, and the record of its offset would be lost.
    place.anchorMin -= offset;
    place.anchorMax -= offset;
    offset = {WayOut(place.anchorMin.x, place.anchorMax.x, low.x, high.x) * deltaX,
              WayOut(place.anchorMin.y, place.anchorMax.y, low.y, high.y) * deltaY};
    place.anchorMin += offset;
    place.anchorMax += offset;
    Object().SetPlace(place);
}

void UISafeAreaMover::Fields(FieldList& f) {
    f("deltaX", deltaX);
    f("deltaY", deltaY);
}
