#pragma once
#include "engine/scene/Component.h"
#include "game/table/SimplePlayerInfo.h"

#include <deque>
#include <vector>

class BigTextBlockScript;
class GameInfoUI;
class IDataService;
class OfflineRoomData;
class RoomData;
class Template;

// What moves over the table: the banners and the stars, one after the other, and the panel with the counters. It
// also leads from the last move of a match to its results.
class DynamicElementsScript : public Component {
public:
    enum class EndTurnState : int { DominoBlock, LockedBlock, PassBlock, YouWin, YouLose };

    Ref<SceneObject> blackShadow; // behind an open panel

    // --- One at a time

    void AddAnimation(Routine animation);
    void ResetAnimationsPool();
    bool IsAnimationPlaying() const { return !animationsPool.empty() || static_cast<bool>(playing); }

    void ShowBigTextBlockAnimation(EndTurnState state);
    void ShowStarPointsAnimation(int addedPoints, int playerIndex);

    // --- The counters

    void UpdateBoneyardBonesNumber(int bonesNumber);
    void UpdateBoardPoints(int boardPoints);
    void ResetLabels(bool isNew, int winPoints);
    void InitRoomLabels(const RoomData& room);

    void EnableUI();
    void DisableObjects();
    void ShowBadConnection();
    void HideBadConnection();

    // --- The end of the match

    void ShowVictory(std::vector<SimplePlayerInfo> players);
    void ClearGame();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Routine PlayAll();
    Routine EndMatch(std::vector<SimplePlayerInfo> players);
    std::vector<SimplePlayerInfo> InOrderOfResults(std::vector<SimplePlayerInfo> players) const;
    void PayStakes(std::vector<SimplePlayerInfo>& players) const;

    Ref<IDataService> dataService;
    Ref<SceneObject> movingPanel;
    Ref<GameInfoUI> GameInfoUIA;
    Ref<SceneObject> BadConnectionIndicator;
    Ref<Template> StarPointsTemplate;
    Ref<Template> VictoryWindowTemplate;
    std::vector<Ref<BigTextBlockScript>> banners; // as EndTurnState counts them

    std::deque<Routine> animationsPool;
    std::vector<Ref<SceneObject>> stars;
    Handle playing;
};
