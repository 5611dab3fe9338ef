#pragma once
#include "engine/scene/Component.h"
#include "game/data/ShareEvent.h"

// Tells friends on Facebook of something. What it is, the dialog or the screen around it says. The player
// leaves the game for it, so his line to the table is closed.
class UIShareButton : public Component {
public:
    ShareEvent shareEvent = ShareEvent::None;

    void Press();
    virtual void ShareLink(ShareEvent event);

    void Fields(FieldList& f) override;
};
