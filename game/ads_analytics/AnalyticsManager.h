/*
 * Gives the rest of the game static calls that report what happens by event name, some with
 * parameters. Events with a fixed name are written inline and end in SendEvent, while the others
 * are only declared here. The one component is reachable through the static I, but callers need
 * not hold it to report something. Each call stands alone, so the events can come in any order as
 * far as this class declares.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/ads_analytics/AnalyticsTypes.h"
#include "game/data/DominoMatchType.h"
#include "game/minigames/MiniGamesWinData.h"
#include "game/table/SceneType.h"
#include "game/ui/UniversalDialogType.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// A forward declaration is enough because only a reference to it is held, which keeps the helper's
// header out of all sources that include this one.
class AnalyticsHelper;

// Counts what players do. Its events can be told at any time: where there is no manager, nothing is counted.
class AnalyticsManager : public Component {
public:
    // Being inline, this is one variable for the whole program. It is empty until a manager is
    // assigned, so code that reads it must test it before use.
    static inline Ref<AnalyticsManager> I;

    // A source that follows this reference needs the helper's own header, as the type is
    // incomplete here.
    Ref<AnalyticsHelper> helper;

    static void SetUserId(const std::string& id);
    // A property describes the player from then on, while an event marks one moment.
    static void SetUserProperty(const std::string& name, const std::string& value);
    // The inline events all pass through here. The parameters default to an empty list, so an
    // event that is nothing but a name needs no second argument.
    static void SendEvent(const std::string& eventName,
                          const std::vector<AnalyticParameter>& parameters = {});

    // Reports group by the exact text of an event, so changing one of these literals splits its
    // counts between the old name and the new one.
    static void ChallengeAcceptedEvent() { SendEvent("pw_challenge_accepted"); }
    static void ChallengeRejectedEvent() { SendEvent("pw_challenge_rejected"); }
    static void ChallengeLeftEvent() { SendEvent("pw_challenge_left"); }
    static void ChallengeFriendReceivedEvent() { SendEvent("pw_challenge_friend_received"); }
    static void ChallengeJoinEvent() { SendEvent("pw_challenge_join"); }
    static void ChallengeLoadGameEvent() { SendEvent("pw_challenge_load_game"); }
    static void LogInEvent() { SendEvent("pw_log_in"); }
    static void MatchForfeitEvent() { SendEvent("pw_match_forfeit"); }
    static void MaxTermsPrivacyPolicyFlow() { SendEvent("pw_max_terms_policy_flow"); }
    static void NewPlayerEvent() { SendEvent("pw_new_player"); }
    // The pw_ prefix is part of each literal. These two names, like the rate_us ones, go without
    // it.
    static void PermissionPushAuthorized() { SendEvent("permission_push_authorized"); }
    static void PermissionPushDenied() { SendEvent("permission_push_denied"); }
    static void RateUs(int stars, const std::string& reason) {
        // The list is built in place: RateUs(4, "fun") sends rate_us with stars 4 and reason
        // "fun".
        SendEvent("rate_us", {{"stars", stars}, {"reason", reason}});
    }
    static void RateUsLater() { SendEvent("rate_us_later"); }
    static void RateUsShown() { SendEvent("rate_us_shown"); }
    static void RateUsStore() { SendEvent("rate_us_store"); }
    static void RestartApp() { SendEvent("pw_restart_app"); }
    static void SessionLoginEvent() { SendEvent("pw_session_log_in"); }
    static void SocketConnect() { SendEvent("pw_socket_connect"); }
    static void SocketOpen() { SendEvent("pw_socket_open"); }
    static void TutorialPassedEvent() { SendEvent("pw_tutorial_passed"); }
    // The network is a parameter and not a part of the name, so connections are counted under one
    // event.
    static void FacebookConnectEvent() { SendEvent("pw_social_connect", {{"social_network", "facebook"}}); }

    // The steps of a new player's first load of the menu.
    static void DebugNewPlayer4() { DebugNewPlayer(4); }
    static void DebugNewPlayer5() { DebugNewPlayer(5); }
    static void DebugNewPlayer6() { DebugNewPlayer(6); }
    static void DebugNewPlayer7() { DebugNewPlayer(7); }
    static void DebugNewPlayer8() { DebugNewPlayer(8); }
    static void DebugNewPlayer9() { DebugNewPlayer(9); }
    static void DebugNewPlayer10() { DebugNewPlayer(10); }

    // What a new player has chosen, and how he was received.
    static void SetRegistrationFlow(const std::string& flow);
    static void SetOnBoardingFlow(const std::string& flow);
    static void SetRegistrationAvatarId(const std::string& avatarId);

    // The reason is passed on exactly as the caller words it, so callers should keep to a few
    // fixed texts if the reasons are to be grouped.
    static void SocketClose(const std::string& reason) { SendEvent("pw_socket_close", {{"reason", reason}}); }
    static void SocketError(const std::string& reason) { SendEvent("pw_socket_error", {{"reason", reason}}); }
    static void ChooseRoomEvent(const std::string& templateId);
    static void MatchmakingEndEvent(ResultType result, double seconds);
    static void MatchDisconnectEvent(DisconnectType type);
    static void MatchReconnectEvent() { SendEvent("pw_match_reconnect"); }
    static void DoTurn(double seconds, const std::string& roomId, SceneType scene, bool isFirstDoubleSix);
    // The earlier time comes as text. An empty optional stands for having none, so callers need
    // not invent a placeholder.
    static void LevelUp(int newLevel, const std::optional<std::string>& timePreviousLevelUp);
    // Amounts are 64 bits wide, so a sum above 2,147,483,647 is not cut on the way.
    static void EarnVirtualCurrency(std::int64_t amount, const std::string& type, const std::string& source);
    static void ItemPurchaseEvent(const std::string& item, StoreBuyableItem currency, std::int64_t amount,
                                  const std::string& source);
    // For the dialogs that offer a pack.
    static void UpsellScreenShowEvent(UniversalDialogType dialogType, const std::string& productId);
    static void MiniGameRewardEvent(MiniGameType miniGame, TokenType token, StoreBuyableItem currency,
                                    std::int64_t amount);
    // A video is offered, or watched, for chips.
    static void RewardedFreeChipsEvent(const std::string& eventName, int chips) {
        // The caller picks the event name, so one method serves both the offer and the reward. The
        // chips are an int here, unlike the 64-bit amounts of the currency events.
        SendEvent(eventName, {{"chips", chips}});
    }

    // The first match: 0 to 9 are its phrases, 10 a refused move, 11 the last one, 12 its end.
    static void GameTutorialStepEvent(int step);
    static void TutorialGameStartedEvent() { SendEvent("pw_tutorial_game_started"); }
    static void TutorialGameSkippedEvent() { SendEvent("pw_tutorial_game_skipped"); }
    // The pages that explain the game, each told once while the game runs.
    static void TutorialStepEvent(int step);
    static void TutorialShownEvent() { SendEvent("pw_tutorial_was_shown"); }
    static void TutorialSkippedEvent() { SendEvent("pw_tutorial_skipped"); }
    // How to play a game: opened, and read to its last page.
    static void SendTutorialShown(DominoMatchType game);
    static void SendTutorialComplete(DominoMatchType game);

    // The flag tells a name picked while registering from one changed later.
    static void SendChangedName(const std::string& oldName, const std::string& newName, bool registration);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    // Private, so that other classes can report only steps 4 to 10, through the named methods
    // above.
    static void DebugNewPlayer(int step);
};
