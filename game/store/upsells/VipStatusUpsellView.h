/*
 * Declares the VIP window together with the model that supplies its texts. The model pairs each
 * text with a localization key and asks the service it was given; the view model adds a Host base,
 * so that it can travel in the window's bundle. The window takes it from there in OnCreate and
 * keeps only its text fields, not the model.
 */
#pragma once
#include "engine/ui/Window.h"

#include <string>
#include <string_view>

class LocalizationService;
class Text;

// What a VIP has, and for how long one can be it.
class VipStatusUpsellModel {
public:
    // Keys into the localized texts, not texts to show. They have to match the keys that the
    // service knows.
    static constexpr std::string_view ActiveMembershipKey = "active_membership_required";
    // The numbers do not follow the length of the term: 0 is the month, 1 the year and 2 the week.
    // TxtPurchase0 to TxtPurchase2 and the window's fields keep the same numbering.
    static constexpr std::string_view Purchase0Key = "price_month";
    static constexpr std::string_view Purchase1Key = "price_year";
    static constexpr std::string_view Purchase2Key = "price_week";
    static constexpr std::string_view PrivacyPolicyKey = "policy_and_terms";
    static constexpr std::string_view NoInterruptingKey = "no_interrupting_ads";
    static constexpr std::string_view PremiumTileKey = "premium_tile";
    static constexpr std::string_view VipProfileKey = "vip_profile_badge";
    static constexpr std::string_view PlusTwoTokensKey = "plus_two_tokens_per_day";
    static constexpr std::string_view AccessExclusiveKey = "access_exclusive_vip_rooms";
    static constexpr std::string_view LeaderboardKey = "leaderboard_featuring";

    // Takes the service as an argument instead of reaching for a global one; explicit, so that a
    // service does not turn into a model unasked.
    explicit VipStatusUpsellModel(const LocalizationService& localizationService)
        : localizationService(localizationService) {}

    // Each in the player's present language.
    std::string TxtActiveMembership() const { return Localize(ActiveMembershipKey); }
    std::string TxtPurchase0() const { return Localize(Purchase0Key); }
    std::string TxtPurchase1() const { return Localize(Purchase1Key); }
    std::string TxtPurchase2() const { return Localize(Purchase2Key); }
    std::string TxtPrivacyPolicy() const { return Localize(PrivacyPolicyKey); }
    std::string TxtNoInterrupting() const { return Localize(NoInterruptingKey); }
    std::string TxtPremiumTile() const { return Localize(PremiumTileKey); }
    std::string TxtVipProfile() const { return Localize(VipProfileKey); }
    std::string TxtPlusTwoTokens() const { return Localize(PlusTwoTokensKey); }
    std::string TxtAccessExclusive() const { return Localize(AccessExclusiveKey); }
    std::string TxtLeaderboard() const { return Localize(LeaderboardKey); }

private:
    // The one way from a key to a text, shared by the getters above.
    std::string Localize(std::string_view key) const;

    // Only a reference: the service has to outlive the model. It also means that a model cannot be
    // assigned to.
    const LocalizationService& localizationService;
};

// Adds no behaviour of its own; the inherited constructor takes the same service.
class VipStatusUpsellViewModel : public Host, public VipStatusUpsellModel {
public:
    using VipStatusUpsellModel::VipStatusUpsellModel;
};

class VipStatusUpsellView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    void SwitchInformation(); // shown or hidden

    // These are bound by name in Fields and have to be set before OnCreate, which writes to each
    // without a check.
    Ref<Text> txtActiveMembership;
    Ref<Text> txtPurchase0;
    Ref<Text> txtPurchase1;
    Ref<Text> txtPurchase2;
    Ref<Text> txtPrivacyPolicy;
    Ref<Text> txtNoInterrupting;
    Ref<Text> txtPremiumTile;
    Ref<Text> txtVipProfile;
    Ref<Text> txtPlusTwoTokens;
    Ref<Text> txtAccessExclusive;
    Ref<Text> txtLeaderboard;
    Ref<SceneObject> information;
};
