#pragma once
#include "engine/scene/Component.h"

#include <string>
#include <string_view>

class Material;
struct RoomTheme;

// Gives the table the colours of the room that it stands in. In a scene it says how the table looks when that
// scene is opened by itself.
class RoomColors : public Component {
public:
    static void Show(std::string_view room);
    // A picture of the bare table.
    static void Paint(Material& picture, const RoomTheme& room);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    std::string theme;
};
