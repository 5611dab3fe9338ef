#pragma once
#include "engine/scene/Component.h"

#include <string_view>

class Animator;

// The game's sign on the café table. It is hung up once while the game runs, and stirs now and then for who
// has to wait before it. Whoever comes again finds it hanging.
class MainMenuAnimator : public Component {
public:
    void SetAnimationState(std::string_view newState, float duration);

protected:
    void Started() override;

private:
    void InitAnimation();
    Routine MoveNowAndThen();

    Ref<Animator> animator; // has the states Start, End and Flow
};
