#pragma once
#include "engine/draw/Color.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Classes.h"
#include "game/data/rooms/SceneType.h"

#include <string>
#include <vector>

// What changes from room to room; tiles, paper and brass never do.
struct RoomTheme {
    std::string name; // the room's, on the server too: "Zozudo Ruvizi"
    SceneType type = SceneType::ZozudoRuvizi;
    Color cloth;
    Color wood;
    Color glow; // where a tile can be played, and other light

    // Its emblem and its ring are pictures: "room-zozudo-ruvizi", "ring-zozudo-ruvizi".
    Ref<Picture> Emblem() const { return PictureNamed("room-"); }
    Ref<Picture> WovenEmblem() const { return PictureNamed("weave-"); }
    Ref<Picture> Ring() const { return PictureNamed("ring-"); }

    void Fields(FieldList& f);

private:
    Ref<Picture> PictureNamed(std::string picture) const;
};

class RoomThemes : public DataAsset {
public:
    using DataAsset::DataAsset;

    static constexpr std::string_view defaultRoom = "Zozudo Ruvizi";

    static const std::vector<RoomTheme>& All();
    // An unknown room looks like the default one.
    static const RoomTheme& Of(std::string_view room);
    static SceneType TypeOf(std::string_view room);

    void Fields(FieldList& f) override;

private:
    std::vector<RoomTheme> themes;
};
