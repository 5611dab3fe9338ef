#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/player/TutorialType.h"

// Lies over a mini-game and tells how it is played. Each game derives its own, which also shows and hides
// what the player sees.
class TutorialBlock : public Component {
public:
    bool IsShown() const { return isShown; }

    virtual void ShowTutorial(); // and remembers that the player has seen it
    virtual void HideTutorial() { isShown = false; }

    void Fields(FieldList& f) override { f("tutorial", tutorial); }

protected:
    explicit TutorialBlock(TutorialType tutorialFor) : tutorialFor(tutorialFor) {}

    Ref<SceneObject> tutorial;

private:
    const TutorialType tutorialFor;
    bool isShown = false;
};
