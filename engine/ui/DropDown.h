#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Event.h"
#include "engine/ui/Control.h"

#include <string>
#include <vector>

class Text;

// A choice from a list that opens below it, or above it where there is no room. It closes with the choice, or
// with a press elsewhere.
class DropDown : public Control, public IPointerClick {
public:
    Ref<Text> label;       // shows the present choice
    Ref<SceneObject> list; // with a scroll area in it; not active in the template
    Ref<SceneObject> row;  // an example of the list's rows, with a text in it; also not active
    Color chosenColor;     // of that row's text
    Actions changed;       // with the index of the choice
    Event<int> OnChanged;

    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> newOptions);
    int Value() const { return value; }
    void SetValue(int newValue);

    bool IsOpen() const { return isOpen; }
    void Open();
    void Close();

    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    void PressedAnywhere(const PointerEvent& event);
    void AddRows();
    void PlaceList();
    void ShowValue();

    std::vector<std::string> options;
    int value = 0;
    bool isOpen = false;
};
