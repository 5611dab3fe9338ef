#pragma once
#include "engine/scene/Component.h"
#include "game/data/WindowType.h"

class Animator;

enum class FrontPanelType : std::uint8_t { Top, Bottom };

// A panel at the edge of the menu. The top one slides in with the menu's own screens, and out with all else.
// The bottom one belongs to none of them.
class FrontPanelController : public Component {
public:
    // Whether the buttons on it can be pressed.
    void SetInteractibleToButtons(bool value);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Started() override;

private:
    void OnScreenSwitchedHandler(WindowType newWindow);

    FrontPanelType type = FrontPanelType::Top;
    Ref<Animator> animator; // has the states Show and Hide
};
