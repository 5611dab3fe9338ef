#pragma once
#include "engine/scene/Component.h"

class Image;
class Panel;
struct RoomTheme;

// A small picture of a room: its cloth, its wood, and its emblem or whoever sits there.
class RoomPicture : public Component {
public:
    void Show(const RoomTheme& room);

    void Fields(FieldList& f) override;

private:
    Ref<Image> cloth;
    Ref<Panel> rim;
    Ref<Image> line;
    Ref<Image> emblem;
};
