#pragma once
#include "engine/scene/SceneObject.h"
#include "game/table/SimplePlayerInfo.h"

#include <optional>
#include <vector>

class BlinkAnimation;
class ColorfulUI;
class IDataService;
class MatchmakingAnimatedAvatar;
class MatchmakingMovingCurrencyContainer;
class Panel;
class Text;

// A seat in the matchmaking window: a player, or the search for one.
class MatchmakingWindowTabElement : public Component {
public:
    Ref<MatchmakingMovingCurrencyContainer> currencyContainer;
    Ref<Text> fee; // his chips
    std::optional<SimplePlayerInfo> data;
    bool isAway = false; // he has left, or has not come yet, and his seat stays his

    bool HasPlayer() const { return data.has_value(); }
    void Init(const SimplePlayerInfo& player, bool isMe);
    // Somebody else is sought, after a moment if he has just left.
    void Reset(float searchDelay = 0);
    void SetLeaver();
    void CountFee(int wager) const;

    void Fields(FieldList& f) override;

private:
    Ref<MatchmakingAnimatedAvatar> avatar;
    Ref<Panel> ring;
    Ref<Panel> plate;
    Ref<Text> playerName;
    Ref<SceneObject> balance;
    Ref<SceneObject> dots;
};

// The seats of one kind of match, with the prize in their middle.
class MatchmakingWindowTab : public Component {
public:
    bool isCurrencyMoving = false;
    bool haveStakesFlown = false; // or are about to arrive
    Ref<BlinkAnimation> cup;
    std::vector<Ref<MatchmakingWindowTabElement>> players; // the first is the player himself

    void SetPrizeText(int prize);
    void SetCrossButton(bool isShown);
    void HideCrossButton() { SetCrossButton(false); }
    bool CanLeave() const; // by the cross, if no dialog lies over it

    // --- Who sits there

    void Reset();
    void SetupMyPlayer();
    bool IsAlone() const;                           // nobody has come to him
    void AddPlayer(const SimplePlayerInfo& player); // on the first free seat
    void InitRobots();
    // The opponents of a local match come one after the other.
    Routine InitDraw();
    void FillFreeSeats();
    void Reset(const std::string& id);
    void SetLeaver(const std::string& id);

    // --- The stakes

    // They fly to the cup: those of a match on the server, or another wager.
    Routine Show();
    Routine MoveStakes(int wager);
    void PlayChipsAnimation();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Disabled() override { isCurrencyMoving = false; }

private:
    MatchmakingWindowTabElement* Find(const std::string& id) const;
    void LetStakesFly(int wager);

    Ref<IDataService> dataService;
    Ref<SceneObject> crossButton;
    Ref<Text> prizeText;
    Ref<ColorfulUI> colorfulUI;
};
