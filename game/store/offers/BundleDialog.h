#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

// Something that the store offers. Whoever has shown it hears once how it has ended: that it was bought, or
// else that it was closed, be it by its button, by the back key or by a more important dialog. So nobody
// waits for an offer that is no longer there.
class BundleDialog : public UniversalDialog {
public:
    Callback<> OnClosePressed;
    Callback<> OnBought;

    virtual void OnClosePress();
    void BeBought(); // the phone's store has sold it

    void Close() override { OnClosePress(); }

    void Fields(FieldList& f) override;

protected:
    // For offers that nobody waits for.
    void CloseSilently() { UniversalDialog::Close(); }
};
