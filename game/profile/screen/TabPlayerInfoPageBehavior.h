#pragma once
#include "game/ui/windows/TabPageBehavior.h"

// What lies behind a tab of the player's screen.
class TabPlayerInfoPageBehavior : public TabPageBehavior {
public:
    static bool IsAnimation() { return static_cast<bool>(leaving); } // one of them still moves out

    void Show(bool isNext) override;
    void Hide(bool isNext) override;
    void ShowAtOnce(bool isSeen); // or hide it

protected:
    void Disabled() override;

private:
    void EndHide();

    static inline Ref<TabPlayerInfoPageBehavior> leaving;
};
