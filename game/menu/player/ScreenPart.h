#pragma once
#include "engine/scene/Component.h"
#include "game/data/WindowType.h"

#include <vector>

class GroupOpacity;

// A part of the menu that is seen only with some of its screens, such as the player's plate.
class ScreenPart : public Component {
public:
    void Fields(FieldList& f) override { f("screens", screens); }

protected:
    void Created() override;

private:
    void TakeScreen(WindowType screen);

    std::vector<WindowType> screens;
};
