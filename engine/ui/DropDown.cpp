/*
 * Shows one of several options in a label and lets the user choose another from a list. Open
 * copies the sample row for each option, hangs the list under the topmost canvas and places it;
 * Close undoes this. A clicked row closes the list and passes its index to SetValue, which updates
 * the label before it tells anyone. While the list is open, each press anywhere is checked, and
 * one outside closes it.
 */
#include "engine/ui/DropDown.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"

#include <algorithm>
#include <glm/common.hpp>

namespace {

constexpr float gap = 8; // between the field and its list

// A line of the open list.
class ListRow : public Component, public IPointerClick {
public:
    Ref<DropDown> owner;
    int index = 0;

    void PointerClick(const PointerEvent&) override {
        const Ref<DropDown> asked = owner; // closing the list ends its rows
        asked->Close();
        asked->SetValue(index);
    }
};

}

void DropDown::Enabled() {
    ShowValue();
}

void DropDown::Disabled() {
    Control::Disabled();
    Close();
}

void DropDown::SetOptions(std::vector<std::string> newOptions) {
    // Open rows would still show the old options and carry their indices.
    Close();
    options = std::move(newOptions);
    // The value stays: with 4 chosen and only three new options, the label goes blank.
    ShowValue();
}

void DropDown::SetValue(int newValue) {
    // Choosing the current option again reports nothing.
    if (newValue == value) return;
    value = newValue;
    ShowValue();
    changed.Run(static_cast<double>(value));
    OnChanged.Raise(value);
}

void DropDown::ShowValue() {
    const bool isKnown = value >= 0 && value < static_cast<int>(options.size());
    label->text = isKnown ? options[static_cast<std::size_t>(value)] : "";
}

void DropDown::PointerClick(const PointerEvent&) {
    isOpen ? Close() : Open();
}

// Open, the list lies in front of everything on its canvas.
void DropDown::Open() {
    if (isOpen || !Reacts()) return;
    isOpen = true;
    AddRows();
    // PlaceList measures the list's parent, so this has to come before it. The list is switched on
    // only once it is in place.
    list->SetParent(&Canvas::Of(Object())->Object());
    PlaceList();
    list->SetActive(true);
    Pointer::OnPressed.Add(this, &DropDown::PressedAnywhere);
}

void DropDown::Close() {
    if (!isOpen) return;
    isOpen = false;
    Pointer::OnPressed.Remove(this, &DropDown::PressedAnywhere);
    // While open it hangs under the canvas, not under this object, and so can end first.
    if (!list) return;
    list->SetActive(false);
    list->SetParent(&Object());
    // Only the copies carry a ListRow, so the sample row survives for the next opening.
    for (const Ref<ListRow>& old : list->GetAllDown<ListRow>(true)) old->Object().Destroy();
}

void DropDown::PressedAnywhere(const PointerEvent& event) {
    // A press on the field counts as inside: if it closed the list, the click that follows would
    // open it again.
    const bool isInside = event.target && (event.target->IsUnder(*list) || event.target->IsUnder(Object()));
    if (!isInside) Close();
}

void DropDown::AddRows() {
    for (std::size_t i = 0; i < options.size(); ++i) {
        SceneObject& added = row->Copy(row->Parent());
        ListRow& choice = added.Add<ListRow>();
        choice.owner = this;
        choice.index = static_cast<int>(i);
        Text& text = *added.GetDown<Text>(true);
        text.text = options[i];
        if (choice.index == value) text.color = chosenColor;
        added.SetActive(true);
    }
}

// As high as its rows need and the canvas allows, on the side of the field that has more room.
void DropDown::PlaceList() {
    SceneObject& canvas = *list->Parent();
    const Rect room = canvas.Rectangle();
    const Rect own = Object().Rectangle();
    const glm::vec2 low(canvas.FromWorld(Object().ToWorld(glm::vec3(own.min, 0))));
    const glm::vec2 high(canvas.FromWorld(Object().ToWorld(glm::vec3(own.Max(), 0))));
    // One gap parts the list from the field, the other from the canvas's border.
    const float below = low.y - room.min.y - 2 * gap;
    const float above = room.Max().y - high.y - 2 * gap;
    const bool isBelow = below >= above;

    // What the list needs besides its scrolling part, such as a margin.
    const float around = list->Size().y - list->GetDown<ScrollArea>(true)->Object().Size().y;
    const float wanted = around + row->Size().y * static_cast<float>(options.size());
    Place place;
    place.pivot = {0, isBelow ? 1 : 0};
    // With 424 units below and 564 above it opens upwards. Rows that want 820 get 564 and have to
    // scroll; rows that want 420 get just that.
    place.size = {high.x - low.x, std::min(wanted, std::max(below, above))};
    list->SetPlace(place);
    // The pivot is on the edge next to the field, so the list grows away from it.
    list->SetPosition({low.x, isBelow ? low.y - gap : high.y + gap, 0});
}

void DropDown::Fields(FieldList& f) {
    Control::Fields(f);
    f("options", options);
    f("value", value);
    f("label", label);
    f("list", list);
    f("row", row);
    f("chosenColor", chosenColor);
    f("changed", changed);
    f.Action("SetValue", &DropDown::SetValue);
}
