#pragma once
#include "engine/ui/Window.h"
#include "game/ui/UniversalDialogType.h"
#include "game/ui/dialogs/DialogCover.h"

// Something that lies over the screens until it is answered. From its opening until it is on its way out, the
// dialog manager counts it among the open ones.
class DialogBehavior : public Window {
public:
    UniversalDialogType type = UniversalDialogType::Notification;
    DialogCover cover = DialogCover::Dim;

    virtual void ShowDialog();
    virtual void HideDialog();

    void Fields(FieldList& f) override;

protected:
    void OnDestroy() override;

    // It has gone, and its object is about to.
    virtual void ActivateOnDialogHide() {}

private:
    void EndHide();
};
