#pragma once
#include <string>

// Remembers which screen led a player towards buying something.
class PurchaseAnalytics {
public:
    static void SetPurchaseReason(const std::string& source);
    static const std::string& CurrentPurchaseReason() { return currentPurchaseReason; }

private:
    static inline std::string currentPurchaseReason;
};
