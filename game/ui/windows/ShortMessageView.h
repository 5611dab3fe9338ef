#pragma once
#include "engine/draw/Picture.h"
#include "engine/ui/Window.h"

class Image;
class Text;

// Tells what was won, and goes by itself after a moment.
class ShortMessageView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    void DismissNow() { Dismiss(); }

    Ref<Text> text;
    Ref<Image> icon;
};
