#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/ui/Window.h"

class Button;
class FreeChipsRouletteViewModel;
class RouletteFreeChips;
class Text;

// The light game: once a day, a light that the player stops where it pays most.
class FreeChipsRouletteView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Routine Proceed(Ref<FreeChipsRouletteViewModel> viewModel);
    void OnBttnStopHandler();
    void OnBttnCloseHandler() { gameResult.Cancel(); }

    Ref<Text> txtFreeChips;
    Ref<Text> txtStopThePointer;
    Ref<Text> txtStop;
    Ref<Button> bttnStop;
    Ref<Button> bttnClose;
    Ref<RouletteFreeChips> roulette;

    AsyncResult<int> gameResult; // the chips of the slot on which the light has stopped
};
