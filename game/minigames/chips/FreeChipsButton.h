#pragma once
#include "engine/scene/Component.h"

// Makes a button of the menu's bottom bar open the dialog with free chips.
class FreeChipsButton : public Component {
public:
    void OnClick();
};
