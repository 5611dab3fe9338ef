#pragma once
#include "engine/scene/Component.h"

// Shows the player's avatar in the image beside it.
class OwnPortrait : public Component {
protected:
    void Enabled() override;

private:
    void Show();
};
