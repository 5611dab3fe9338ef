#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Tween.h"
#include "game/ui/dialogs/DialogCover.h"

class Image;

// What lies between the frontmost dialog and all behind it. It fades in with the first dialog and out with
// the last.
class DialogBack : public Component {
public:
    static constexpr float secondsIn = 0.25f;

    Event<> OnShow;
    Event<> OnHidden;

    void ShowBack(DialogCover cover);
    void HideBack();
    // Right behind this dialog, among all others.
    void SetSibling(const SceneObject& dialog);

    void Fields(FieldList& f) override;

private:
    Color ColorOf(DialogCover cover) const;
    void SwitchOff();

    Ref<Image> background;
    Color defaultBackgroundColor;
    Color fullBlackColor;
    Tween fade;
};
