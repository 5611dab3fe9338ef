#pragma once
#include "engine/scene/Component.h"

class Text;

// Where the menu shows how far the player is on his way to the next level.
class XpView : public Component {
public:
    virtual Ref<Text> TxtXpAmount() const = 0;
    virtual void SetXpText(int value) = 0;
    // Counts from there to his present experience.
    virtual void SetXpText(int value, float duration) = 0;
};
