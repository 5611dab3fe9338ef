#pragma once
#include "engine/scene/Component.h"
#include "game/table/SimplePlayerInfo.h"

#include <optional>
#include <vector>

class BlinkAnimation;
class MatchmakingMovingCurrencyContainer;
class Text;

// One player in the matchmaking window.
class MatchmakingWindowTabElement : public Component {
public:
    Ref<MatchmakingMovingCurrencyContainer> currencyContainer;
    Ref<Text> playerName;
    Ref<Text> fee; // his chips
    std::optional<SimplePlayerInfo> data;

    // None while a player is sought.
    void SetPlayer(const std::optional<SimplePlayerInfo>& player);

    void Fields(FieldList& f) override;
};

// The seats of one kind of match.
class MatchmakingWindowTab : public Component {
public:
    bool isCurrencyMoving = false;
    Ref<BlinkAnimation> cup;
    std::vector<Ref<MatchmakingWindowTabElement>> players;

    void HideCrossButton();
    void SetPrizeText(int prize);
    // Only the player himself is there.
    void Reset();
    // On the first free seat.
    void AddPlayer(const SimplePlayerInfo& player);
    // Shows it, and lets the stakes fly to the cup.
    Routine Show();
    void PlayChipsAnimation();

    void Fields(FieldList& f) override;

protected:
    void Disabled() override { isCurrencyMoving = false; }

private:
    Routine MoveChips();

    Ref<SceneObject> closeButton;
    Ref<Text> prizeText;
};
