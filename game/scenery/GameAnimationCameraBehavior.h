#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

#include <glm/vec3.hpp>

// Brings the camera over the table of a match, from where it saw the whole room of a tournament.
class GameAnimationCameraBehavior : public Component {
public:
    void StartSetSceneViewIdle(); // it sees the room, from the next frame on
    void StartMoveOverTable();
    bool InTransition() const { return static_cast<bool>(move) || static_cast<bool>(idle); }

    void Fields(FieldList& f) override;

private:
    Routine SetSceneViewIdle();

    glm::vec3 sceneView{0, 24, 0};
    glm::vec3 overTable{0, 12, 0};
    Tween move;
    Handle idle;
};
