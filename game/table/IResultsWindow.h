#pragma once
#include "engine/draw/Picture.h"
#include "game/table/SimplePlayerInfo.h"

#include <vector>

// The screen that tells how a match has ended. The table opens it, and lies behind it.
class IResultsWindow {
public:
    // The winner first. Behind four the table lies dimmed as it was, if there is a picture of it.
    virtual void Setup(const std::vector<SimplePlayerInfo>& players, Own<Picture> tablePicture) = 0;
    virtual void EndForLeaver() = 0; // no other match is sought from there

protected:
    ~IResultsWindow() = default;
};
