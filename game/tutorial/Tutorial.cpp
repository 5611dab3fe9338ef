/*
 * Keeps the completed tutorials as a list, to which Set adds no repeats, and derives from it how
 * far the first visit went.
 */
#include "game/tutorial/Tutorial.h"

#include <algorithm>

bool Tutorial::operator[](TutorialType type) const {
    return std::ranges::find(complitedTutorial, type) != complitedTutorial.end();
}

void Tutorial::Set(TutorialType type, bool isCompleted) {
    if (!isCompleted) {
        std::erase(complitedTutorial, type);
    } else if (!(*this)[type]) {
        complitedTutorial.push_back(type);
    }
    // Raised even when nothing has changed.
    OnSet.Raise();
}

bool Tutorial::IsFirstEnterTutorialCompleted() const {
    return (*this)[TutorialType::FirstEnterGameWithBot] && (*this)[TutorialType::FirstEnterGameRealOpponent];
}

bool Tutorial::IsFirstEnterTutorialSkipped() const {
    // Reaching the main menu without both matches counts as skipped.
    return !IsFirstEnterTutorialCompleted() && (*this)[TutorialType::FirstEnterMainMenu];
}
