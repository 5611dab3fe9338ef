/*
 * Connects a button's OnClick to the Click that a derived class writes.
 */
#include "game/ui/windows/ButtonBase.h"

#include "engine/ui/Button.h"

void ButtonBase::Fields(FieldList& f) {
    f("button", button);
}

void ButtonBase::Created() {
    if (!button) button = Object().Get<Button>();
    button->OnClick.Add(this, &ButtonBase::Click);
}
