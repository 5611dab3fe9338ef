#pragma once
#include <string>

struct PurchaseRequestData;

// Counts what players buy, and remembers which screen led them towards it.
class PurchaseAnalytics {
public:
    // With a currency of the game.
    static void PurchaseItem(const PurchaseRequestData& request);
    static void SetPurchaseReason(const std::string& source);
    static const std::string& CurrentPurchaseReason() { return currentPurchaseReason; }

private:
    static inline std::string currentPurchaseReason;
};
