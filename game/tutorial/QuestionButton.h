#pragma once
#include "game/ui/windows/ButtonBase.h"

class BigBlockBehavior;

// The question mark on a game's card. It is there while the card stands in the middle, and opens the game's
// rules.
class QuestionButton : public ButtonBase {
public:
    void Click() override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;

private:
    Ref<BigBlockBehavior> bigBlockBehavior; // the card
    Ref<SceneObject> face;
};
