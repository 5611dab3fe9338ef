#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

#include <glm/vec3.hpp>

// The camera of the main menu. It looks at the game's sign at the start, then at the table.
class MainMenuCameraBehavior : public Component {
public:
    float speed = 1; // of its moves

    void StartSetIdleForce();
    void StartMoveToLogo();
    void StartMoveFromLogoToIdle();
    void SetAnimatorSpeedToDefaultValue() { speed = 1; }
    void StartMoveToTable();

    bool InTransition() const { return static_cast<bool>(move); }

    void Fields(FieldList& f) override;

private:
    void MoveTo(glm::vec3 place, float seconds);

    glm::vec3 logoPlace{0};
    glm::vec3 idlePlace{0};
    glm::vec3 tablePlace{0};
    Tween move;
};
