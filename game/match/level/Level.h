#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/bots/AiLogicSetting.h"
#include "game/table/MatchStartConfig.h"
#include "game/table/OpenTable.h"
#include "game/table/SimplePlayerInfo.h"
#include "game/table/TurnDescription.h"

#include <glm/vec3.hpp>
#include <string>
#include <vector>

class BoneyardScript;
class Camera;
class Canvas;
class DynamicElementsScript;
class EndlessTable;
class HaloScript;
class IDataService;
class IInterstitialService;
class IRoutineService;
class LevelCameraMovement;
class MatchData;
class NetworkService;
class OfflineRoomData;
class OpponentUIContainer;
class Picture;
class PlayerBehavior;
class ScrollView3d;
class SimpleBone;
class TableBone;
class TableScript;
class Template;
class TutorialGame;
class UIManager;
struct ProfileInfoServer;
struct WebResponse;

// The match at the table, from its first deal to its end. Without a server it is also the referee: it says
// whose turn it is and who has won. With one it shows what the server tells, and asks for the whole table
// when the two disagree. There is none while another scene shows.
//
// Its operations lie in LevelSetup.cpp (seats and hands), LevelTurns.cpp, LevelMoves.cpp (what a move looks
// like), LevelRounds.cpp (how a round and the match end), LevelPause.cpp (between two rounds) and
// LevelConnection.cpp.
class Level : public Component, public OpenTable {
public:
    static inline Ref<Level> I;

    // --- What stands at the table

    Ref<::TableScript> TableScript;
    Ref<::BoneyardScript> BoneyardScript;
    Ref<ScrollView3d> ScrollView3D; // the player's hand
    Ref<DynamicElementsScript> DynamicElementScript;
    Ref<::UIManager> UIManager;
    Ref<Camera> CameraMain;
    Ref<Canvas> CanvasOverlay;
    Ref<OpponentUIContainer> opponentsUIContainer;
    Ref<SceneObject> VictoryScreen;
    Ref<TutorialGame> tutorialGame; // in the first match
    LevelCameraMovement& CameraMovement() const;

    std::vector<Ref<SimpleBone>> BoneyardBones;
    Ref<SimpleBone> PickedBone; // in the player's fingers, or tapped

    // --- Who plays

    std::vector<Ref<PlayerBehavior>> Players; // by seat; empty before the table is set up
    PlayerBehavior& CurrentPlayer() const;
    PlayerBehavior& MyPlayer() const;
    bool CanGetMyPlayer() const;
    bool ShowsPlayer() const override { return CanGetMyPlayer(); }

    // --- The match

    int WinPoints = 0;
    bool IsReconnecting = false;
    bool IsRebuildingTable = false; // tiles are at once where they belong

    bool IsSetUp() const override { return isSetUp; }
    bool IsOffline() const override;
    bool IsFastMode() const; // with little time for a turn
    bool IsCutOff() const;   // the server would not hear of a move, or knows another table

    // The first match reaches one of its phrases, or leaves it.
    Event<> OnPhraseOne, OnPhraseFour, OnPhraseTen, OnPhraseReset;

    // --- Setting up

    // Once the table is there.
    void SetupMatch(const MatchStartConfig& config);
    // From what the records say.
    void InitLevel();
    // Seats and deals: All Fives, or Draw and Block, whose players the server may have sent.
    void InitStartData();
    void InitStartDataDraw();
    // What the server has described, before its table is built.
    void SetUpLevel(int playerCount);
    void SetUpLevelFromAppStart(int playerCount);
    void OnMatchStart(bool isNew, bool isFast);
    void ResetGame(bool isNew) override;
    void StopTable(); // nobody plays here any more
    void Clear();
    void SortBones();
    SceneObject& MakeNewHalo(); // switched off

    // Hears from the server and of the connections to it, or no longer.
    void Subscribe();
    void Unsubscribe() { StopListening(); }

    // --- Turns

    void OnTurnStart(int index);
    void CheckPossibleBones(int playerIndex, bool isGameRestore);
    void ShowOnlyMove(); // in the first match: how it is done
    bool IsBoneyardEmpty() const;
    // Whether the table stands, and would hear of a move. Which ones there are, the match knows.
    bool IsOpenForMoves() const;
    // The player's. A tile that he may not lay there goes back to his hand.
    void MakeCurrentMove(Ref<HaloScript> nearestHalo, SimpleBone& simpleBone);
    void OnPass();
    void GoOnAfterPass();    // without a server, once everybody has seen it
    float SetOfflineTimer(); // seconds for a turn

    // --- What a move looks like

    void VisualizeMove(const Bone& landed);
    void MoveBoneHand(bool fromScreen, bool firstTurn);
    bool IsHandMoving() const { return static_cast<bool>(moveBones); }
    void UpdateUIBones();
    void UpdateUIBones(const std::string& id, int bonesCount);
    void UpdateUIScorePoints(bool isLast);
    void UpdateUIAll();
    // Those that lie on the table, if none are given.
    void MoveBonesFromTable(const std::vector<Ref<SimpleBone>>& tiles = {});

    // --- How it ends

    void OnMatchEnd(const std::string& winner, const std::vector<SimplePlayerInfo>& players = {});
    void OnAiWinsWhenPlayerMissed();
    void ClearGameEnvironment();
    void DisableTimeoutParticles();
    // Keeps what a match against bots has won for the server.
    void UpdateOfflineChips();
    void InitPlayAgain(bool isAfterTutorial) override;
    void InitReplay() override;
    bool HasPlayerWon() const override;
    int Prize() const override;
    void EndForLeaver() override;

    // The server has described the whole table.
    void LeaverGotTableInfo();

    void ShowUI() override;
    void HideUI() override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Destroyed() override;

private:
    MatchData& Match() const;
    OfflineRoomData& OfflineRoom() const;
    bool IsAllFive() const;

    // --- Setting up

    void SetupMaterialsForLevel();
    void BeginSetUp();
    void PrepareTable(const class RoomData& room);
    void SeatPlayers();
    void DealLocally();
    void BuildHands();
    void PutBonesToPlayerHand(int seat);
    void ShowProfiles();
    void SetUpRobotLevel();
    void SetUpDrawOrBlockLevel(bool isInit);
    void OpenLocalRound();
    Routine PlaceBonesAndWait();
    void GoOnWithTurn();
    void ShowProfile(const ProfileInfoServer& profile);

    // --- Turns

    Routine FindFirstStep();
    void ChooseFirstStep();
    void CheckFirstMove();
    void StartBot();
    Routine AutomaticPickFromBoneyard();
    void StopDrawing();
    Routine DoShowPass();
    Routine StartNextTurn();
    void SendAnaliticTurnEvent(bool isFirstDoubleSix) const;
    void OnBoneBoneyardPick(const Bone& bone);
    void OnTurn(const TurnDescription& turnDescription);
    void OnPutBoneResponseHandler(const WebResponse& response);

    // --- What a move looks like

    Routine VisualizeCurrentMoveResult();
    Routine RestructureTrainAfterMove(Ref<TableBone> placed);
    Routine MoveBonesHand(bool fromScreen, bool firstTurn);
    void AutoSort();

    // --- How a round ends

    Routine OnRoundEnd();
    Routine ShowEndRoundAnimations();
    bool IsDecided() const;
    Routine AutomaticPickAllFromBoneyardAfterLock();
    Routine MoveBonesToTable();
    std::vector<Ref<SimpleBone>> ShowOpenHand(int seat);
    void ShowPips(int seat);
    void ShowEndRoundStars();
    void OnRoundStart();

    // --- Between two rounds

    Routine ShowSomeAdvertisement(AsyncResult<bool> result);
    Routine ShowRoundSummary(AsyncResult<bool> result);
    bool TakeBonusTurn(bool isWon);
    RoutineOf<Ref<Picture>> FindPortrait(SimplePlayerInfo player);
    void ShowInterstitial();

    // --- The connection

    void OnLostConnectionMainHandler();
    void OnLostConnectionGameHandler();
    Routine WaitForGameConnection();
    void HoldPlayer();
    Routine AskWhetherToWait();
    void OnRecoverConnectionHandler();
    void ShowBadConnection();
    void HideBadConnection();
    void OnMissedTurn();
    Routine ReconnectDelay();
    void ShowMissedTurn();
    void OnPlayerLeft(const SimplePlayerInfo& leaverInfo);
    void RebuildTable();
    Routine GetPlayersProfileInfo();
    void ReplayMatchStarted();
    void ReplayRejected(const std::string& userId);
    void OnRoomRefused();

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<IInterstitialService> interstitialService;
    Ref<IRoutineService> routineService;

    Ref<SceneObject> baseGameUI;
    Ref<SceneObject> boneTarget;       // where tiles go that leave the table
    Ref<PlayerBehavior> playerUI;      // the player's own seat
    Ref<SceneObject> playersContainer; // the others'
    Ref<Template> playerTemplate;
    Ref<Template> haloTemplate;
    Ref<Template> boneArrow; // points at a tile in the first match
    Ref<EndlessTable> endlessTable;
    std::vector<AiLogicSetting> aiLogicSetting;
    glm::vec3 targetHandPosition{0};
    glm::vec3 handTargetOnTurn{0};

    bool isSetUp = false;
    bool hasEnded = false; // a match ends once
    double turnTimeStart = 0;
    Handle drawing;              // for the player
    bool isSeekingMatch = false; // from the table
    glm::vec3 originHandPosition{0};
    Handle moveBones;
    Handle gameSocketDisconnectionProcess;
};
