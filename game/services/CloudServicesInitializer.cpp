/*
 * Keeps one answer, shared by all cloud services, on whether the phone can use them. Initialize
 * asks, Answered stores the result and tells the listeners, and Release returns to the state
 * before the question.
 */
#include "game/services/CloudServicesInitializer.h"

#include "engine/services/IPhone.h"
#include "engine/text/Log.h"
#include "game/services/Services.h"

void CloudServicesInitializer::Initialize() {
    const Ref<IPhone> phone = Services::Get<IPhone>();
    if (!shouldInitialize || !phone) return;
    // Cleared before the question goes out, so a call while the answer is pending does not ask
    // twice.
    shouldInitialize = false;
    phone->CheckOnlineServices().OnEnd().Add(&Answered);
}

void CloudServicesInitializer::Answered(const AsyncResult<bool>& answer) {
    const bool isSuccessful = answer.Value();
    Log::Info("Online services are {}", isSuccessful ? "ready" : "not available");
    allowApiCalls = isSuccessful;
    isInitializationPerformed = true;
    // After a no, Initialize may ask again; after a yes it returns at once until Release.
    shouldInitialize = !isSuccessful;
    // Comes last, because listeners may read the flags set above.
    OnInitialized.Raise(isSuccessful);
}

void CloudServicesInitializer::Release() {
    allowApiCalls = false;
    isInitializationPerformed = false;
    shouldInitialize = true;
}
