#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Event.h"
#include "game/data/DominoMatchType.h"
#include "game/data/rooms/ChooseRoomData.h"
#include "game/data/rooms/RoomFromServerData.h"

class BigBlockBehavior;
class Image;
class ProgressBar;
class RewardedIndicator;
class RoomPicture;
class SceneObject;
class Text;
struct RoomTheme;

// A room that can be chosen: what is staked and won there, how far its ring is, and whether the player's
// level opens it. Its match starts if he has the chips.
class RoomBlockParameters : public Component {
public:
    Callback<const ChooseRoomData&> onSelect; // hears of the choice, in place of a match
    Event<> OnCanceled;                       // the match does not start after all

    const RoomFromServerData& Room() const { return room; }
    const RoomTheme& Theme() const;
    Ref<BigBlockBehavior> Block() const { return block; }

    void SetRoomData(const RoomFromServerData& newRoom, DominoMatchType newGame = DominoMatchType::AllFive);
    // Its table lies behind the menu, and its music plays.
    void SetAsChosenRoom() const;
    void StartMatch();
    void StartMatchImmediately(); // without an ad

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Destroyed() override;

private:
    void ShowRing() const;
    void SetupLockPanel() const;
    void StartMatchGeneral(void (RoomBlockParameters::*start)());
    void ShowInterstitialAndLoadMatchmaking() { Start(TurnWheelOrShowAd()); }
    Routine TurnWheelOrShowAd();
    void ShowAd();
    void Uncover();
    static bool CheckAbTestCondition();
    void LoadMatchmaking();
    void Cancel();

    bool isCovered = false; // by an ad
    RoomFromServerData room;
    DominoMatchType game = DominoMatchType::AllFive; // that is played there
    Ref<BigBlockBehavior> block;
    Ref<RoomPicture> picture;
    Ref<Text> title;
    Ref<SceneObject> prize; // lines of the card, with the amount at their ends
    Ref<SceneObject> bet;
    Ref<SceneObject> points;
    Ref<SceneObject> ringParent; // tournaments have no ring, no lock and no videos
    Ref<Image> ringImage;
    Ref<Text> ringText;
    Ref<ProgressBar> ringProgress;
    Ref<SceneObject> panelLock;
    Ref<Text> unlockText;
    Ref<SceneObject> playButton; // lies where the lock's level does
    Ref<RewardedIndicator> rewardedIndicator;
};

// Begins a room's match, once, until that was cancelled.
class RoomDataButton : public Component {
public:
    virtual void Press();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

    Ref<RoomBlockParameters> roomBlock;

private:
    void EnableButton();
};
