#pragma once
#include "engine/input/Pointer.h"
#include "engine/input/TapBarrier.h"
#include "game/menu/cards/BlockBehavior.h"
#include "game/menu/cards/IScrollableElement.h"

class Animator;
class BigBlocksGrid;
class Button;
class MainMenuButtonScript;

// A large block in a row: a game, or a room. Near the middle of the screen it lights up, and its buttons work
// while it stands there. A tap leads it there, or presses what it stands for.
class BigBlockBehavior : public BlockBehavior,
                         public IScrollableElement,
                         public IPointerClick,
                         public ITapBarrier {
public:
    Event<> OnStartedScrollingToCenter;

    bool areButtonsBlocked = false; // what one of them has begun is not over

    void ShowBlock() override;
    void HideBlock() override;
    void PrepareForShowRotation() override;

    bool IsBlockCentered() const { return isCentered; }
    // Where it is on the screen, from 0 to 1.
    glm::vec3 GetScreenPosition() const;
    void HighlightBlock();
    void PressMenuButton();

    SceneObject& RectTransform() const override { return Object(); }
    void StartedScrollingToCenter() override { OnStartedScrollingToCenter.Raise(); }

    void PointerClick(const PointerEvent& event) override;
    bool IsInWayOf(const SceneObject& tapped) const override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;
    void Disabled() override;

private:
    Routine Show();
    Routine LeaveScreen();
    void SetButtonInteractable(bool isNow);
    float WayToMiddle() const; // in parts of the screen's width

    std::vector<Ref<Button>> buttons;
    Ref<MainMenuButtonScript> mainMenuButtonBehavior;
    Ref<BigBlocksGrid> bbGrid;
    Ref<Animator> animator;
    Handle appearance;
    double litUpAt = 0;     // from then on what it stands for can be pressed
    bool isDisabled = true; // away from the middle
    bool isCentered = false;
};
