#pragma once
#include "engine/ui/Window.h"
#include "game/ui/UniversalDialogType.h"
#include "game/ui/dialogs/DialogCover.h"

// Something that lies over the screens until it is answered. From its opening until it is on its way out, the
// dialog manager counts it among the open ones, also while it waits for an important one to go.
class DialogBehavior : public Window {
public:
    UniversalDialogType type = UniversalDialogType::Notification;
    DialogCover cover = DialogCover::Dim;
    bool isImportant = false; // closes all others, and keeps others away
    bool isAwaited = false;   // its answer, by the game, a gift or another player

    virtual void ShowDialog();
    virtual void HideDialog();
    virtual void GiveWay() { HideDialog(); } // to an important one
    virtual void TakeBackKey() { HideDialog(); }

    // Unseen for now.
    void Wait();
    void EndWait();
    bool IsWaiting() const { return isWaiting; }
    bool IsOpen() const { return isWaiting || IsShown(); }
    virtual bool IsWanted() const { return true; } // still, by whoever has asked

    void Fields(FieldList& f) override;

protected:
    void OnDestroy() override;

    // It has gone, and its object is about to.
    virtual void ActivateOnDialogHide() {}

private:
    static Routine EndHide(Ref<DialogBehavior> dialog);

    bool isWaiting = false;
};
