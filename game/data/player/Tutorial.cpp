/*
 * Keeps the list of steps that the player has seen and answers questions from it. Set is the way
 * in: it changes the list and raises OnSet, on which TutorialData writes the file. A change made
 * directly to the list is not saved by itself.
 */
#include "game/data/player/Tutorial.h"

#include "engine/scene/EnumNames.h"

#include <algorithm>
#include <fmt/format.h>

bool Tutorial::operator[](TutorialType type) const {
    return std::ranges::find(complitedTutorial, type) != complitedTutorial.end();
}

void Tutorial::Set(TutorialType type, bool isCompleted) {
    // A step is added once, so setting it again keeps its first place. OnSet is raised even when
    // nothing changed.
    if (!isCompleted) {
        std::erase(complitedTutorial, type);
    } else if (!(*this)[type]) {
        complitedTutorial.push_back(type);
    }
    OnSet.Raise();
}

bool Tutorial::IsFirstEnterTutorialCompleted() const {
    return (*this)[TutorialType::FirstEnterGameWithBot] && (*this)[TutorialType::FirstEnterGameRealOpponent];
}

bool Tutorial::IsFirstEnterTutorialSkipped() const {
    // The menu and the bot match alone count as skipped. Before the menu is seen, the tutorial is
    // neither completed nor skipped.
    return !IsFirstEnterTutorialCompleted() && (*this)[TutorialType::FirstEnterMainMenu];
}

std::string Tutorial::ToString() const {
    std::string text = "## Tutorial data\n\n --- completed tutorials - \n";
    for (const TutorialType type : complitedTutorial) {
        const std::string_view name = EnumNames<TutorialType>::Of(type);
        // A stored value without a name is printed as its number.
        text += name.empty() ? fmt::format("{}\n", static_cast<int>(type)) : fmt::format("{}\n", name);
    }
    const auto print = [](bool is) { return is ? "True" : "False"; };
    return text + fmt::format("                 ---\n"
                              "IsFirstEnterTutorialCompleted - {}\nIsFirstEnterTutorialSkipped - {}\n",
                              print(IsFirstEnterTutorialCompleted()), print(IsFirstEnterTutorialSkipped()));
}
