#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/DominoMatchType.h"

class PlayerData;

// The ribbon on a game that is new to the player: there as soon as he can play it, until he has learned how.
class RibbonHidder : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void Show(const PlayerData& player);
    bool IsNew() const;

    Ref<SceneObject> image;
    DominoMatchType dominoMatchType = DominoMatchType::AllFive;
};
