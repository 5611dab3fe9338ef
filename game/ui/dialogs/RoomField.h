#pragma once
#include "engine/scene/Component.h"

#include <string_view>

class Image;
class Panel;
class Text;

// A strip of a room's cloth with the room's emblem and name, and a line in its colour.
class RoomField : public Component {
public:
    void Show(std::string_view roomName);

    void Fields(FieldList& f) override;

private:
    Ref<Panel> cloth;
    Ref<Image> emblem;
    Ref<Text> title;
};
