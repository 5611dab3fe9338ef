#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

// Tells a player for the first time that he finds free tokens in the small games every day.
class FirstFreeTokenDialog : public UniversalDialog {
public:
    void Initialize(int tokens);

    void Fields(FieldList& f) override;

private:
    Ref<Text> txtTokens;
    Ref<Text> txtTokenValue;
};
