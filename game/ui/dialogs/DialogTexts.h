#pragma once
#include "game/data/ShareEvent.h"

#include <string>

// What a dialog says when it opens. Texts without words are not shown.
struct DialogTexts {
    std::string header;
    std::string message;
    std::string yes; // or what the only button says
    std::string no;
    std::string secondMessage;
    ShareEvent share = ShareEvent::None; // what friends can be told of
    bool hasCross = false;
};
