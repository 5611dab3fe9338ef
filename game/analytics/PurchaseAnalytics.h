/*
 * Gives names to what leads to a purchase and keeps the one set last, so that a report made later
 * can tell it. Callers hand a reason to SetPurchaseReason, and PurchaseItem reads it from a static
 * string that the whole game shares.
 */
#pragma once
#include <string>
#include <string_view>

struct PurchaseRequestData;

// What can lead a player towards buying.
struct PurchaseReason {
    // The reason goes to the purchase event unchanged, so another spelling here arrives there as
    // another reason.
    static constexpr std::string_view MainMenuSequence = "main_menu_sequence";
    static constexpr std::string_view Store = "store";
    static constexpr std::string_view PremiumSpin = "premium_spin";
    static constexpr std::string_view LowTokensScratcher = "low_tokens_scratcher";
    static constexpr std::string_view LowTokensHiLo = "low_tokens_hi_lo";
    static constexpr std::string_view FreeChipsButton = "free_chips_button";
    static constexpr std::string_view Banner = "banner";
    static constexpr std::string_view Notification = "notification";
    static constexpr std::string_view MatchEndWinner = "match_end_winner";
    static constexpr std::string_view MatchEndLoser = "match_end_loser";
    static constexpr std::string_view LowChips = "low_chips";
    static constexpr std::string_view LowBones = "low_bones";
    static constexpr std::string_view ThreeAds = "three_ads";
    static constexpr std::string_view SubscriptionOffer = "subscription_offer";
    static constexpr std::string_view ChristmasOffer = "christmas_offer";
    static constexpr std::string_view FreeChipsCrazyDeal = "free_chips_crazy_deal";
    static constexpr std::string_view StarterBundle = "starter_bundle";

    static constexpr std::string_view GetMatchEnd(bool isWinner) {
        return isWinner ? MatchEndWinner : MatchEndLoser;
    }
};

// Counts what players buy, and remembers which screen led them towards it.
class PurchaseAnalytics {
public:
    // With a currency of the game.
    static void PurchaseItem(const PurchaseRequestData& request);
    // Takes any text, not just those above. It is copied, so the source need not outlive the call.
    static void SetPurchaseReason(std::string_view source);
    static const std::string& CurrentPurchaseReason() { return currentPurchaseReason; }

private:
    // Empty until the first reason is set. A purchase does not clear it.
    static inline std::string currentPurchaseReason;
};
