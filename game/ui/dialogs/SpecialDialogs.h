#pragma once
#include "game/ui/dialogs/UniversalYesNoDialog.h"

// --- Dialogs with views of their own that do nothing more than others.

// Invites a guest to sign in, so that he can play with his friends.
class FacebookLogInDialog : public UniversalYesNoDialog {};

// A gift that came with a link. Nobody has taken it when all dialogs are closed at once.
class RewardBonusDialog : public UniversalDialog {
public:
    void Take() { UniversalDialog::HideDialog(); }
    void HideDialog() override { Close(); }

    void Fields(FieldList& f) override {
        UniversalDialog::Fields(f);
        f.Action("Take", &RewardBonusDialog::Take);
    }

protected:
    void Answer() override { Take(); }
};

// Something was bought. Stars fly.
class BuyDialogBehavior : public UniversalDialog {};

// The choice of the language. All that is seen follows it at once.
class LanguageSettingsDialog : public UniversalDialog {};

// A message with a picture of its own.
class UniversalImageDialog : public UniversalDialog {};
