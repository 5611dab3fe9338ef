#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

// Shows the free tokens of the day. They fly to their counter, and it goes by itself.
class FreeTokenDialog : public UniversalDialog {
public:
    void Initialize(int tokens);

    void Fields(FieldList& f) override;

protected:
    void Started() override { Start(Leave()); }

private:
    Routine Leave();

    Ref<Text> txtTokenValue;
    Ref<SceneObject> coin;
};
