#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/table/SimplePlayerInfo.h"

#include <glm/vec2.hpp>
#include <string>
#include <string_view>

class IDataService;
class Image;
class NetworkService;
class Panel;
class PlayerData;
class PlayerHalo;
class PlayerInfoGame;
class PlayerUiAnimationSettings;
class ProgressBar;
class Text;
class UserData;
struct ChatMessage;
struct ProfileInfoServer;
struct WebResponse;

// A player's panel at the table: portrait, name, points and tiles left, a ring that runs down while he
// thinks, and a bubble for what he says. A tap opens what his profile tells. This one is the player's own;
// OpponentUI is another's.
//
// Against bots it is also here that a turn is missed: the ring has run down. What the panel does over the
// dark shadow is in PlayerUIShadow.cpp.
class PlayerUI : public Component {
public:
    std::string id; // of the player
    Ref<Image> Avatar;
    Ref<SceneObject> StarIcon; // where points land
    Ref<SceneObject> OriginalContainer;
    Ref<SceneObject> UncoveredContainer; // over the dark shadow
    Event<> AiOpponentIsSlow;            // the player is slow
    bool IsInitFullInfo = false;         // the profile is known
    bool isFastMode = false;

    virtual bool IsPlayer() const { return true; }

    void InitData(const SimplePlayerInfo& info);
    void InitPlayerInfo(const UserData& user, const PlayerData& player);
    void InitPlayerInfo(const WebResponse& response);
    void InitAnotherPlayerInfo(const ProfileInfoServer& profile);
    // Who has left keeps his seat.
    void SetAway(bool isNow);

    void UpdateGameData(const SimplePlayerInfo& info);
    void UpdateBonesData(const SimplePlayerInfo& info);
    void UpdateBonesData(const std::string& playerId, int count);
    void UpdateBonesDataWithCorrection(const SimplePlayerInfo& info, int lessBones);
    void UpdateScorePointsData(const SimplePlayerInfo& info) { UpdateScorePointsDataWithCorrection(info, 0); }
    void UpdateScorePointsDataWithCorrection(const SimplePlayerInfo& info, int lastPoints);

    // --- The time for a turn

    void Highlight(float fillAmount); // a full one begins to run down
    void BackToNormal();
    void InitHaloTimer(int secondsGone);
    void ResetHaloTimer();
    void StopHaloTimer();
    void StopUiEffects() { StopHaloTimer(); }
    void DisableTimeoutParticles() { StopHaloTimer(); }

    // --- What he says. A message that blocks halts the game until the player has tapped.

    virtual void ShowTheMessage(const ChatMessage& message, bool block = false, bool forever = false);
    virtual void HideShadow(); // and all that lies over it

    // --- What a tap opens

    void RevealInfoBlock();
    void HidePlayerInfo(bool force);
    void BlockInfoButton();

    // Its corners on the screen, in pixels.
    glm::vec2 GetTopLeftPoint() const;
    glm::vec2 GetBottomRightPoint() const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void ShowProfile(const ProfileInfoServer& profile);
    void ShowVip(bool isVip);
    void ShowPoints(float number);
    void BlinkBones(bool isNow);
    void SetBorder(std::string_view style);
    Routine ScrollName();
    void MoveName(float by);
    float GetStepSeconds() const;
    Routine RunDown(float secondsGone);
    void MissTurn();
    void SetTimerTick(float share);
    Routine ShowBubble(Ref<SceneObject> bubble, float seconds, bool block, bool forever);
    void HideBubbles();
    bool IsUncovered() const;
    void SetUncovered(bool isNow);
    Routine FadeInfoOut();
    void CloseInfo();

    Ref<IDataService> dataService;
    Ref<PlayerUiAnimationSettings> settings;
    Ref<Panel> plate;
    Ref<PlayerHalo> playerHalo;
    Ref<Text> playerName;
    Ref<SceneObject> playerNameMask;
    Ref<Text> points;
    Ref<Text> goal;
    Ref<Text> bonesNumber;
    Ref<SceneObject> bonesIcon;
    Ref<ProgressBar> progress;
    Ref<SceneObject> panelVip;
    Ref<SceneObject> awaySigns; // over his portrait
    Ref<PlayerInfoGame> infoBlock;
    Ref<SceneObject> MessageSmileCloud;
    Ref<Image> MessageSmiley;
    Ref<SceneObject> messageTextCloudA;
    Ref<Text> messageTextA;

    bool isInfoBlockShown = false;
    bool isInfoBlocked = false;
    bool isMissedTurn = false; // once, without a server
    bool isSlowToldOf = false;
    bool isTimerTickEnabled = false;
    bool isBlinking = false;
    int shownPoints = 0;
    float initPlayerNamePosition = 0;
    Handle halo;
    Handle nameAnimation;
    Handle message;
    Handle infoFade;
};
