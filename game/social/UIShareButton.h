#pragma once
#include "engine/scene/Component.h"
#include "game/social/ShareEvent.h"

// Tells friends of something. What it is, the dialog or the screen around it says.
class UIShareButton : public Component {
public:
    ShareEvent shareEvent = ShareEvent::None;

    void Press();

    void Fields(FieldList& f) override;
};
