#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"

// Asks the phone once whether it has what push messages, links, analytics, crash reports and remote
// configuration need. Before that, and if it has not, none of them is called.
class CloudServicesInitializer {
public:
    static inline Event<bool> OnInitialized;

    static void Initialize();
    static void Release();

    static bool IsInitializationPerformed() { return isInitializationPerformed; }
    static bool AllowApiCalls() { return allowApiCalls && isInitializationPerformed; }

private:
    static void Answered(const AsyncResult<bool>& answer);

    static inline bool allowApiCalls = false;
    static inline bool isInitializationPerformed = false;
    static inline bool shouldInitialize = true;
};
