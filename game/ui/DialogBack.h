#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Tween.h"

class Image;

// The dim background behind open dialogs. It fades in with the first dialog and out with the last.
class DialogBack : public Component {
public:
    Event<> OnShow;
    Event<> OnHidden;

    void ShowBack(bool isFullBlack);
    void HideBack();

    void Fields(FieldList& f) override;

private:
    void SwitchOff();

    Ref<Image> background;
    Color defaultBackgroundColor;
    Color fullBlackColor;
    Tween fade;
};
