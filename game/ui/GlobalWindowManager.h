#pragma once
#include "engine/scene/Component.h"

// Marks the object that holds a scene's windows: places on the screen are measured in its rectangle.
class GlobalWindowManager : public Component {};
