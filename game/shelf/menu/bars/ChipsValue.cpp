/*
 * Shows the user's chips in a label, on each update of the user data and whenever the component is
 * enabled.
 */
#include "game/shelf/menu/bars/ChipsValue.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/ui/TextUtility.h"

void ChipsValue::Fields(FieldList& f) {
    f("chipsValue", chipsValue);
}

void ChipsValue::Created() {
    // Enabled reads the service from this field, so it has to be set here first.
    dataService = Services::Get<IDataService>();
    dataService->User().OnUpdated.Add(this, &ChipsValue::OnUserDataUpdated);
}

void ChipsValue::Enabled() {
    // Fills the label at once instead of waiting for the next update.
    OnUserDataUpdated(dataService->User());
}

void ChipsValue::OnUserDataUpdated(const UserData& user) {
    if (chipsValue) TextUtility::DoChangeValues(*chipsValue, user.dominoChipsAmount, 0);
}
