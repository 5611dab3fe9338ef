#pragma once
#include "engine/scene/Component.h"
#include "game/ads_analytics/AnalyticsTypes.h"
#include "game/minigames/MiniGamesWinData.h"
#include "game/ui/UniversalDialogType.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class AnalyticsHelper;

// Counts what players do. Who finds no manager counts nothing.
class AnalyticsManager : public Component {
public:
    static inline Ref<AnalyticsManager> I;

    Ref<AnalyticsHelper> helper;

    void SetUserId(const std::string& id);
    void SendEvent(const std::string& eventName, const std::vector<AnalyticParameter>& parameters = {});

    void ChallengeAcceptedEvent() { SendEvent("pw_challenge_accepted"); }
    void ChallengeRejectedEvent() { SendEvent("pw_challenge_rejected"); }
    void ChallengeLeftEvent() { SendEvent("pw_challenge_left"); }
    void ChallengeFriendReceivedEvent() { SendEvent("pw_challenge_friend_received"); }
    void ChallengeJoinEvent() { SendEvent("pw_challenge_join"); }
    void ChallengeLoadGameEvent() { SendEvent("pw_challenge_load_game"); }
    void MatchForfeitEvent() { SendEvent("pw_match_forfeit"); }
    void MaxTermsPrivacyPolicyFlow() { SendEvent("pw_max_terms_policy_flow"); }
    void NewPlayerEvent() { SendEvent("pw_new_player"); }
    void RestartApp() { SendEvent("pw_restart_app"); }
    void SessionLoginEvent() { SendEvent("pw_session_log_in"); }
    void SocketConnect() { SendEvent("pw_socket_connect"); }
    void SocketOpen() { SendEvent("pw_socket_open"); }
    void TutorialPassedEvent() { SendEvent("pw_tutorial_passed"); }
    void FacebookConnectEvent() { SendEvent("pw_social_connect", {{"social_network", "facebook"}}); }

    // The steps of a new player's first load of the menu.
    void DebugNewPlayer4() { DebugNewPlayer(4); }
    void DebugNewPlayer5() { DebugNewPlayer(5); }
    void DebugNewPlayer6() { DebugNewPlayer(6); }
    void DebugNewPlayer7() { DebugNewPlayer(7); }
    void DebugNewPlayer8() { DebugNewPlayer(8); }
    void DebugNewPlayer9() { DebugNewPlayer(9); }

    void SocketClose(const std::string& reason) { SendEvent("pw_socket_close", {{"reason", reason}}); }
    void SocketError(const std::string& reason) { SendEvent("pw_socket_error", {{"reason", reason}}); }
    void ChooseRoomEvent(const std::string& templateId);
    void MatchmakingEndEvent(ResultType result, double seconds);
    void MatchDisconnectEvent(DisconnectType type);
    void LevelUp(int newLevel, const std::optional<std::string>& timePreviousLevelUp);
    void EarnVirtualCurrency(std::int64_t amount, const std::string& type, const std::string& source);
    void ItemPurchaseEvent(const std::string& item, StoreBuyableItem currency, std::int64_t amount,
                           const std::string& source);
    // For the dialogs that offer a pack.
    void UpsellScreenShowEvent(UniversalDialogType dialogType, const std::string& productId);
    void MiniGameRewardEvent(MiniGameType miniGame, TokenType token, StoreBuyableItem currency,
                             std::int64_t amount);
    void SendChangedName(const std::string& oldName, const std::string& newName, bool registration);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void DebugNewPlayer(int step);
};
