#pragma once
#include "engine/scene/Component.h"

// A number that pops up over the table when a move has brought points, and goes again. How, says the first
// state of the animator beside it.
class BoardCountAnimation : public Component {
public:
    void StartBoardPointsAnimation();

private:
    Routine PopUp();

    Handle popUp;
};
