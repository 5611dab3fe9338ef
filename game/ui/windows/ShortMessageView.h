#pragma once
#include "engine/ui/Window.h"

class Text;

// Tells how many chips a live event has brought, and goes by itself after a moment.
class ShortMessageView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    void DismissNow() { Dismiss(); }

    Ref<Text> text;
};
