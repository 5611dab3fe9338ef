#pragma once
#include "engine/scene/Component.h"

#include <vector>

class OpponentUI;
class PlayerUI;
class Template;

// Gives each seat its panel, the opponents' in the order in which they play after the player, and shows whose
// turn it is.
class OpponentUIContainer : public Component {
public:
    Ref<::PlayerUI> PlayerUI; // the player's own

    void Initialize();
    void Highlight(float fillAmount, int indexCurrentPlayer);
    void SetAllToNormal();

    void Fields(FieldList& f) override;

private:
    void MakePanels(std::size_t count);

    Ref<Template> onlyOpponentTemplate;
    Ref<Template> opponentTemplate; // one of three
    Ref<SceneObject> UncoveredOpponents;
    std::vector<Ref<OpponentUI>> opponentsQueue;
};
