/*
 * Ties the start of a service to the shared check in CloudServicesInitializer. If that check is
 * over, FinalizeInit runs within Initialize, otherwise when OnInitialized is raised.
 */
#include "game/social/CloudService.h"

#include "game/social/CloudServicesInitializer.h"

bool CloudService::IsInitialized() const {
    return CloudServicesInitializer::AllowApiCalls();
}

void CloudService::Initialize() {
    if (isInitializationPerformed) return;
    // Set before anything else, so that a second Initialize neither adds another handler nor
    // finalizes again.
    isInitializationPerformed = true;
    if (CloudServicesInitializer::IsInitializationPerformed()) {
        FinalizeInit(CloudServicesInitializer::AllowApiCalls());
    } else {
        CloudServicesInitializer::OnInitialized.Add(this, &CloudService::HandleInitialized);
    }
}

void CloudService::HandleInitialized(bool successful) {
    CloudServicesInitializer::OnInitialized.Remove(this, &CloudService::HandleInitialized);
    FinalizeInit(successful);
}

void CloudService::Release() {
    // Release can come during the wait, and a late answer must not finalize a service that was let
    // go. With the flag cleared, Initialize can be called anew.
    CloudServicesInitializer::OnInitialized.Remove(this, &CloudService::HandleInitialized);
    isInitializationPerformed = false;
}
