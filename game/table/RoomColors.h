#pragma once
#include "engine/scene/Component.h"

#include <string>

// Gives the table the colours of the room that it stands in.
class RoomColors : public Component {
public:
    void Show(const std::string& room);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    std::string theme;
};
