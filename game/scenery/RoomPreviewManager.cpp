/*
 * Fades pictures of rooms over each other with two images that trade roles. ShowPreview paints two
 * and raises its alpha; when the fade ends, Settle swaps the references, so that one is again what
 * is seen and two is free. Hide fades one out, and SwitchOff then turns it off. An empty
 * currentScene means that no preview is wanted.
 */
#include "game/scenery/RoomPreviewManager.h"

#include "engine/ui/Image.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/scenery/RoomColors.h"

#include <utility>

namespace {

constexpr float fadeSeconds = 0.5f;
constexpr Color seen{1, 1, 1, 1};
constexpr Color unseen{1, 1, 1, 0};

}

void RoomPreviewManager::Fields(FieldList& f) {
    f("one", one);
    f("two", two);
}

void RoomPreviewManager::Created() {
    Instance = this;
}

void RoomPreviewManager::ShowPreview(const std::string& roomName) {
    if (roomName.empty() || roomName == currentScene) return;
    const bool wasThere = !currentScene.empty();
    fade.Stop();
    if (wasThere) Settle();
    currentScene = roomName;
    RoomColors::Paint(two->material.OwnCopy(), RoomThemes::Of(roomName));
    two->Object().SetActive(true);
    // Has to follow the activation of two, because ShowEmblem picks its image by that. None takes
    // away an emblem that the image still has from earlier use.
    ShowEmblem(BareHalf::None);
    two->color = unseen;
    fade = Tween::Field(*two, &Image::color, seen, fadeSeconds).Then(this, &RoomPreviewManager::Settle);
}

void RoomPreviewManager::ShowEmblem(BareHalf half) {
    if (currentScene.empty()) return;
    // While two is active it is the picture that is coming in; otherwise one shows the room.
    Image& newest = two->Object().IsActive() ? *two : *one;
    Material& material = newest.material.OwnCopy();
    const bool isSeen = half != BareHalf::None;
    material.SetPicture("_MainTex", isSeen ? RoomThemes::Of(currentScene).WovenEmblem() : nullptr);
    // The material gets -1 for the left half, 0 for none and 1 for the right, straight from the
    // enum's values.
    material.SetNumber("_Side", static_cast<float>(half));
}

// The one that has come takes the place of the one below it.
void RoomPreviewManager::Settle() {
    std::swap(one, two);
    one->color = seen;
    two->Object().SetActive(false);
    two->Object().SetLast();
}

void RoomPreviewManager::Hide() {
    if (currentScene.empty()) return;
    currentScene.clear();
    fade.Stop();
    two->Object().SetActive(false);
    fade = Tween::Field(*one, &Image::color, unseen, fadeSeconds).Then(this, &RoomPreviewManager::SwitchOff);
}

void RoomPreviewManager::SwitchOff() {
    one->Object().SetActive(false);
}
