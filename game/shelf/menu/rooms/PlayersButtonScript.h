#pragma once
#include "engine/scene/SceneObject.h"

#include <string_view>

// A button beside a board of small blocks that leads away from it: once it is pressed, none of them can be.
class PlayersButtonScript : public Component {
public:
    void Press();
    void Enable();
    void Disable();

    void Fields(FieldList& f) override;

private:
    void Look(std::string_view state) const;

    Ref<SceneObject> grid; // the board
    bool isDisabled = false;
};
