#pragma once
#include "engine/ui/Window.h"

class Button;
class Text;

// The last screen of a game that is too old: it leads to the store.
class ForceUpdateView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Text> txtHeader;
    Ref<Text> txtMessage;
    Ref<Text> txtBttn;
    Ref<Button> bttnGoToMarket;
};
