/*
 * Declares a button that stands for one rating type and leaves the choice itself to its listeners.
 */
#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/data/player/RatingType.h"

class Graphic;

// Chooses one of the leaderboards, for whoever listens.
class RatingsScreenButton : public Component {
public:
    // Carries this button's own type, so one listener can serve several buttons.
    Event<RatingType> OnPress;

    RatingType Type() const { return type; }
    void SetColor(RatingType chosen);
    void Press();

    void Fields(FieldList& f) override;

private:
    // Stays World unless the template sets another.
    RatingType type = RatingType::World;
    Ref<Graphic> targetImage;
    Color selectedColor;
    Color unselectedColor;
};
