#pragma once
#include "game/ui/windows/TabPageBehavior.h"

// The tile skins behind a tab.
class TabStorePageBehavior : public TabPageBehavior {
public:
    static bool IsAnimation() { return static_cast<bool>(leaving); } // one of them still moves out

    void Show(bool isNext) override;
    void Hide(bool isNext) override;

private:
    void EndHide();

    static inline Ref<TabStorePageBehavior> leaving;
};
