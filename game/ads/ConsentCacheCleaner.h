#pragma once

// Has the player asked anew for consent when the policy has changed.
class ConsentCacheCleaner {
public:
    static void ClearIfNeeded();
    // At the next start too.
    static void ForceReset();
};
