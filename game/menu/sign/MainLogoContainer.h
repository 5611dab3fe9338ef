#pragma once
#include "engine/scene/SceneObject.h"

#include <string_view>
#include <vector>

class Animator;
class MainLogoBone;
class MainLogoBoneShadow;

// The game's name on the café table, with a line of tiles below it. The last tile falls, and the others jump.
// In the menu it makes way as soon as it is known what the player comes to.
class MainLogoContainer : public Component {
public:
    void ToMainScreen() { Leave("ToMainScreen"); }
    void ToWelcomeScreen() { Leave("ToWelcomeScreen"); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    Routine Build();
    void Leave(std::string_view way);

    std::vector<Ref<MainLogoBone>> bones; // the first one is the one that falls
    std::vector<Ref<MainLogoBoneShadow>> boneShadows;
    float boneInitDelay = 0.0005f; // seconds between two that jump
    Ref<Animator> animator;
    Handle animationRoutine;
};
