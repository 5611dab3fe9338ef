/*
 * Turns a drag into a step of one page. Scroll changes during the drag give its direction, its end
 * starts a tween of the container, and listeners hear of the page if it differs from the last.
 */
#include "game/ui/windows/VerticalSnapScroll.h"

#include "engine/ui/ScrollArea.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float turnSeconds = 0.3f;

}

void VerticalSnapScroll::Created() {
    const Ref<ScrollArea> area = Object().Get<ScrollArea>();
    if (!area) return;
    area->OnDragBegin.Add(this, &VerticalSnapScroll::OnBeginDragHandler);
    area->OnChanged.Add(this, &VerticalSnapScroll::OnValueChanged);
    area->OnDragEnd.Add(this, &VerticalSnapScroll::OnEndDragHandler);
}

void VerticalSnapScroll::Started() {
    step = scrollObjects.front()->Size().x;
}

void VerticalSnapScroll::OnValueChanged(glm::vec2 position) {
    // Changes outside a drag must not alter the direction that the next drag's end reads.
    if (!readTheScroll) return;
    deltaX = previousVector.x - position.x;
    previousVector = position;
}

void VerticalSnapScroll::OnEndDragHandler() {
    readTheScroll = false;
    deltaX >= 0 ? ScrollLeft() : ScrollRight();
}

void VerticalSnapScroll::ScrollTo(int index) {
    readTheScroll = false;
    // On the last of three pages a step right asks for 3 and gets 2: the strip slides back and no
    // event is raised.
    const int last = std::exchange(currentObjectId, std::clamp(index, 0, LastPage()));
    // With pages 300 wide, page 2 puts the container at -600, or at 600 if inverted.
    const float distance = step * static_cast<float>(currentObjectId);
    scrolling.Stop();
    scrolling = Tween::Number(*this, &VerticalSnapScroll::Place, container->Offset().x,
                              inverseScroll ? distance : -distance, turnSeconds);
    if (currentObjectId != last) OnPageChanged.Raise(currentObjectId);
}

void VerticalSnapScroll::Place(float x) {
    container->SetOffset({x, container->Offset().y});
}

void VerticalSnapScroll::Fields(FieldList& f) {
    f("inverseScroll", inverseScroll);
    f("container", container);
    f("scrollObjects", scrollObjects);
}
