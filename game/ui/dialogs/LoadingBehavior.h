#pragma once
#include "game/ui/dialogs/DialogBehavior.h"

class Image;
class Text;
struct LoadingLook;

// Keeps players waiting while the server is asked.
class LoadingBehavior : public DialogBehavior {
public:
    int waiters = 0; // it goes with the last one of them

    void Initialize(const LoadingLook& look);
    void HideDialog() override;
    void TakeBackKey() override {}

    void Fields(FieldList& f) override;

protected:
    void Frame() override;
    void ActivateOnDialogHide() override;

private:
    Ref<Image> back;
    Ref<SceneObject> domino;
    Ref<SceneObject> autoDrawPlate; // in its place while tiles are drawn for the player
    Ref<Text> loadingText;
};
