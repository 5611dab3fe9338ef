#pragma once
#include "engine/ui/Window.h"
#include "game/ui/UniversalDialogType.h"

// Something that lies over the screens until it is answered. While it shows, the dialog manager counts it
// among the open ones.
class DialogBehavior : public Window {
public:
    UniversalDialogType type = UniversalDialogType::Notification;

    virtual void ShowDialog();
    virtual void HideDialog();

    void Fields(FieldList& f) override { f("type", type); }

protected:
    void OnDestroy() override;
};
