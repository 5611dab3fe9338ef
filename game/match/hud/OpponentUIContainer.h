#pragma once
#include "engine/scene/Component.h"

#include <vector>

class OpponentUI;
class PlayerUI;
class Template;
struct ChatMessage;

// Gives each seat its panel, the opponents' in the order in which they play after the player, and shows whose
// turn it is and what is said.
class OpponentUIContainer : public Component {
public:
    Ref<::PlayerUI> PlayerUI; // the player's own

    void Initialize();
    void Highlight(float fillAmount, int indexCurrentPlayer);
    void SetAllToNormal();
    void ProcessMessage(const ChatMessage& message);

    void Fields(FieldList& f) override;

private:
    void MakePanels(std::size_t count, bool isTaught);
    SceneObject& MakeSlot(SceneObject& container, const SceneObject& panel) const;

    Ref<Template> onlyOpponentTemplate;
    Ref<Template> opponentTemplate;      // one of three
    Ref<Template> teacherTemplate;       // the only one in the first match
    Ref<Template> shownTemplate;         // of those that are here
    float severalOffset = 0;             // of three from the middle, to leave the counters their room
    Ref<SceneObject> UncoveredOpponents; // for those who are over the dark shadow
    std::vector<Ref<OpponentUI>> opponentsQueue;
};
