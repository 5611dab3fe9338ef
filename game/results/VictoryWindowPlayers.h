#pragma once
#include "engine/scene/Component.h"
#include "game/table/SimplePlayerInfo.h"

#include <vector>

class Panel;
class Text;

// How a match has ended: who has won, and with how many points. It leads to another match or to the menu.
class VictoryWindowPlayers : public Component {
public:
    // The winner first.
    void Setup(const std::vector<SimplePlayerInfo>& players);

    void PlayAgain();
    void Leave();

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> first; // on the left; the others there are made like it
    Ref<SceneObject> second;
    Ref<Text> title;
    std::vector<Ref<Panel>> lines; // of the banner, in brass for a winner
    Ref<SceneObject> confetti;
    std::vector<Ref<SceneObject>> stars;
};
