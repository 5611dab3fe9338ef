#pragma once
#include "engine/ui/Window.h"
#include "game/minigames/cards/ScratcherGame.h"

// A window with a scratch card. Whoever wants to leave in the middle of it is asked whether he means it.
class ScratcherView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnDestroy() override { gameResult.Cancel(); }

    Ref<ScratcherGame> scratcher;
    AsyncResult<int> gameResult; // of the present card

private:
    void OnBttnCloseHandler();
    void Stay();

    Ref<SceneObject> question; // a part of the window, as dialogs lie behind it
};
