#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"

#include <cstdint>

// Counts the number in its object's text up or down.
class ValuesAnimation : public Component {
public:
    // Shortened as in "1.5K", or in full. Cancelling the result stops it.
    Routine ChangeValues(std::uint64_t to, float time, bool format, AsyncResult<> result);

    Handle counting; // the present one

private:
    std::uint64_t shown = 0; // more exactly than a shortened text tells
};
