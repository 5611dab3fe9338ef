#pragma once
#include "game/store/upsells/UpsellType.h"
#include "game/ui/UniversalDialogType.h"

// A dialog or a banner that shows one of the offers in UpsellScreenManager, and says which.
class IUpsellDialog {
public:
    virtual ~IUpsellDialog() = default;

    virtual ::UpsellType UpsellType() const = 0;
    virtual UniversalDialogType DialogType() const = 0;
};
