#pragma once
#include "engine/scene/Component.h"

class Button;

// What a button of a screen does, written beside it.
class ButtonBase : public Component {
public:
    virtual void Click() = 0;

    void Fields(FieldList& f) override;

protected:
    void Created() override;

    Ref<Button> button; // the one on the same object if none is set
};
