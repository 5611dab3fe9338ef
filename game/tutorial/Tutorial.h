#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Fields.h"
#include "game/tutorial/TutorialType.h"

#include <vector>

// What the player has been shown already.
class Tutorial {
public:
    std::vector<TutorialType> complitedTutorial; // spelled as in the stored file

    Event<> OnSet; // to be stored

    bool operator[](TutorialType type) const;
    void Set(TutorialType type, bool isCompleted);

    void Fields(FieldList& f) { f("complitedTutorial", complitedTutorial); }
};
