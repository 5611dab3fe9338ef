#pragma once
#include "engine/input/Keys.h"
#include "engine/scene/Component.h"

// F12 shows what players see who lose their connection.
class DeveloperKey : public Component {
protected:
    void Created() override;

private:
    void Press(Keys::Key key);
};
