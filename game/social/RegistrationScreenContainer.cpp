/*
 * Begins a registration with an empty AuthData whose flow is "b".
 */
#include "game/social/RegistrationScreenContainer.h"

#include "game/social/AuthData.h"

void RegistrationScreenContainer::SetupRegistrationFlow() {
    // Replaces the whole record, so an earlier token and a provider's query go as well.
    AuthData::I = {};
    AuthData::I.flow = "b";
}
