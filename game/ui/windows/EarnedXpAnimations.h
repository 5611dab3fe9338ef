#pragma once
#include "game/ui/windows/WindowAnimationBase.h"

class Image;
class Text;
class XpView;

// The experience that a match has brought: the amount shakes, and then flies to where the menu shows the
// player's experience, which counts up. Without such a place it goes at once.
class OpenEarnedXpAnimation : public OpenWindowAnimationBase {
public:
    void Fields(FieldList& f) override;

protected:
    Tween OnPlay() override;

private:
    Ref<Text> target;
};

class CloseEarnedXpAnimation : public CloseWindowAnimationBase {
public:
    void Fields(FieldList& f) override;

protected:
    Tween OnPlay() override;

private:
    void CountUp();

    Ref<Image> background;
    Ref<Text> target;
    Ref<XpView> view;
};
