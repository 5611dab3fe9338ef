#pragma once
#include "engine/scene/Component.h"

// Marks the object below which views stay from scene to scene.
class UIRoot : public Component {};
