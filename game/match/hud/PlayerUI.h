#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/table/SimplePlayerInfo.h"

#include <glm/vec2.hpp>
#include <string>

class IDataService;
class Image;
class NetworkService;
class Panel;
class PlayerData;
class PlayerHalo;
class PlayerInfoGame;
class ProgressBar;
class Text;
class UserData;
struct ProfileInfoServer;
struct WebResponse;

// A player's panel at the table: portrait, name, points and tiles left, and a ring that runs down while he
// thinks. A tap opens what his profile tells. This one is the player's own; OpponentUI is another's.
//
// Against bots it is also here that a turn is missed: the ring has run down.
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

    // --- What a tap opens

    void RevealInfoBlock();
    void HidePlayerInfo(bool force);
    void BlockInfoButton();
    bool IsInfoBlockShown() const { return isInfoBlockShown; }

    // Its corners on the screen, in pixels.
    glm::vec2 GetTopLeftPoint() const;
    glm::vec2 GetBottomRightPoint() const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowProfile(const ProfileInfoServer& profile);
    void ShowPoints(float number);
    float GetStepSeconds() const;
    Routine RunDown(float secondsGone);
    void MissTurn();
    void SetTimerTick(float share);

    Ref<IDataService> dataService;
    Ref<Panel> plate;
    Ref<PlayerHalo> playerHalo;
    Ref<Text> playerName;
    Ref<Text> points;
    Ref<Text> goal;
    Ref<Text> bonesNumber;
    Ref<SceneObject> bonesIcon;
    Ref<ProgressBar> progress;
    Ref<PlayerInfoGame> infoBlock;
    std::string normalStyle = "plate";

    bool isInfoBlockShown = false;
    bool isInfoBlocked = false;
    bool isMissedTurn = false; // once, without a server
    bool isSlowToldOf = false;
    bool isTimerTickEnabled = false;
    int shownPoints = 0;
    Handle halo;
};
