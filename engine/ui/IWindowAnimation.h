#pragma once
#include "engine/scene/AsyncResult.h"

// How a window comes or goes. The result is completed when it is through.
struct IWindowAnimation {
    virtual ~IWindowAnimation() = default;
    virtual AsyncResult<> Play() = 0;
};
