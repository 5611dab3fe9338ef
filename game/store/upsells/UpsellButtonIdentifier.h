#pragma once
#include <string>
#include <string_view>

// By which ids the game knows the buttons of an upsell screen that comes from a server.
struct UpsellButtonIdentifier {
    static constexpr std::string_view Prefix = "screen_subscription_";
    static constexpr std::string_view Sufix = "_purchase_button";
    static constexpr std::string_view CloseButtonId = "Close";
    static constexpr std::string_view PrivacyAndTermsButtonId = "PrivacyAndTerms";

    // Of an option: the first one is 1.
    static std::string GetButtonId(int i);
    static bool IsPurchaseButtonId(std::string_view id) {
        return id.starts_with(Prefix) && id.ends_with(Sufix);
    }
};
