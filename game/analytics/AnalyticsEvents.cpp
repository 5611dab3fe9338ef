/*
 * Turns what happens in the game into named events with parameters. Enum values are spelled
 * through the tables and helpers at the top, further details are read from the data service, and
 * the result goes to SendEvent. Some events keep state between calls: the latest tutorial step and
 * the last upsell live with the AnalyticsManager, the day of the last chips report in the
 * preferences. UpsellScreenShowEvent has to come before EndUpsellScreen, which repeats the name it
 * stored.
 */
#include "game/analytics/AnalyticsEvents.h"

#include "engine/scene/Clock.h"
#include "engine/scene/EnumNames.h"
#include "engine/store/Preferences.h"
#include "game/ads/AdManagerBase.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/IntExtensions.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/DuringFirstDaysAfterRegistration.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <date/date.h>
#include <string_view>

namespace {

// Looked up anew at each call and dereferenced at once, so the data service must be registered
// before an event that reads from it is sent.
IDataService& Data() {
    return *Services::Get<IDataService>();
}

// --- How events spell the game's values. One that they do not know is an "error".

template<std::size_t count, class Enum>
std::string TextOf(const std::array<std::string_view, count>& texts, Enum value) {
    // A negative value turns into a huge index here and fails the same test as one past the end.
    // With three texts, 2 gives the third and 3 gives "error".
    const auto index = static_cast<std::size_t>(value);
    return std::string(index < count ? texts[index] : "error");
}

// By its name in the code: RockNRoll is "rock_n_roll".
template<class Enum>
std::string Spelled(Enum value) {
    // Each capital is lowered and gets an underscore before it, unless it opens the text.
    // Neighbouring capitals are split too: "HTTPError" would become "h_t_t_p_error". Digits pass
    // unchanged.
    std::string text;
    for (const char letter : EnumNames<Enum>::Of(value)) {
        // The character functions are defined only for unsigned char values and EOF, so a plain
        // char, which may be negative, is converted first.
        const auto code = static_cast<unsigned char>(letter);
        if (std::isupper(code) != 0 && !text.empty()) text += '_';
        text += static_cast<char>(std::tolower(code));
    }
    return text.empty() ? "error" : text;
}

// A position in these tables is the enum's numeric value. An enumerator inserted in the middle
// needs its text at the same place, or the later ones are told under the wrong name.
constexpr std::array<std::string_view, 4> miniGames = {"hi_lo", "spinwheel", "scratcher", "premium_spin"};
// The mixed capitals are part of what is told; evening them out would start new values in the
// reports.
constexpr std::array<std::string_view, 3> tokens = {"free", "Purchased", "AdsToken"};
constexpr std::array<std::string_view, 4> wheelSources = {"none", "mainmenu", "spinicon", "minigame"};
// By DominoMatchType.
constexpr std::array<std::string_view, 3> games = {"allfive", "draw", "block"};
// Used inside event names: value 0 leads to pw_match_start, value 1 to pw_draw_start.
constexpr std::array<std::string_view, 3> matches = {"match", "draw", "block"};
constexpr std::array<std::string_view, 3> tutorials = {"all_fives", "draw_game", "block_game"};

// Cases are listed by hand because some spellings differ from the enumerator. GoldBones loses its
// plural, and the two numbered or renamed bundles are told as "bundle", just as Bundle itself is.
std::string GetStoreBuyableItem(StoreBuyableItem item) {
    switch (item) {
    case StoreBuyableItem::GoldBones: return "gold_bone";
    case StoreBuyableItem::Item:
    case StoreBuyableItem::Avatar:
    case StoreBuyableItem::ChatPack:
    case StoreBuyableItem::DominoChips:
    case StoreBuyableItem::RealCash:
    case StoreBuyableItem::Token:
    case StoreBuyableItem::Bundle: return Spelled(item);
    case StoreBuyableItem::Bundle_new:
    case StoreBuyableItem::Bundle_982: return "bundle";
    // The enumerator's name stays in the text, so the reports show which item had no spelling.
    default: return fmt::format("error {}", EnumNames<StoreBuyableItem>::Of(item));
    }
}

// Pairs the game's short name for a login network with the one that events use, as "fb" with
// "facebook".
struct Name {
    std::string_view known;
    std::string_view told;
};
constexpr std::array loginNetworks = {Name{"guest", "guest"}, Name{"fb", "facebook"},
                                      Name{"gp", "google_play"}, Name{"gc", "game_center"}};

// Searched by dialog and not by position, so unlike the tables above its order is free.
struct PurchaseScreen {
    UniversalDialogType dialogType;
    std::string_view name;
};
// A dialog has to be listed here to be reported: UpsellScreenShowEvent sends nothing for one it
// cannot find.
constexpr std::array purchaseScreens = {
    PurchaseScreen{UniversalDialogType::UpsellRoomTier1, "upsell_screen_room_1"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier2, "upsell_screen_room_2"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier3, "upsell_screen_room_3"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier4, "upsell_screen_room_4"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier5, "upsell_screen_room_5"},
    PurchaseScreen{UniversalDialogType::UpsellRoomTier6, "upsell_screen_room_6"},
    PurchaseScreen{UniversalDialogType::UpsellTokensTier1, "upsell_screen_token_1"},
    PurchaseScreen{UniversalDialogType::UpsellGoldBonesTier1, "upsell_screen_gold_bone_1"},
    PurchaseScreen{UniversalDialogType::SorryLoserBundle, "upsell_screen_sorry_loser"},
    PurchaseScreen{UniversalDialogType::StarterBundle, "starter_bundle"},
    PurchaseScreen{UniversalDialogType::StarterBundleTier1, "starter_bundle_1"},
    PurchaseScreen{UniversalDialogType::StarterBundleTier2, "starter_bundle_2"},
    PurchaseScreen{UniversalDialogType::StarterBundleTier3, "starter_bundle_3"},
    PurchaseScreen{UniversalDialogType::NewRoomsOffer, "new_rooms_offer"},
    PurchaseScreen{UniversalDialogType::NoAdsDialog, "no_ads"},
    PurchaseScreen{UniversalDialogType::NextRoom, "next_room"},
};

// --- Adverts, by where they were asked for

constexpr std::array<std::string_view, 8> interstitials = {
    "pw_ad_i_match",     "pw_ad_i_match_robot",      "pw_ad_i_leave_match",          "pw_ad_i_play_again",
    "pw_ad_i_mini_game", "pw_ad_i_play_again_robot", "pw_ad_i_shown_between_rounds", "pw_ad_i_match"};

// The event for showing a video and the one for having earned its reward.
struct RewardAd {
    std::string_view start;
    std::string_view rewarded;
};
// Stands at three places in the table below and is also the answer for a source that is absent or
// unknown.
constexpr RewardAd freeChipsAd = {"pw_ad_r_free_chips", "pw_ad_r_ok_free_chips"};
// Ordered by the value of RewardAdSourceType. The last five use one name for both moments, so
// their starts and rewards are counted together.
constexpr std::array rewardAds = {
    RewardAd{"pw_ad_r_spinwheel", "pw_ad_r_ok_spinwheel"},
    freeChipsAd,
    RewardAd{"pw_ad_r_after_match", "pw_ad_r_ok_after_match"},
    RewardAd{"pw_ad_r_leaver_low", "pw_ad_r_ok_leaver_low"},
    RewardAd{"pw_ad_r_leaver_high", "pw_ad_r_ok_leaver_high"},
    RewardAd{"pw_ad_r_online_match", "pw_ad_r_ok_online_match"},
    RewardAd{"pw_ad_r_robot_match", "pw_ad_r_ok_robot_match"},
    RewardAd{"pw_ad_r_online_next", "pw_ad_r_ok_online_next"},
    RewardAd{"pw_ad_r_robot_next", "pw_ad_r_ok_robot_next"},
    freeChipsAd,
    freeChipsAd,
    RewardAd{"pw_ad_r_round_summary", "pw_ad_r_round_summary"},
    RewardAd{"pw_ad_r_rewards_spin_wheel", "pw_ad_r_rewards_spin_wheel"},
    RewardAd{"pw_ad_r_free_chips_game", "pw_ad_r_free_chips_game"},
    RewardAd{"pw_ad_r_refund_match_result", "pw_ad_r_refund_match_result"},
    RewardAd{"pw_ad_r_scratcher_match_result", "pw_ad_r_scratcher_match_result"},
};

const RewardAd& RewardAdOf(std::optional<RewardAdSourceType> source) {
    // No source takes the index 16, one past the end, and so falls to the free chips pair like an
    // unknown one. The result refers to constants, so callers may keep it.
    const std::size_t index = source ? static_cast<std::size_t>(*source) : rewardAds.size();
    return index < rewardAds.size() ? rewardAds[index] : freeChipsAd;
}

// --- Matches

AnalyticParameters Describe(const CountedMatch& match) {
    // The part that the start and the end of a match have in common.
    return {{"scene_name", Spelled(match.scene)},
            {"opponent", Spelled(match.opponent)},
            {"match", Spelled(match.kind)}};
}

AnalyticParameters DescribeStart(const CountedMatch& match) {
    AnalyticParameters parameters = Describe(match);
    // Under "time" the start events tell how long loading took, whereas MatchCompleteEvent uses
    // the same key for the seconds it is given.
    parameters.push_back({"time", match.loadingTime});
    return parameters;
}

// Appends to the caller's list, so what is already there stays. The number of players comes from
// the caller, the number of real ones from the current match.
void AddPlayers(AnalyticParameters& parameters, int players) {
    const MatchData& match = Data().Match();
    parameters.push_back({"players_count", players});
    // Sent as a double, which holds whole numbers exactly up to 2^53.
    parameters.push_back({"chips_amount", static_cast<double>(Data().User().dominoChipsAmount)});
    parameters.push_back({"real_players_count", static_cast<std::int64_t>(match.RealPlayerCount())});
    parameters.push_back({"bot_type", match.BotType()});
}

std::string MatchEvent(std::string_view what) {
    // The kind of game is read from the offline room when the event is sent. A value of 2 with
    // "complete" gives pw_block_complete, and one outside the table gives pw_error_complete.
    return fmt::format("pw_{}_{}", TextOf(matches, Data().OfflineRoom().DominoType()), what);
}

AnalyticParameters DescribeTurn(double seconds, const std::string& roomId, SceneType scene) {
    return {{"time", seconds}, {"room_id", roomId}, {"scene_name", Spelled(scene)}};
}

// Pages count from 1, so these are also the numbers of the last pages.
constexpr int drawPages = 2, blockPages = 5;

void TellPage(std::string_view game, int page, int pages) {
    // A page out of range is dropped silently: of two draw pages, 2 sends pw_draw_tutorial_2_view
    // and 3 sends nothing.
    if (page >= 1 && page <= pages)
        AnalyticsEvents::SendEvent(fmt::format("pw_{}_tutorial_{}_view", game, page));
}

void TellPagePress(std::string_view game, int page, int pages) {
    if (page < 1 || page > pages) return;
    // The last page has a different button, so on block page 5 "play_now" is told and on pages 1
    // to 4 "continue".
    AnalyticsEvents::SendEvent(fmt::format("pw_{}_tutorial_{}_action", game, page),
                               {{"button_pressed", page == pages ? "play_now" : "continue"}});
}

}

// --- Matches

void AnalyticsEvents::MatchmakingOpenEvent(SceneType scene) {
    SendEvent("pw_matchmaking_open", {{"scene_name", Spelled(scene)}});
}

void AnalyticsEvents::MatchmakingEndEvent(ResultType result, double seconds) {
    SendEvent("pw_matchmaking_end", {{"result", Spelled(result)}, {"time", seconds}});
}

// Builds the list in layers: the match and its loading time, then the players, then the bot's
// settings where they apply.
void AnalyticsEvents::MatchStartEvent(const CountedMatch& match, int players) {
    AnalyticParameters parameters = DescribeStart(match);
    AddPlayers(parameters, players);
    // Matches against other opponents go without these two keys, so no made-up zeros enter the
    // averages.
    if (match.opponent == OpponentType::OnlineBot) {
        parameters.push_back({"bot_difficulty", Data().Match().BotDifficulty});
        parameters.push_back({"winRate", Data().Match().WinRate});
    }
    SendEvent(MatchEvent("start"), parameters);
}

void AnalyticsEvents::MatchNextRoundEvent(const CountedMatch& match) {
    // Rounds share one event name whatever the kind of game, unlike the start and the end of a
    // match.
    SendEvent("pw_nextRound_start", DescribeStart(match));
}

void AnalyticsEvents::MatchCompleteEvent(const CountedMatch& match, double seconds, int rounds, bool isWon,
                                         int players) {
    AnalyticParameters parameters = Describe(match);
    // Here "count" is the number of rounds played, not of matches.
    parameters.push_back({"count", rounds});
    parameters.push_back({"time", seconds});
    parameters.push_back({"result", isWon ? "won" : "lost"});
    AddPlayers(parameters, players);
    SendEvent(MatchEvent("complete"), parameters);
}

void AnalyticsEvents::MatchesStartEvent(int matches, const CountedMatch& match) {
    // The number becomes part of the name, so 5 gives pw_5_matches_start. Each different number
    // makes a new event, and choosing which ones to report is left to the caller.
    SendEvent(fmt::format("pw_{}_matches_start", matches), DescribeStart(match));
}

void AnalyticsEvents::MatchCompleteEventAdditional(int matches) {
    // Only these milestones are told, so the method can be called after each match with the
    // running total.
    if (matches != 1 && matches != 10 && matches != 15 && matches != 20) return;
    // Padded to two digits: 1 gives MatchComplete01 and 15 gives MatchComplete15.
    SendEvent(fmt::format("MatchComplete{:02}", matches));
    if (matches != 10) return;
    const UserData& user = Data().User();
    // The shorter span is asked first, so a player who is within both counts under 3days alone.
    // One who is past both gets only MatchComplete10.
    if (DuringFirst3DaysAfterRegistrationCondition(user).Condition()) {
        SendEvent("MatchComplete10_3days");
    } else if (DuringFirst7DaysAfterRegistrationCondition(user).Condition()) {
        SendEvent("MatchComplete10_7days");
    }
}

void AnalyticsEvents::MatchDisconnectEvent(DisconnectType type) {
    SendEvent("pw_match_disconnect", {{"reason", Spelled(type)}});
}

void AnalyticsEvents::DoTurn(double seconds, const std::string& roomId, SceneType scene,
                             bool isFirstDoubleSix) {
    // The first double six replaces the usual event and does not add to it, so the total of turns
    // is the sum of both.
    SendEvent(isFirstDoubleSix ? "pw_turn_first_double_six" : "pw_turn",
              DescribeTurn(seconds, roomId, scene));
}

void AnalyticsEvents::DoPostTurn(double seconds, const std::string& roomId, SceneType scene) {
    SendEvent("pw_post_turn", DescribeTurn(seconds, roomId, scene));
}

// --- Account and connection

void AnalyticsEvents::DebugNewPlayer(int step) {
    // A stored token means the account is already known. The steps are told only while there is
    // none, so they fall silent once one has been saved.
    if (StoredAccount::GetToken().empty()) SendEvent(fmt::format("pw_debug_new_player_{}", step));
}

void AnalyticsEvents::SetRegistrationFlow(const std::string& flow) {
    // The property keeps the flow as given, while the event folds unknown ones together: "c" sets
    // the property to "c" but sends pw_registration_flow_default.
    SetUserProperty("pw_registration_flow", flow);
    SendEvent("pw_registration_flow_" + (flow == "a" || flow == "b" ? flow : "default"));
}

void AnalyticsEvents::SetOnBoardingFlow(const std::string& flow) {
    // Only "a" has its own event here; "b" counts as default, and no property is set.
    SendEvent(flow == "a" ? "pw_onboarding_flow_a" : "pw_onboarding_flow_default");
}

void AnalyticsEvents::SetRegistrationAvatarId(const std::string& avatarId) {
    // The id itself goes into the property, and the event only marks that it was set.
    SetUserProperty("pw_registration_avatar_id", avatarId);
    SendEvent("pw_registration_avatar_id");
}

void AnalyticsEvents::SendChangedName(const std::string& oldName, const std::string& newName,
                                      bool registration) {
    SendEvent(
        "pw_username_changed",
        {{"oldName", oldName}, {"newName", newName}, {"from", registration ? "registration" : "profile"}});
}

void AnalyticsEvents::LevelUp(int newLevel, const std::optional<std::string>& timePreviousLevelUp) {
    AnalyticParameters parameters{{"new_level", newLevel}};
    // Without an earlier time the key is left out altogether, which keeps it apart from an empty
    // text.
    if (timePreviousLevelUp) parameters.push_back({"time_previous_level_up", *timePreviousLevelUp});
    SendEvent("level_gained", parameters);
}

void AnalyticsEvents::TryToSendPlayerChips() {
    // The time is cut down to the day in UTC, so a new day starts at midnight UTC wherever the
    // player is. The zeros in the format are plain text.
    const std::string today =
        date::format("%m/%d/%Y 00:00:00", std::chrono::floor<std::chrono::days>(Clock::UtcNow()));
    if (Preferences::Text(AnalyticsManager::TodayKey) == today) return;
    // The day is stored before sending, and a second call on the same day stops at the test above.
    Preferences::SetText(AnalyticsManager::TodayKey, today);
    SendEvent("pw_daily_launch_domino_chips",
              {{"chips_amount", static_cast<double>(Data().User().dominoChipsAmount)}});
}

void AnalyticsEvents::Permission(const std::string& name, bool isGranted) {
    // The event carries no answer of its own, so whether the permission was granted is found only
    // in the property.
    SetUserProperty(name, isGranted ? "granted" : "not_granted");
    SendEvent(name);
}

// --- Learning the game

void AnalyticsEvents::GameTutorialStepEvent(int step) {
    // Sends at each call, with no memory of the steps already told, unlike TutorialStepEvent.
    SendEvent("pw_tutorial_game_step_" + IntExtensions::ToWordString(step));
}

void AnalyticsEvents::TutorialStepEvent(int step) {
    const Ref<AnalyticsManager> manager = AnalyticsManager::I;
    // Steps only go upwards. With 3 as the latest, 2 and 3 send nothing, while 5 is sent and
    // becomes the latest, after which 4 is dropped too. Without a manager there is nowhere to
    // remember this, so the method returns before touching the helper.
    if (!manager || step <= manager->helper->LatestTutorialStep) return;
    manager->helper->LatestTutorialStep = step;
    SendEvent("pw_tutorial_step_" + IntExtensions::ToWordString(step));
}

void AnalyticsEvents::SendTutorialShown(DominoMatchType game) {
    SendEvent(fmt::format("pw_tutorial_{}_shown", TextOf(tutorials, game)));
}

void AnalyticsEvents::SendTutorialComplete(DominoMatchType game) {
    SendEvent(fmt::format("pw_tutorial_{}_complete", TextOf(tutorials, game)));
}

void AnalyticsEvents::SendNewOnboardingChooseGameAction(DominoMatchType game) {
    // The game is a parameter here, in the spelling of the games table, while the tutorial events
    // above carry it in their names.
    SendEvent("pw_choose_game_action", {{"game_chosen", TextOf(games, game)}});
}

void AnalyticsEvents::SendNewOnboardingDrawTutorialView(int page) {
    TellPage("draw", page, drawPages);
}
void AnalyticsEvents::SendNewOnboardingDrawTutorialAction(int page) {
    TellPagePress("draw", page, drawPages);
}
void AnalyticsEvents::SendNewOnboardingBlockTutorialView(int page) {
    TellPage("block", page, blockPages);
}
void AnalyticsEvents::SendNewOnboardingBlockTutorialAction(int page) {
    TellPagePress("block", page, blockPages);
}

// --- Adverts

std::string AnalyticsEvents::GetInterstitialStartEventName(InterstitialSourceType source) {
    const auto index = static_cast<std::size_t>(source);
    // A source beyond the table is told as the first entry, pw_ad_i_match, so the caller gets a
    // usable name in any case.
    return std::string(index < interstitials.size() ? interstitials[index] : interstitials.front());
}

void AnalyticsEvents::SpecificInterstitialAdEvent(InterstitialSourceType source,
                                                  const AnalyticParameters& parameters) {
    // Sends an event only for the sources listed; for the others nothing is sent from here.
    switch (source) {
    case InterstitialSourceType::MatchPlayerFromMainMenu:
    case InterstitialSourceType::PlayAgain: return SendEvent("ad_on_start_of_the_match", parameters);
    case InterstitialSourceType::LeaveMatch: return SendEvent("ad_on_finish_of_the_match", parameters);
    // The parameters are left out here. SpecificRewardedAdEvent sends this same event for the
    // premium spin wheel, so its count covers both.
    case InterstitialSourceType::MiniGames: return SendEvent("pw_ad_r_premiumspin");
    default: return;
    }
}

std::string AnalyticsEvents::GetRewardAdStartEventName(std::optional<RewardAdSourceType> source) {
    return std::string(RewardAdOf(source).start);
}
std::string AnalyticsEvents::GetRewardAdRewardedEventName(std::optional<RewardAdSourceType> source) {
    return std::string(RewardAdOf(source).rewarded);
}

void AnalyticsEvents::ShowRewardAd(std::optional<RewardAdSourceType> source) {
    // An absent source is not equal to FreeChipsNewWindow, so it passes the test and is told as
    // free chips.
    if (source != RewardAdSourceType::FreeChipsNewWindow) SendEvent(GetRewardAdStartEventName(source));
}
void AnalyticsEvents::RewardAdRewarded(std::optional<RewardAdSourceType> source) {
    // Leaves out the same source as ShowRewardAd, so a video without a start event has no reward
    // event either.
    if (source != RewardAdSourceType::FreeChipsNewWindow) SendEvent(GetRewardAdRewardedEventName(source));
}

void AnalyticsEvents::SpecificRewardedAdEvent(RewardAdSourceType source) {
    // These names are the same at each call, and a source other than these two sends nothing.
    if (source == RewardAdSourceType::Spinwheel) SendEvent("ad_for_spin");
    if (source == RewardAdSourceType::PremiumSpinWheel) SendEvent("pw_ad_r_premiumspin");
}

void AnalyticsEvents::ProfileVideoWatchSendEvent(const std::string& loginNetwork, double chips) {
    // Compares the known names only. A network that is not listed gives the end of the table,
    // which has to be tested before its told name is read.
    const auto network = std::ranges::find(loginNetworks, loginNetwork, &Name::known);
    SendEvent("pw_video_watch_profile",
              {{"social_network", std::string(network == loginNetworks.end() ? "" : network->told)},
               {"domino_chips", chips}});
}

// --- Currencies, the store and its offers

void AnalyticsEvents::EarnVirtualCurrency(std::int64_t amount, const std::string& type,
                                          const std::string& source) {
    SendEvent("earn_virtual_currency",
              {{"amount", amount}, {"currency", type}, {"pw_currency_gain", source}});
}

void AnalyticsEvents::SpendVirtualCurrency(std::int64_t amount, const std::string& type,
                                           const std::string& source) {
    SendEvent("spend_virtual_currency",
              {{"amount", amount}, {"currency", type}, {"pw_currency_gain", source}});
}

void AnalyticsEvents::MiniGameRewardEvent(MiniGameType miniGame, TokenType token, StoreBuyableItem currency,
                                          std::int64_t amount) {
    // Where the wheel was opened from is not passed in but read when the event is sent, so that
    // value must still belong to this reward.
    SendEvent("pw_minigame_reward",
              {{"mini_game", TextOf(miniGames, miniGame)},
               {"token", TextOf(tokens, token)},
               {"currency", GetStoreBuyableItem(currency)},
               {"amount", amount},
               {"from", TextOf(wheelSources, Data().MiniGames().SpinWheelFromClicked)}});
}

void AnalyticsEvents::ItemPurchaseEvent(const std::string& item, StoreBuyableItem currency,
                                        std::int64_t amount, const std::string& source) {
    SendEvent("pw_item_purchase", {{"item", item},
                                   {"currency", GetStoreBuyableItem(currency)},
                                   {"amount", amount},
                                   {"purchase_source", source}});
}

void AnalyticsEvents::UpsellScreenShowEvent(UniversalDialogType dialogType, const std::string& productId,
                                            const std::string& roomName) {
    const Ref<AnalyticsManager> manager = AnalyticsManager::I;
    const auto screen = std::ranges::find(purchaseScreens, dialogType, &PurchaseScreen::dialogType);
    // Returns before anything is stored, so a dialog that is not listed leaves the previous upsell
    // in place for EndUpsellScreen.
    if (!manager || screen == purchaseScreens.end()) return;
    // The whole record is replaced at once, so no field of an earlier offer remains. The chips are
    // those the player has when the screen opens.
    manager->upsellAnalyticData = {
        .upsellName = std::string(screen->name),
        .roomName = roomName.empty() ? "" : Spelled(RoomThemes::TypeOf(roomName)),
        .productId = productId,
        .chips = Data().User().dominoChipsAmount,
    };
    // The parameters are taken from the stored record, so what is sent and what is remembered
    // agree.
    SendEvent("pw_upsell_screen_show", manager->upsellAnalyticData.Params());
}

void AnalyticsEvents::EndUpsellScreen(const std::string& eventName) {
    // The caller names the event, and the screen is the one last stored, so this has to come
    // before another offer is shown.
    if (const Ref<AnalyticsManager> manager = AnalyticsManager::I)
        SendEvent(eventName, {{"purchase_screen", manager->upsellAnalyticData.upsellName}});
}
