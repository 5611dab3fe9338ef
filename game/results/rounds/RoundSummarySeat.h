#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"

class Image;
class Panel;
class PlayerHalo;
class Text;

// A player in the summary of a round: what he has gained, and what he has in all.
class RoundSummarySeat : public Component {
public:
    void Show(const RoundSummaryViewConfig::Player& newPlayer, bool isMine);

    // The time for the bonus, around the portrait.
    void ShowTime(float fraction);
    void HideTime();

    // The bonus comes as a star to each of the two numbers.
    void AddPoints(int points);

    void Fields(FieldList& f) override;

private:
    void ShowGain();
    void ShowTotal();
    Routine Count(Ref<SceneObject> shining, Ref<Text> value, void (RoundSummarySeat::*show)(), float delay);

    Ref<Text> username;
    Ref<Text> roundValue;
    Ref<Text> totalValue;
    Ref<Image> icon;
    Ref<SceneObject> panelVip;
    Ref<Panel> plate;
    Ref<PlayerHalo> halo;
    Ref<SceneObject> shining0, shining1; // below the two numbers
    Color gainColor;

    RoundSummaryViewConfig::Player player;
};
