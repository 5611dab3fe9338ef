#pragma once
#include "engine/scene/SceneObject.h"

#include <string_view>

class Animator;

// The game's name on the café table. It makes way as soon as it is known what the player comes to.
class MainLogoContainer : public Component {
public:
    void ToMainScreen() { Leave("ToMainScreen"); }
    void ToWelcomeScreen() { Leave("ToWelcomeScreen"); }

protected:
    void Created() override;

private:
    void Leave(std::string_view way);

    Ref<Animator> animator;
};
