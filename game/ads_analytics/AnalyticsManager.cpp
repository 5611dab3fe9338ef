/*
 * Turns what happens in the game into named analytics events with parameters. The typed methods
 * translate enums and steps into text, through the tables or CurrencyText, and pass the result to
 * SendEvent, which hands it to the IAnalytics service. Without a created manager or without that
 * service, events and user properties are dropped silently, so callers needn't check. The one
 * thing remembered between calls is the last tutorial page, kept in the helper.
 */
#include "game/ads_analytics/AnalyticsManager.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"
#include "game/ads_analytics/AnalyticsHelper.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/social/SocialWrapperBase.h"

#include <algorithm>
#include <array>
#include <string_view>

namespace {

// A value beyond the table's end reads as an error.
template<std::size_t count, class Enum>
std::string TextOf(const std::array<std::string_view, count>& texts, Enum value) {
    // A negative value turns into a huge index by the cast, so -1 gives "error" just as 13 does in
    // the table of thirteen steps.
    const auto index = static_cast<std::size_t>(value);
    return std::string(index < count ? texts[index] : "error");
}

// These tables are read by the enum's numeric value: 1 gives "interrupted" here. Their order must
// follow the enum, since a value inserted in the middle would shift the texts after it without any
// error.
constexpr std::array<std::string_view, 3> results = {"successful", "interrupted", "canceled"};
constexpr std::array<std::string_view, 2> disconnects = {"inactivity", "unfocus"};
constexpr std::array<std::string_view, 4> miniGames = {"hi_lo", "spinwheel", "scratcher", "premium_spin"};
constexpr std::array<std::string_view, 3> tokens = {"free", "Purchased", "AdsToken"};
constexpr std::array<std::string_view, 4> wheelSources = {"none", "mainmenu", "spinicon", "minigame"};
// Whole event names, not parameters: a game beyond the three would send an event called "error".
constexpr std::array<std::string_view, 3> howToPlayEvents = {
    "pw_tutorial_all_fives_shown", "pw_tutorial_draw_game_shown", "pw_tutorial_block_game_shown"};
constexpr std::array<std::string_view, 3> howToPlayCompleteEvents = {
    "pw_tutorial_all_fives_complete", "pw_tutorial_draw_game_complete", "pw_tutorial_block_game_complete"};
constexpr std::array<std::string_view, 13> steps = {"zero", "one",   "two",   "three", "four",   "five",  "six",
                                                    "seven", "eight", "nine", "ten",   "eleven", "twelve"};

struct PurchaseScreen {
    UniversalDialogType dialogType;
    std::string_view name;
};
// Searched by dialog type, not by position, so the order is free. A type that isn't listed sends
// no show event.
constexpr std::array purchaseScreens = {
    PurchaseScreen{UniversalDialogType::UpsellRoomTier1, "upsell_screen_room_1"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier2, "upsell_screen_room_2"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier3, "upsell_screen_room_3"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier4, "upsell_screen_room_4"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier5, "upsell_screen_room_5"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier6, "upsell_screen_room_6"},
    PurchaseScreen{UniversalDialogType::UpsellTokensTier1, "upsell_screen_token_1"},
    PurchaseScreen{UniversalDialogType::UpsellGoldBonesTier1, "upsell_screen_gold_bone_1"},
};

// The three kinds of bundle are reported as one. A currency without a case keeps its enum name
// behind "error", so that it can still be told apart in the data.
std::string CurrencyText(StoreBuyableItem currency) {
    switch (currency) {
    case StoreBuyableItem::Item: return "item";
    case StoreBuyableItem::Avatar: return "avatar";
    case StoreBuyableItem::ChatPack: return "chat_pack";
    case StoreBuyableItem::GoldBones: return "gold_bone";
    case StoreBuyableItem::DominoChips: return "domino_chips";
    case StoreBuyableItem::RealCash: return "real_cash";
    case StoreBuyableItem::Token: return "token";
    case StoreBuyableItem::Bundle:
    case StoreBuyableItem::Bundle_new:
    case StoreBuyableItem::Bundle_982: return "bundle";
    default: return fmt::format("error {}", EnumNames<StoreBuyableItem>::Of(currency));
    }
}

}

void AnalyticsManager::Fields(FieldList& f) {
    f("helper", helper);
}

void AnalyticsManager::Created() {
    // The first manager created stays the instance; a later one doesn't replace it.
    if (!I) I = this;
}

void AnalyticsManager::SetUserId(const std::string& id) {
    const Ref<IAnalytics> analytics = Services::Get<IAnalytics>();
    // An empty id is held back, so that it can't overwrite one set before.
    if (I && analytics && !id.empty()) analytics->SetUserId(id);
}

void AnalyticsManager::SetUserProperty(const std::string& name, const std::string& value) {
    const Ref<IAnalytics> analytics = Services::Get<IAnalytics>();
    if (I && analytics) analytics->SetUserProperty(name, value);
}

void AnalyticsManager::SendEvent(const std::string& eventName,
                                 const std::vector<AnalyticParameter>& parameters) {
    const Ref<IAnalytics> analytics = Services::Get<IAnalytics>();
    if (I && analytics) analytics->LogEvent(eventName, parameters);
}

void AnalyticsManager::DebugNewPlayer(int step) {
    // Sent only while the player has no token; once there is one, these steps go silent.
    if (SocialWrapperBase::GetToken().empty()) SendEvent(fmt::format("pw_debug_new_player_{}", step));
}

void AnalyticsManager::SetRegistrationFlow(const std::string& flow) {
    SetUserProperty("pw_registration_flow", flow);
    // The property above takes the flow as it is, while the event name is limited to three
    // endings. A flow "c" is stored as "c" but sent as pw_registration_flow_default.
    SendEvent("pw_registration_flow_" + (flow == "a" || flow == "b" ? flow : "default"));
}

void AnalyticsManager::SetOnBoardingFlow(const std::string& flow) {
    // Here "b" counts as default as well, unlike in SetRegistrationFlow.
    SendEvent(flow == "a" ? "pw_onboarding_flow_a" : "pw_onboarding_flow_default");
}

void AnalyticsManager::SetRegistrationAvatarId(const std::string& avatarId) {
    SetUserProperty("pw_registration_avatar_id", avatarId);
    // The event carries no parameter; the chosen id is found in the user property alone.
    SendEvent("pw_registration_avatar_id");
}

void AnalyticsManager::ChooseRoomEvent(const std::string& templateId) {
    SendEvent("pw_choose_room", {{"template_id", templateId}});
}

void AnalyticsManager::MatchmakingEndEvent(ResultType result, double seconds) {
    SendEvent("pw_matchmaking_end", {{"result", TextOf(results, result)}, {"time", seconds}});
}

void AnalyticsManager::MatchDisconnectEvent(DisconnectType type) {
    SendEvent("pw_match_disconnect", {{"reason", TextOf(disconnects, type)}});
}

void AnalyticsManager::DoTurn(double seconds, const std::string& roomId, SceneType scene,
                              bool isFirstDoubleSix) {
    const std::string_view name = EnumNames<SceneType>::Of(scene);
    // The first double six changes the event's name but not its parameters, so both kinds of turn
    // can be compared field by field.
    SendEvent(isFirstDoubleSix ? "pw_turn_first_double_six" : "pw_turn",
              {{"time", seconds}, {"room_id", roomId}, {"scene_name", std::string(name)}});
}

void AnalyticsManager::LevelUp(int newLevel, const std::optional<std::string>& timePreviousLevelUp) {
    std::vector<AnalyticParameter> parameters{{"new_level", newLevel}};
    // Without an earlier level-up the parameter is left out instead of being sent empty.
    if (timePreviousLevelUp) parameters.push_back({"time_previous_level_up", *timePreviousLevelUp});
    SendEvent("level_gained", parameters);
}

void AnalyticsManager::EarnVirtualCurrency(std::int64_t amount, const std::string& type,
                                           const std::string& source) {
    SendEvent("earn_virtual_currency",
              {{"amount", amount}, {"currency", type}, {"pw_currency_gain", source}});
}

void AnalyticsManager::ItemPurchaseEvent(const std::string& item, StoreBuyableItem currency,
                                         std::int64_t amount, const std::string& source) {
    SendEvent("pw_item_purchase", {{"item", item},
                                   {"currency", CurrencyText(currency)},
                                   {"amount", amount},
                                   {"purchase_source", source}});
}

void AnalyticsManager::UpsellScreenShowEvent(UniversalDialogType dialogType, const std::string& productId) {
    const auto screen = std::ranges::find(purchaseScreens, dialogType, &PurchaseScreen::dialogType);
    if (screen == purchaseScreens.end()) return;
    SendEvent("pw_upsell_screen_show", {{"purchase_screen", std::string(screen->name)}, {"item", productId}});
}

void AnalyticsManager::MiniGameRewardEvent(MiniGameType miniGame, TokenType token, StoreBuyableItem currency,
                                           std::int64_t amount) {
    // Where the wheel was opened from isn't passed in but read from the stored data at this
    // moment, so it has to be set before the reward is reported. It goes along with the other mini
    // games too, not just with the wheel.
    const SpinWheelFromClicked from = Services::Get<IDataService>()->MiniGames().SpinWheelFromClicked;
    SendEvent("pw_minigame_reward", {{"mini_game", TextOf(miniGames, miniGame)},
                                     {"token", TextOf(tokens, token)},
                                     {"currency", CurrencyText(currency)},
                                     {"amount", amount},
                                     {"from", TextOf(wheelSources, from)}});
}

void AnalyticsManager::SendChangedName(const std::string& oldName, const std::string& newName,
                                       bool registration) {
    SendEvent(
        "pw_username_changed",
        {{"oldName", oldName}, {"newName", newName}, {"from", registration ? "registration" : "profile"}});
}

void AnalyticsManager::SendTutorialShown(DominoMatchType game) {
    SendEvent(TextOf(howToPlayEvents, game));
}

void AnalyticsManager::SendTutorialComplete(DominoMatchType game) {
    SendEvent(TextOf(howToPlayCompleteEvents, game));
}

void AnalyticsManager::GameTutorialStepEvent(int step) {
    // Sent on each call, also for a step seen before; TutorialStepEvent below filters repeats.
    SendEvent("pw_tutorial_game_step_" + TextOf(steps, step));
}

void AnalyticsManager::TutorialStepEvent(int step) {
    // Only a page further than the last one counts. The helper starts at -1, so page 0 is sent;
    // after page 3, going back to 2 or opening 3 again sends nothing, while a jump to 5 sends
    // "five" and leaves 4 unsent for good. The manager needs its helper assigned for this.
    if (!I || I->helper->LatestTutorialStep >= step) return;
    I->helper->LatestTutorialStep = step;
    SendEvent("pw_tutorial_step_" + TextOf(steps, step));
}
