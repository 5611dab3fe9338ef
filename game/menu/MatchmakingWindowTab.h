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
    Ref<Text> fee; // his chips
    std::optional<SimplePlayerInfo> data;

    void Fields(FieldList& f) override;
};

// The seats of one kind of match.
class MatchmakingWindowTab : public Component {
public:
    bool isCurrencyMoving = false;
    Ref<BlinkAnimation> cup;
    std::vector<Ref<MatchmakingWindowTabElement>> players;

    void HideCrossButton();
    // Shows it, and lets the stakes fly to the cup.
    Routine Show();
    void PlayChipsAnimation();

    void Fields(FieldList& f) override;

private:
    Routine MoveChips();

    Ref<SceneObject> closeButton;
};
