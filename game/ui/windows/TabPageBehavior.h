#pragma once
#include "engine/scene/Component.h"

// A page that tabs lead to. It moves the way in which the player goes through them.
class TabPageBehavior : public Component {
public:
    static bool IsAnimation() { return static_cast<bool>(leaving); } // one of them still moves out

    virtual void Show(bool isNext);
    virtual void Hide(bool isNext);

protected:
    void Disabled() override;

private:
    void EndHide();

    static inline Ref<TabPageBehavior> leaving;
};
