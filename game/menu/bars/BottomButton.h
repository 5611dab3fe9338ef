#pragma once
#include "engine/scene/SceneObject.h"
#include "game/menu/bars/BottomButtonState.h"

#include <string>
#include <vector>

class Animator;
class Image;
class Picture;
class Text;

// A button of the menu's bottom bar. What it is for depends on the screen, which the switcher tells it; with
// another role it goes and comes back with another picture.
class BottomButton : public Component {
public:
    // How it looks in one of its roles.
    struct ButtonLabelSprite {
        BottomButtonState state = BottomButtonState::None;
        std::string label;
        Ref<Picture> sprite;

        void Fields(FieldList& f);
    };

    // A role that it cannot take changes nothing.
    void PrepareForNewState(BottomButtonState state, bool isFromFullscreen);
    bool Switching() const { return static_cast<bool>(switchRoutine); }

    // While screens change.
    void BlockButton();
    void ReleaseButton();

    void Press();
    // In place of the older dialog, which the free-chips role of Press has.
    void PressOpenFreeChips();

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    Routine SwitchButton(BottomButtonState state, bool isFromFullscreen);
    void FillLabel();

    BottomButtonState currentState = BottomButtonState::None;
    std::vector<BottomButtonState> allowedStates;
    std::vector<ButtonLabelSprite> labelSprites;
    Ref<Image> image;
    Ref<Text> text;
    Ref<Animator> animator;
    Handle switchRoutine;
    bool isDisabled = false; // while it changes
};
