#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"
#include "game/table/SimplePlayerInfo.h"

#include <deque>
#include <glm/vec2.hpp>
#include <vector>

class BigTextBlockScript;
class GameInfoUI;
class IDataService;
class OfflineRoomData;
class RoomData;
class Template;

// What moves over the table: the banners and the stars, one after the other, and the panel with the counters.
// It also leads from the last move of a match to its results.
class DynamicElementsScript : public Component {
public:
    enum class EndTurnState : int { DominoBlock, LockedBlock, PassBlock, YouWin, YouLose };

    // Darkens all but the panel that is open or speaks.
    void SetShadow(bool isShown);
    void ClosePanels();

    // --- One at a time

    void AddAnimation(Routine animation);
    void ResetAnimationsPool();
    bool IsAnimationPlaying() const { return !animationsPool.empty() || static_cast<bool>(playing); }

    void ShowBigTextBlockAnimation(EndTurnState state);
    void ShowStarPointsAnimation(int addedPoints, int playerIndex);

    // How much a hand counts that lies open, beside this point of the screen. The least is framed.
    void ShowPips(int playerIndex, glm::vec2 place);
    void HidePips();

    // --- The counters

    void UpdateBoneyardBonesNumber(int bonesNumber);
    void UpdateBoardPoints(int boardPoints);
    void ResetLabels(bool isNew, int winPoints);
    void InitRoomLabels(const RoomData& room);

    Ref<SceneObject> MovingPanel() const { return movingPanel; } // all of it
    void EnableUI();
    void DisableObjects();
    void ShowBadConnection();
    void HideBadConnection();

    // --- The end of the match

    // Before its tiles fly off, as the results of four lie over it. Takes a frame.
    Routine KeepPictureOfTable();
    void ShowVictory(std::vector<SimplePlayerInfo> players);
    void ClearGame();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void ShowPrize(const RoomData& room);
    Routine PlayAll();
    Routine EndMatch(std::vector<SimplePlayerInfo> players);
    Routine UpdateFinishData();
    std::vector<SimplePlayerInfo> InOrderOfResults(std::vector<SimplePlayerInfo> players) const;
    void PayStakes(std::vector<SimplePlayerInfo>& players) const;
    void NameWinner(const SimplePlayerInfo& winner) const; // to the player who has lost

    Ref<IDataService> dataService;
    Ref<SceneObject> blackShadow;
    Ref<SceneObject> movingPanel;
    Ref<GameInfoUI> GameInfoUIA;
    Ref<SceneObject> BadConnectionIndicator;
    Ref<Template> StarPointsTemplate;
    Ref<Template> pipsTemplate;
    Ref<Template> resultsOfTwo;
    Ref<Template> resultsOfFour;
    std::vector<Ref<BigTextBlockScript>> banners; // as EndTurnState counts them

    std::deque<Routine> animationsPool;
    std::vector<Ref<SceneObject>> stars;
    std::vector<Ref<SceneObject>> pips;
    Handle playing;
    Own<Picture> pictureOfTable;
};
