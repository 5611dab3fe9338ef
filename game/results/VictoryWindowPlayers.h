#pragma once
#include "engine/scene/Component.h"
#include "game/table/SimplePlayerInfo.h"

#include <vector>

// How a match has ended: who has won, and with how many points. It leads to another match or to the menu.
class VictoryWindowPlayers : public Component {
public:
    // The winner first.
    void Setup(const std::vector<SimplePlayerInfo>& players);

    void PlayAgain();
    void Leave();

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> row; // the others are made like it
};
