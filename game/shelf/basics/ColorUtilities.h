#pragma once
#include "engine/draw/Color.h"

class ColorUtilities {
public:
    // "#FF000080" and "FF0000". What is no colour is white, with a line in the log.
    static Color HexToColor(std::string_view hexString);
};
