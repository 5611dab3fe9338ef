#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Classes.h"

#include <string>
#include <vector>

// What changes from room to room; tiles, paper and brass never do.
struct RoomTheme {
    std::string name; // the room's, as in "ZozudoRuvizi"
    Color cloth;
    Color wood;
    Color glow; // where a tile can be played, and other light

    void Fields(FieldList& f);
};

class RoomThemes : public DataAsset {
public:
    using DataAsset::DataAsset;

    // An unknown room looks like the first one.
    static const RoomTheme& Of(std::string_view room);

    void Fields(FieldList& f) override;

private:
    std::vector<RoomTheme> themes;
};
