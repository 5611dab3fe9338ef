#pragma once
#include "game/shelf/store/pages/TabStoreBonesBehavior.h"
#include "game/ui/windows/TabContainer.h"

// The tabs of the tile skins, and the page behind each. It begins with the first one.
class TabStoreContainer : public TabContainer {
public:
    void Prepare() override;
    void Open(TabStoreBonesBehavior::TabType type) { OpenPage<TabStoreBonesBehavior>(type); }

protected:
    void Started() override { Prepare(); }
};
