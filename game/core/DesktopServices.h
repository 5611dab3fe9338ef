#pragma once

// Everything outside the game, as there is it on a desktop: added before the game starts.
void AddDesktopServices();
