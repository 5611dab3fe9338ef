#pragma once
#include "engine/input/Keys.h"
#include "engine/scene/Actions.h"
#include "engine/ui/Control.h"
#include "engine/ui/PanelStyle.h"

#include <cstddef>
#include <cstdint>
#include <string>

class Panel;
class Text;

// A line to type in. A tap brings the caret and, on a phone, the keyboard; Enter submits it, a tap elsewhere
// leaves it.
class TextField : public Control, public IPointerClick {
public:
    enum class Kind : std::uint8_t {
        Any,
        Number, // digits only
        Email,  // no spaces
        Password,
    };

    Kind kind = Kind::Any;
    int maximumLength = 0;   // in characters, of which an emoji may have several; 0: any
    bool beginsAnew = false; // a tap marks all of it, and the first letter takes its place
    Ref<SceneObject> mark;   // behind what is marked, a child of the label's object
    Ref<Text> label;         // at the left side of an object that hides what does not fit
    Ref<SceneObject> hint;   // is seen while nothing is typed
    Ref<SceneObject> caret;  // a child of the label's object
    Ref<Panel> frame;
    PanelStyle style;
    PanelStyle typingStyle;

    Actions changed;   // with the text, at each letter
    Actions submitted; // with the text
    Event<const std::string&> OnChanged;
    Event<const std::string&> OnSubmitted;
    Event<const std::string&> OnLeft; // by Enter or by a tap elsewhere

    const std::string& Value() const { return value; }
    void SetValue(const std::string& newValue);

    bool IsTyping() const { return isTyping; }
    void BeginTyping();
    void EndTyping();

    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    void RectangleChanged() override { ShowCaret(); }
    void Disabled() override;

private:
    void PressedAnywhere(const PointerEvent& event);
    void PressKey(Keys::Key key);
    void StopTyping();
    void Mark(bool isNow);
    void Type(const std::string& letters);
    void Erase(std::size_t from, std::size_t to);
    void Submit();
    void MoveCaret(std::size_t newPlace);
    std::size_t PlaceBeside(float direction) const;
    float CaretX(std::size_t place) const;
    void Change();
    void Show();
    void ShowCaret();

    std::string value;
    std::size_t place = 0; // of the caret: a byte of the text
    double caretSince = 0;
    bool isTyping = false;
    bool isMarked = false;
};
