#include "game/tutorial/Tutorial.h"

#include <algorithm>

bool Tutorial::operator[](TutorialType type) const {
    return std::ranges::find(complitedTutorial, type) != complitedTutorial.end();
}

void Tutorial::Set(TutorialType type, bool isCompleted) {
    std::erase(complitedTutorial, type);
    if (isCompleted) complitedTutorial.push_back(type);
    OnSet.Raise();
}
