#pragma once
#include "engine/scene/Component.h"

#include <vector>

class Image;
class MovingCurrencyContainer;
class Text;

// Shows free chips that were given: a big one with their number, which then flies to the player's balance,
// and a shower of small ones ahead of it. Meanwhile nothing behind it can be pressed.
class BigChipsAnimation : public Component {
public:
    void StartAnimation(int chips);
    void Initialize(); // there is nothing to see, also if some were on their way

    void Fields(FieldList& f) override;

private:
    Routine Animate();

    Ref<SceneObject> panel;
    Ref<Image> bigChip;
    Ref<Text> bigChipText;
    std::vector<Ref<MovingCurrencyContainer>> movingCurrencyContainers;
    Handle animationRoutine;
};
