#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Tween.h"
#include "engine/ui/IWindowAnimation.h"

// How a window comes or goes. It sits beside the window, which is there, or away, when the motion is over.
class WindowAnimationBase : public Component, public IWindowAnimation {
public:
    WindowAnimationBase& OnStart(const Callback<>& onStart);
    WindowAnimationBase& OnEnd(const Callback<>& onEnd);

    AsyncResult<> Play() final;

protected:
    virtual Tween OnPlay() = 0;

private:
    Callback<> start;
    Callback<> end;
};

class OpenWindowAnimationBase : public WindowAnimationBase {
protected:
    void Created() override;
};

class CloseWindowAnimationBase : public WindowAnimationBase {
protected:
    void Created() override;
};
