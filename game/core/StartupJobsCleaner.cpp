/*
 * Cancels the phone's background jobs when the component is created.
 */
#include "game/core/StartupJobsCleaner.h"

#include "engine/services/IPhone.h"
#include "engine/text/Log.h"
#include "game/services/Services.h"

#include <exception>

void StartupJobsCleaner::Created() {
    // A failure is only logged, so that the game still starts without the clean-up.
    try {
        Services::Get<IPhone>()->CancelBackgroundJobs();
        Log::Info("WorkManager jobs cleared");
    } catch (const std::exception& exception) {
        Log::Error("Failed to clear WorkManager: {}", exception.what());
    }
}
