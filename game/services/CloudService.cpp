/*
 * Leads a service to FinalizeInit once the answer about the phone is known: at once if it is there
 * already, otherwise through OnInitialized. Release stops the waiting and lets Initialize run
 * again.
 */
#include "game/services/CloudService.h"

#include "game/services/CloudServicesInitializer.h"

bool CloudService::IsInitialized() const {
    return CloudServicesInitializer::AllowApiCalls();
}

void CloudService::Initialize() {
    if (isInitializationPerformed) return;
    // Set when the waiting begins, not when it ends, so a second call meanwhile does not subscribe
    // again.
    isInitializationPerformed = true;
    if (CloudServicesInitializer::IsInitializationPerformed()) {
        FinalizeInit(CloudServicesInitializer::AllowApiCalls());
    } else {
        CloudServicesInitializer::OnInitialized.AddForNow(this, &CloudService::HandleInitialized);
    }
}

void CloudService::HandleInitialized(bool successful) {
    StopListening();
    FinalizeInit(successful);
}

void CloudService::Release() {
    StopListening();
    isInitializationPerformed = false;
}
