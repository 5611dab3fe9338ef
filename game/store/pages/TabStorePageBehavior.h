#pragma once
#include "game/ui/windows/TabPageBehavior.h"

// The tile skins behind a tab.
class TabStorePageBehavior : public TabPageBehavior {};
