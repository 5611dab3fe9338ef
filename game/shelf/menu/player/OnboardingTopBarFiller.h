#pragma once
#include "engine/scene/Component.h"

class Image;
class Text;

// Fills the picture of a top bar that a new player is shown. It tells the chips that he begins with, and
// doesn't follow what changes later.
class OnboardingTopBarFiller : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    Ref<Text> txtPlayerName;
    Ref<Text> txtTokensValue;
    Ref<Text> txtGoldBonesValue;
    Ref<Text> txtDominoChipsValue;
    Ref<Image> imgUserAvatar;
    Ref<Image> imgUserRing;
};
