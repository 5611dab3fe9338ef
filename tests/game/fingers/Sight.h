#pragma once
#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

// What a player has before him, found in the scene without drawing it.
namespace Sight {

// Something that a finger can press or scratch: it is seen, reacts, and has nothing in front of it.
struct Pressable {
    std::string name; // its path, and which one it is of several with the same
    Ref<SceneObject> object;
};
std::vector<Pressable> FindPressable();
glm::vec2 MiddleOf(const SceneObject& object);

// The screens, windows, dialogs and pages of the store that he is at. Of all but the pages, which there are.
std::set<std::string> PresentPlaces();
std::set<std::string> AllPlaces();

// How many chips are shown as won, by the text that says so.
std::map<std::string, std::int64_t> WonChips();

// Of texts, what looks like a key or has a gap that nobody has filled. Empty if all can be read.
std::string FindBareKey();

}
