#pragma once
#include "engine/ui/Button.h"

// The button that leads on from the choice of a name.
class NextButtonController : public Component {
public:
    void ButtonSetActive(bool value) { Object().Get<Button>()->isInteractable = value; }
};
