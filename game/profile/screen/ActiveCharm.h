#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

class Image;
class LocalizedUIText;
class PlayerData;

// The ring that the player has chosen to show. Another one takes its place with a small jump. Who has none
// sees an empty one, which reminds him in the menu that there are rings to win.
class ActiveCharm : public Component {
public:
    void Init(const PlayerData& playerData);
    void AnimateRing();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    // Takes over the ring's picture, and shows its name.
    void TakeRing(const PlayerData& playerData);
    Routine ChangeRing();
    Routine Grow(float from, float to, float speed);

    Ref<Image> ringIcon;
    Ref<Picture> defaultSprite;
    Ref<LocalizedUIText> ringName; // not everywhere
    Ref<Picture> newSprite;
    Handle changeCharmRoutine;
    float animationSpeed = 6;
};
