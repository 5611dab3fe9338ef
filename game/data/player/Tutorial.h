#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Fields.h"
#include "game/data/player/TutorialType.h"

#include <string>
#include <vector>

// What the player has been shown already.
class Tutorial {
public:
    std::vector<TutorialType> complitedTutorial; // in the order in which he saw them; stored by this name

    Event<> OnSet; // to be stored

    bool operator[](TutorialType type) const;
    void Set(TutorialType type, bool isCompleted);

    // The first match, and the one against a real player that follows it. Who has seen the menu without them
    // has left out one of the two.
    bool IsFirstEnterTutorialCompleted() const;
    bool IsFirstEnterTutorialSkipped() const;

    std::string ToString() const; // for the logs

    void Fields(FieldList& f) { f("complitedTutorial", complitedTutorial); }
};
