#pragma once
#include "engine/scene/Component.h"
#include "game/menu/bars/BottomButtonState.h"

#include <vector>

// What the menu's bottom bar is for while this screen shows.
class ScreenElementsState : public Component {
public:
    bool useBottomButtons = false;
    std::vector<BottomButtonState> bottomButtonStates = std::vector<BottomButtonState>(4);

    void Fields(FieldList& f) override {
        f("useBottomButtons", useBottomButtons);
        f("bottomButtonStates", bottomButtonStates);
    }
};
