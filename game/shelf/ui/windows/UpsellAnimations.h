#pragma once
#include "game/ui/windows/WindowAnimationBase.h"

class Image;

// --- The whole window pops up, and back into nothing.

class OpenUpsellAnimation : public OpenWindowAnimationBase {
protected:
    Tween OnPlay() override;
};

class CloseUpsellAnimation : public CloseWindowAnimationBase {
protected:
    Tween OnPlay() override;
};

// --- The same for a panel, before a backdrop that goes dark and out of focus.

class OpenWindowWithBackgroundAnimation : public OpenWindowAnimationBase {
public:
    void Fields(FieldList& f) override;

protected:
    Tween OnPlay() override;

private:
    Ref<Image> background;
    Ref<SceneObject> openedPanel;
};

class CloseWindowWithBackgroundAnimation : public CloseWindowAnimationBase {
public:
    void Fields(FieldList& f) override;

protected:
    Tween OnPlay() override;

private:
    Ref<Image> background;
    Ref<SceneObject> openedPanel;
};
