/*
 * Keeps the ring's picture in step with the profile. Enabled shows it at once; later updates go
 * through Init, which may start a routine that shrinks the icon, swaps the picture and lets it
 * grow back. TakeRing leaves the wanted picture in newSprite, where the routine picks it up, so it
 * has to run first.
 */
#include "game/profile/screen/ActiveCharm.h"

#include "engine/scene/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/text/Log.h"
#include "engine/ui/Image.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/PlayerData.h"
#include "game/profile/RingInfo.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>

namespace {

// The picture is swapped at the smallest scale, where the change is hardly seen. The largest is a
// little beyond full size, from which the icon settles back to 1.
constexpr float smallest = 0.1f;
constexpr float largest = 1.1f;
constexpr float settlingSpeed = 0.8f; // of the usual one
constexpr std::string_view nameWithoutRing = "menu_profile_charms";

}

void ActiveCharm::Fields(FieldList& f) {
    f("ringIcon", ringIcon);
    f("defaultSprite", defaultSprite);
    f("ringName", ringName);
    f("animationSpeed", animationSpeed);
}

// What has changed while nobody saw it does not jump.
void ActiveCharm::Enabled() {
    PlayerData& player = Services::Get<IDataService>()->Player();
    player.OnUpdated.AddForNow(this, &ActiveCharm::Init);
    TakeRing(player);
    ringIcon->picture = newSprite;
    // A jump that was cut off may have left the icon at another scale.
    ringIcon->Object().SetScale(1);
}

void ActiveCharm::Init(const PlayerData& playerData) {
    const bool hasRing = !playerData.activeCharm.id.empty();
    Log::Info("Active charm {}", !hasRing);
    TakeRing(playerData);
    // With a ring, it jumps only if the picture changes, so other updates of the profile leave it
    // still. Without one, it jumps at any update, but only while the main menu is the current
    // window.
    if (hasRing ? ringIcon->picture != newSprite : Situation::CurrentWindow() == WindowType::MainMenuScroll)
        AnimateRing();
}

void ActiveCharm::TakeRing(const PlayerData& playerData) {
    const std::string& id = playerData.activeCharm.id;
    // An id that GetRing answers with null is shown like no ring at all.
    const RingData* ring = id.empty() ? nullptr : RingInfo::I->GetRing(id);
    newSprite = ring ? ring->sprite : defaultSprite;
    if (ringName) ringName->ReinitializeLocalization(ring ? ring->name : std::string(nameWithoutRing));
}

void ActiveCharm::AnimateRing() {
    // Two routines at once would set the scale of the same icon against each other.
    Stop(changeCharmRoutine);
    changeCharmRoutine = Start(ChangeRing());
}

Routine ActiveCharm::ChangeRing() {
    Log::Info("Change charm sprite");
    // At speed 6 the shrinking takes 0.9 / 6 = 0.15 seconds and the growing 1 / 6, about 0.17.
    // Settling back by 0.1 at speed 4.8 takes about 0.02.
    co_await Grow(1, smallest, animationSpeed);
    ringIcon->picture = newSprite;
    co_await Grow(smallest, largest, animationSpeed);
    co_await Grow(largest, 1, animationSpeed * settlingSpeed);
    const Ref<Animator> animator = Object().Get<Animator>();
    if (newSprite == defaultSprite && animator) animator->Fire("Pulse");
}

Routine ActiveCharm::Grow(float from, float to, float speed) {
    const float way = to > from ? 1.0f : -1.0f;
    // The sign in way lets one condition serve both directions. From 1 to 0.1 it is -1, and the
    // loop runs while scale is above 0.1. If a step takes scale to 0.05, the icon is still set to
    // 0.1 and the loop ends after that frame.
    for (float scale = from; (to - scale) * way > 0; co_await NextFrame()) {
        scale += way * speed * Clock::Delta();
        ringIcon->Object().SetScale(way > 0 ? std::min(scale, to) : std::max(scale, to));
    }
}
