/*
 * Turns what happens in the game into named analytics events, through static calls that need no
 * object at hand. The inline methods put an event's name and its parameter keys together and pass
 * them to SendEvent, which hands them to the present AnalyticsManager, and that one tells its
 * services. The class has no data members, so an inline method sends again whenever it is called,
 * and what may be told once is for the caller to remember. Statistics are gathered under the exact
 * text of a name, with or without pw_, so a changed letter starts a new event.
 */
#pragma once
#include "game/analytics/AnalyticsTypes.h"
#include "game/data/DominoMatchType.h"
#include "game/data/MiniGamesWinData.h"
#include "game/ui/UniversalDialogType.h"

#include <cstdint>
#include <optional>
#include <string>

// The underlying type makes these complete types, so they can be passed by value and held in
// std::optional below without their full definitions. It has to agree with the definition of each
// enum, or the program does not compile.
enum class InterstitialSourceType : std::uint8_t;
enum class RewardAdSourceType : std::uint8_t;

// Everything that is counted. An event can be told at any time: where there is no AnalyticsManager, nobody
// hears of it.
//
//     AnalyticsManager::ChooseRoomEvent(roomData.TemplateId());
class AnalyticsEvents {
public:
    // The way out for the inline methods below. The manager copies the parameters and adds the
    // advertising id under "aaid" at the end, so a caller who passes that key himself sends it
    // twice. A service that cannot send at this moment is passed over, and the event is not kept
    // for it.
    static void SendEvent(const std::string& eventName, const AnalyticParameters& parameters = {});
    // What is known of the player, beside his events.
    static void SetUserProperty(const std::string& name, const std::string& value);

    // --- Matches

    static void MatchmakingOpenEvent(SceneType scene);
    // The seconds run from the opening of the search to its end. AnalyticsHelper tells this event
    // where it has told the opening, so a search for an offline or tutorial match has neither of
    // the two.
    static void MatchmakingEndEvent(ResultType result, double seconds);
    static void ChooseRoomEvent(const std::string& templateId) {
        SendEvent("pw_choose_room", {{"template_id", templateId}});
    }
    // AnalyticsHelper passes a copy of its match in which the scene is that of the room, and as
    // players the seats at the table, bots included. The milestones of MatchesStartEvent get the
    // match without that change of scene.
    static void MatchStartEvent(const CountedMatch& match, int players);
    // Told from the second round on. The match is worked out anew before it, so an opponent who
    // was replaced by a bot in the meantime shows in this event.
    static void MatchNextRoundEvent(const CountedMatch& match);
    // The seconds count from OnMatchStart. The rounds start at 1 there and grow by one with each
    // round start that follows, so a match with two more round starts is told with 3.
    static void MatchCompleteEvent(const CountedMatch& match, double seconds, int rounds, bool isWon,
                                   int players);
    // A player has started so many: 10, 15 or 20.
    static void MatchesStartEvent(int matches, const CountedMatch& match);
    // He has played so many to their end. Some of these numbers are told, and whether he got there in his
    // first days.
    static void MatchCompleteEventAdditional(int matches);
    // Does not look at any count itself. AnalyticsHelper keeps a key in the preferences and calls
    // this once, when the match just finished brings the total to ten or more.
    static void TenMatchesCompleted() { SendEvent("pw_ten_matches_played"); }
    static void ZezedaRiravFirstMatchStartEvent() { SendEvent("pw_zezeda_rirav_first_match_start"); }
    static void ZezedaRiravFirstMatchCompleteEvent() { SendEvent("pw_zezeda_rirav_first_match_complete"); }
    static void MatchForfeitEvent() { SendEvent("pw_match_forfeit"); }
    static void MatchDisconnectEvent(DisconnectType type);
    static void MatchReconnectEvent() { SendEvent("pw_match_reconnect"); }
    static void MatchReconnectCancelEvent() { SendEvent("pw_match_reconnect_cancel"); }
    // How long the player has thought.
    static void DoTurn(double seconds, const std::string& roomId, SceneType scene, bool isFirstDoubleSix);
    static void DoPostTurn(double seconds, const std::string& roomId, SceneType scene);
    // The keys are the caller's own here, whereas the events around it name theirs in this class.
    // Whoever changes them has to look at the callers.
    static void SendEmotionUsed(const AnalyticParameters& parameters) {
        SendEvent("pw_taunt_used", parameters);
    }

    // --- Account and connection

    static void SendStartSession() { SendEvent("session_start"); }
    // Whole seconds, measured by the caller: nothing here remembers when SendStartSession was
    // called, and the two are not tied together.
    static void SendSessionComplete(std::int64_t seconds) {
        SendEvent("session_complete", {{"session_duration", seconds}});
    }
    static void NewPlayerEvent() { SendEvent("pw_new_player"); }
    static void SessionLoginEvent() { SendEvent("pw_session_log_in"); }
    static void LogInEvent() { SendEvent("pw_log_in"); }
    static void FacebookConnectEvent() { SendEvent("pw_social_connect", {{"social_network", "facebook"}}); }
    // Text and address go out as they are given, to every service that can send, so they should
    // hold nothing that is not meant to leave the game.
    static void FacebookContentShareEvent(const std::string& text, const std::string& url) {
        SendEvent("pw_content_share", {{"social_network", "facebook"}, {"text", text}, {"url", url}});
    }
    static void SetRegistrationFlow(const std::string& flow);
    static void SetOnBoardingFlow(const std::string& flow);
    static void SetRegistrationAvatarId(const std::string& avatarId);
    static void SendRegistrationView() { SendEvent("pw_registration_avatar_id_view"); }
    static void SendRegistrationAction() { SendEvent("pw_registration_avatar_id_action"); }
    static void SendChangedName(const std::string& oldName, const std::string& newName, bool registration);
    static void LevelUp(int newLevel, const std::optional<std::string>& timePreviousLevelUp);
    static void SendDailyLeaderBoardViewed(const std::string& place) {
        SendEvent("pw_dailyleaderboard_viewed", {{"place", place}});
    }
    // Once a day, of all the calls.
    static void TryToSendPlayerChips();

    // The steps of a new player's first load of the menu.
    static void DebugNewPlayer0() { DebugNewPlayer(0); }
    // The step itself is told by a private method, so from outside just the numbers 0 to 10 can be
    // sent. A further step needs a wrapper of its own here.
    static void DebugNewPlayer1() { DebugNewPlayer(1); }
    static void DebugNewPlayer2() { DebugNewPlayer(2); }
    static void DebugNewPlayer3() { DebugNewPlayer(3); }
    static void DebugNewPlayer4() { DebugNewPlayer(4); }
    static void DebugNewPlayer5() { DebugNewPlayer(5); }
    static void DebugNewPlayer6() { DebugNewPlayer(6); }
    static void DebugNewPlayer7() { DebugNewPlayer(7); }
    static void DebugNewPlayer8() { DebugNewPlayer(8); }
    static void DebugNewPlayer9() { DebugNewPlayer(9); }
    static void DebugNewPlayer10() { DebugNewPlayer(10); }

    static void RestartApp() { SendEvent("pw_restart_app"); }
    static void PauseApp() { SendEvent("pw_pause_app"); }
    static void ResumeApp() { SendEvent("pw_resume_app"); }
    static void SocketOpen() { SendEvent("pw_socket_open"); }
    static void SocketConnect() { SendEvent("pw_socket_connect"); }
    static void SocketClose(const std::string& reason) { SendEvent("pw_socket_close", {{"reason", reason}}); }
    static void SocketError(const std::string& reason) { SendEvent("pw_socket_error", {{"reason", reason}}); }

    // --- What the player allows

    static void NotificationPermission(bool isGranted) {
        Permission("pw_notifications_permission", isGranted);
    }
    // Here and for notifications the answer is handed to Permission as a flag. The permission_
    // events below have the answer in their name instead, so the caller chooses the method that
    // fits it.
    static void ATTrackingStatus(bool isGranted) { Permission("pw_attracking_status", isGranted); }
    static void PermissionPushAuthorized() { SendEvent("permission_push_authorized"); }
    static void PermissionPushDenied() { SendEvent("permission_push_denied"); }
    static void RequestPermissionATT() { SendEvent("request_permission_att"); }
    static void PermissionATTRestricted() { SendEvent("permission_att_restricted"); }
    static void PermissionATTDenied() { SendEvent("permission_att_denied"); }
    static void PermissionATTAuthorized() { SendEvent("permission_att_authorized"); }
    static void MaxTermsPrivacyPolicyFlow() { SendEvent("pw_max_terms_policy_flow"); }
    // The answer is the name of the event, and there is no parameter beside it. A player outside
    // the region is told too, as none_gdpr_region, so silence means that the question was not
    // reached and not that the answer was no.
    static void CallGdprRegionEvent(bool isGdpr) { SendEvent(isGdpr ? "gdpr_region" : "none_gdpr_region"); }
    static void CallConsentEvent(bool consents) {
        SendEvent(consents ? "ads_user_consent_authorized" : "ads_user_consent_denied");
    }

    // --- Learning the game

    // The first match: 0 to 9 are its phrases, 10 a refused move, 11 the last one, 12 its end.
    static void GameTutorialStepEvent(int step);
    // These belong to the first match, while pw_tutorial_was_shown and pw_tutorial_skipped below
    // belong to the pages. The names differ by one word, and taking one for the other mixes the
    // two counts.
    static void TutorialGameStartedEvent() { SendEvent("pw_tutorial_game_started"); }
    static void TutorialGameSkippedEvent() { SendEvent("pw_tutorial_game_skipped"); }
    static void TutorialPassedEvent() { SendEvent("pw_tutorial_passed"); }
    // The pages that explain the game, each told once while the game runs.
    static void TutorialStepEvent(int step);
    static void TutorialShownEvent() { SendEvent("pw_tutorial_was_shown"); }
    static void TutorialSkippedEvent() { SendEvent("pw_tutorial_skipped"); }
    // How to play a game: opened, and read to its last page.
    static void SendTutorialShown(DominoMatchType game);
    static void SendTutorialComplete(DominoMatchType game);

    // A new player is asked which game he wants to learn, and is shown it on some pages, counted from 1.
    static void SendNewOnboardingChooseGameView() { SendEvent("pw_choose_game_view"); }
    static void SendNewOnboardingChooseGameAction(DominoMatchType game);
    static void SendNewOnboardingPracticeRoundView() { SendEvent("pw_play_practice_round_view"); }
    // Sent as text and not as a flag: true becomes button_pressed = "yes", false becomes "no".
    // Both answers share one event, so the share of each can be read from the parameter.
    static void SendNewOnboardingPracticeRoundAction(bool yes) {
        SendEvent("pw_play_practice_round_action", {{"button_pressed", yes ? "yes" : "no"}});
    }
    static void SendNewOnboardingDrawTutorialView(int page);
    static void SendNewOnboardingDrawTutorialAction(int page);
    static void SendNewOnboardingBlockTutorialView(int page);
    static void SendNewOnboardingBlockTutorialAction(int page);

    // --- Friends, prizes and stars

    static void FriendsInviteSendEvent() { SendEvent("pw_friends_invite"); }
    static void FriendsChallengeSendEvent() { SendEvent("pw_friends_challenge"); }
    static void ChallengeFriendReceivedEvent() { SendEvent("pw_challenge_friend_received"); }
    static void ChallengeAcceptedEvent() { SendEvent("pw_challenge_accepted"); }
    static void ChallengeRejectedEvent() { SendEvent("pw_challenge_rejected"); }
    static void ChallengeLeftEvent() { SendEvent("pw_challenge_left"); }
    static void ChallengeLoadGameEvent() { SendEvent("pw_challenge_load_game"); }
    static void ChallengeJoinEvent() { SendEvent("pw_challenge_join"); }
    static void PrizePopupOpen(const std::string& id) {
        SendEvent("pw_prize_popup_open", {{"prize_id", id}});
    }
    // The opening of the window, the success and the failure carry the same id under the same key,
    // prize_id. That is what lets an opening be matched with its outcome, so the caller has to
    // pass one id through all three.
    static void PrizeOk(const std::string& id) { SendEvent("pw_prize_ok", {{"prize_id", id}}); }
    static void PrizeFail(const std::string& id) { SendEvent("pw_prize_fail", {{"prize_id", id}}); }
    // Stars and reason are sent as given. No range is checked here, and an empty reason still goes
    // out as a parameter.
    static void RateUs(int stars, const std::string& reason) {
        SendEvent("rate_us", {{"stars", stars}, {"reason", reason}});
    }
    static void RateUsShown() { SendEvent("rate_us_shown"); }
    static void RateUsStore() { SendEvent("rate_us_store"); }
    static void RateUsLater() { SendEvent("rate_us_later"); }

    // --- Adverts between two screens

    static std::string GetInterstitialStartEventName(InterstitialSourceType source);
    // The source is sent in the event's name alone. Two sources that were given the same name
    // could not be told apart afterwards.
    static void ShowInterstitial(InterstitialSourceType source) {
        SendEvent(GetInterstitialStartEventName(source));
    }
    // Those around a match and the small games are also counted by what they are for.
    static void SpecificInterstitialAdEvent(InterstitialSourceType source,
                                            const AnalyticParameters& parameters);
    static void SpecificInterstitialAfterAdEvent() { SendEvent("pw_ad_r_ok_premiumspin"); }
    static void StartShowAdsBetweenRounds() { SendEvent("pw_ad_i_start_show_between_rounds"); }
    static void StopShowAdsBetweenRounds() { SendEvent("pw_ad_i_stop_show_between_rounds"); }
    static void LostConnectionAdsBetweenRounds() { SendEvent("pw_ad_i_disconnect_between_rounds"); }
    // The number is in the name and is not checked. The caller counts the adverts and must call
    // this at the tenth and the next one at the twentieth, or the names say something untrue.
    static void SendViewedSpecialAdsTenTimes() { SendEvent("viewed_special_ads_ten_times"); }
    static void SendViewedSpecialAdsTwentyTimes() { SendEvent("viewed_special_ads_twenty_times"); }
    // Sets nothing that could be read again: it sends an event whose name ends in the network, so
    // "abc" gives pw_banner_flow_abc. The text therefore has to be fit for an event name, and each
    // new network brings a new event.
    static void SetBannerFlow(const std::string& network) { SendEvent("pw_banner_flow_" + network); }

    // --- Adverts for a reward

    static std::string GetRewardAdStartEventName(std::optional<RewardAdSourceType> source = {});
    // The source may be left out, as in the methods below. For one advert the same source, or
    // none, should be given at its start and at its reward, so that both events speak of the same
    // offer.
    static std::string GetRewardAdRewardedEventName(std::optional<RewardAdSourceType> source = {});
    // But for the window of free chips, which tells how many there are.
    static void ShowRewardAd(std::optional<RewardAdSourceType> source = {});
    static void RewardAdRewarded(std::optional<RewardAdSourceType> source = {});
    static void SpecificRewardedAdEvent(RewardAdSourceType source);
    // One is offered, or watched, for chips.
    static void RewardedFreeChipsEvent(const std::string& eventName, int chips) {
        // The caller's event name tells an offer from a watched advert, while the chips stand
        // under the same key in both.
        SendEvent(eventName, {{"chips", chips}});
    }
    // The number stands under chips_amount here, but under chips in the event above and in
    // pw_free_chips. Whoever adds them up has to ask for both keys.
    static void SpecificChipsEvent(int chips) { SendEvent("ad_for_chips", {{"chips_amount", chips}}); }
    static void CompleteWatchFinishMatchAd() { SendEvent("ad_after_match_complete"); }
    static void VideoAdsNotAvailableSendEvent(int count) {
        SendEvent("pw_video_ads_not_available", {{"count", count}});
    }
    static void VideoAdsNotAvailablePopupSendEvent() { SendEvent("pw_video_ads_not_available_popup"); }
    static void VideoAdsStartedWatchSendEvent() { SendEvent("pw_video_started_watch"); }
    static void VideoAdsEndedWatchSendEvent() { SendEvent("pw_video_ended_watch"); }
    static void ProfileVideoWatchSendEvent(const std::string& loginNetwork, double chips);

    // --- Currencies, the store and its offers

    static void EarnVirtualCurrency(std::int64_t amount, const std::string& type, const std::string& source);
    // The direction is in the choice of method and not in the sign. AnalyticsHelper passes a wager
    // of 500 as 500 to both: won, it is earned with the source match_win; lost, it is spent with
    // match_lose.
    static void SpendVirtualCurrency(std::int64_t amount, const std::string& type, const std::string& source);
    static void FreeChipsEvent(int chips) { SendEvent("pw_free_chips", {{"chips", chips}}); }
    // The currency is the same text that AnalyticsHelper gives for wagers, so chips from the
    // roulette and from matches can be added up under one name.
    static void FreeChipsRouletteReward(int chips) {
        SendEvent("pw_free_chips_roulette", {{"currency", "domino_chips"}, {"amount", chips}});
    }
    static void MiniGameRewardEvent(MiniGameType miniGame, TokenType token, StoreBuyableItem currency,
                                    std::int64_t amount);
    static void ItemPurchaseEvent(const std::string& item, StoreBuyableItem currency, std::int64_t amount,
                                  const std::string& source);
    // For the dialogs that offer a pack. How the player leaves one is told of the last that was shown.
    static void UpsellScreenShowEvent(UniversalDialogType dialogType, const std::string& productId,
                                      const std::string& roomName = {});
    // Neither this nor the rejection says which offer is meant. They have to come after
    // UpsellScreenShowEvent and before the next offer is shown, or the answer is counted for
    // another pack.
    static void CloseCurrentUpsellScreen() { EndUpsellScreen("pw_upsell_screen_close"); }
    static void RejectCurrentUpsellScreen() { EndUpsellScreen("pw_upsell_screen_reject"); }
    static void SendClickOnBannerEvent() { SendEvent("click_on_banner"); }
    static void BannerNoAdsPressed() { SendEvent("pw_banner_no_ads_pressed"); }
    static void BannerSubscriptionPressed() { SendEvent("pw_banner_subscription_pressed"); }
    static void BannerNewRoomsOfferPressed() { SendEvent("pw_banner_new_rooms_offer"); }

private:
    static void DebugNewPlayer(int step);
    static void Permission(const std::string& name, bool isGranted);
    // Closing and rejecting share this one path and differ in the event name, so what is told of
    // the offer is the same for both.
    static void EndUpsellScreen(const std::string& eventName);
};
