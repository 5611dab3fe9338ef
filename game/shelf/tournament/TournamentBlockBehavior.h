#pragma once
#include "engine/scene/SceneObject.h"

#include <glm/vec3.hpp>
#include <vector>

class Animator;
class Camera;
class PlayersButtonScript;

// A large block of a carousel. It lights up, and its buttons work, while it is near the middle of the screen.
class TournamentBlockBehavior : public Component {
public:
    bool IsDisabled() const { return isDisabled; }
    bool IsCentered();
    glm::vec3 GetScreenPosition() const; // in pixels

    // It comes or goes with its screen. If a button has asked for it, the menu hears when the block is gone.
    void HideBlock(bool isShowing, Ref<SceneObject> button);
    void ShowBlock(bool isShowing, Ref<SceneObject> button);
    void PrepareForShowRotation();
    void PrepareForHideRotation() { isShowing = true; }
    void InitAgain();

    void Fields(FieldList& f) override;

protected:
    void Started() override;
    void Frame() override;

private:
    Animator& ChildAnimator() const;
    void SetEnabled(bool isEnabled);
    Routine Leave();
    Routine Come();

    Ref<Camera> UICamera;
    Ref<SceneObject> rTransform;
    bool isDisabled = true; // away from the middle
    bool isCentered = false;
    bool isMoving = false;
    bool isShowing = false;      // or going
    Ref<SceneObject> childBlock; // what moves of it
    std::vector<Ref<PlayersButtonScript>> buttons;
    Ref<SceneObject> button; // that the player has pressed
};
