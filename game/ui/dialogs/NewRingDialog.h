#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

// A ring that the player has won.
class NewRingDialog : public UniversalDialog {
public:
    // A ring that the catalogue lacks has no picture.
    void Initialize(std::string_view id, const DialogTexts& texts);

    void Fields(FieldList& f) override;

private:
    Ref<Image> ringImage;
};
