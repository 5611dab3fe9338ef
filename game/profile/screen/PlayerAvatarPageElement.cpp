/*
 * Shows one portrait and passes on a tap on it. Init and InitLocked both go through DisplayAvatar,
 * which keeps the data that OnPress later hands out and puts the lock on what he doesn't own. One
 * handle holds the routine that changes the size.
 */
#include "game/profile/screen/PlayerAvatarPageElement.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Image.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/profile/AvatarImage.h"
#include "game/services/Services.h"

#include <algorithm>

namespace {

constexpr float growth = 5; // on every side

}

void PlayerAvatarPageElement::Init(const PlayerAvatarsData& data) {
    DisplayAvatar(data, true);
    curData.isActive ? SetActiveAvatar() : SetNonActiveAvatar();
}

void PlayerAvatarPageElement::InitLocked(const std::string& id) {
    DisplayAvatar({._id = id}, false);
    Show(icon->picture, false, false);
}

void PlayerAvatarPageElement::DisplayAvatar(const PlayerAvatarsData& data, bool isOwned) {
    curData = data;
    lock->SetActive(!isOwned);
    AvatarImage::On(*icon).Show(Services::Get<IDataService>()->User().userId, data._id, data.url);
}

void PlayerAvatarPageElement::SetActiveAvatar() {
    Show(icon->picture, true, true);
    // A shrinking still under way would otherwise set the size too, against the growing.
    Stop(enlargeAvatarRoutine);
    enlargeAvatarRoutine = Start(Resize(1));
}

void PlayerAvatarPageElement::SetNonActiveAvatar() {
    Show(icon->picture, true, false);
    Stop(enlargeAvatarRoutine);
    enlargeAvatarRoutine = Start(Resize(-1));
}

// From whatever size it has now.
Routine PlayerAvatarPageElement::Resize(float way) {
    SceneObject& portrait = icon->Object();
    // Runs up to 5 for both ways, as the sign is turned for shrinking: a size of 10 gives -1 * 10
    // / 2 = -5, and at 5 the size is 2 * -1 * 5 = -10. At a speed of 20 that takes half a second.
    float grown = way * portrait.Place().size.x / 2;
    while (grown < growth) {
        grown = std::min(grown + Clock::Delta() * animationSpeed, growth);
        Place place = portrait.Place();
        place.size = glm::vec2(2 * way * grown);
        portrait.SetPlace(place);
        co_await NextFrame();
    }
}

// The server's answer settles which one he wears.
void PlayerAvatarPageElement::Press() {
    if (lock->IsActive()) return OnLockedPress.Raise();
    if (isActive) return;
    // Set before the event, so that a second tap raises nothing while the answer is awaited.
    isActive = true;
    OnPress.Raise(curData);
}
