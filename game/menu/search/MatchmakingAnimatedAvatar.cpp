/*
 * Wipes random portraits over one another at a seat until the real one is handed in. WipeTo
 * uncovers the new portrait in the upper image, and then Keep puts it into the lower one and the
 * upper is emptied, so the lower image holds what is seen at rest. Search and Finish share one
 * handle, and whichever starts stops the other first, as both would write to the same images.
 */
#include "game/menu/search/MatchmakingAnimatedAvatar.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "game/profile/AvatarInfo.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float wipeSeconds = 0.47f;
constexpr float turnSeconds = 1.2f; // of the ring's arc
constexpr float arc = 1 / 3.0f;
constexpr Color searching = Color::Hex(0xF6D48C);
constexpr Color white, dimmed{0.5f, 0.5f, 0.5f, 0.5f}, sought{0.75f, 0.75f, 0.75f};

}

void MatchmakingAnimatedAvatar::Fields(FieldList& f) {
    f("last", last);
    f("next", next);
    f("edge", edge);
    f("ring", ring);
}

void MatchmakingAnimatedAvatar::Disabled() {
    Stop(animation);
}

void MatchmakingAnimatedAvatar::StartSearch(float delay) {
    Stop(animation);
    animation = Start(Search(delay));
}

// Never the same portrait twice in a row, if there are several.
Routine MatchmakingAnimatedAvatar::Search(float delay) {
    if (delay > 0) co_await Seconds(delay);
    last->color = next->color = sought;
    ring->color = searching;
    ring->fraction = arc;
    while (AvatarInfo::I && AvatarInfo::I->avatars.size() > 1) {
        const auto& avatars = AvatarInfo::I->avatars;
        const int count = static_cast<int>(avatars.size());
        auto chosen = static_cast<std::size_t>(Random::Range(0, count));
        // A repeat moves on to the neighbour, and from the last to the first: of 5 avatars, index
        // 4 becomes (4 + 1) % 5 = 0.
        if (avatars[chosen].sprite == last->picture) chosen = (chosen + 1) % avatars.size();
        co_await WipeTo(avatars[chosen].sprite);
        co_await NextFrame();
    }
}

Routine MatchmakingAnimatedAvatar::WipeTo(Ref<Picture> portrait) {
    next->picture = portrait;
    edge->SetActive(true);
    const float width = next->Object().Size().x;
    for (float t = 0; t < 1; co_await NextFrame()) {
        // Held at 1, so the last step shows the whole portrait for a frame before the images are
        // swapped.
        t = std::min(t + Clock::Delta() / wipeSeconds, 1.0f);
        next->fraction = t;
        // The offset counts from the middle. At a width of 100 the line lies at -40 and is 60 high
        // when t is 0.1, and lies at 0 and is 100 high when t is 0.5.
        edge->SetOffset({(t - 0.5f) * width, 0});
        edge->SetSize({edge->Size().x, width * 2 * std::sqrt(t * (1 - t))}); // stays within the circle
        ring->Object().SetAngles(ring->Object().Angles() -
                                 glm::vec3(0, 0, 360 * Clock::Delta() / turnSeconds));
    }
    Keep(portrait);
    next->fraction = 0;
    edge->SetActive(false);
}

// Before the first one the seat is dark.
void MatchmakingAnimatedAvatar::Keep(Ref<Picture> portrait) {
    last->picture = portrait;
    last->SetOn(true);
}

void MatchmakingAnimatedAvatar::SetDimmed(bool isDimmed) {
    last->color = next->color = isDimmed ? dimmed : white;
}

void MatchmakingAnimatedAvatar::AnimateToFinal(Ref<Picture> portrait) {
    // Out of sight there is no wipe: the portrait is simply set.
    if (!IsActive()) return Keep(portrait);
    Stop(animation);
    if (!last->IsOn()) Keep(portrait); // nobody was sought for this seat
    animation = Start(Finish(portrait));
}

Routine MatchmakingAnimatedAvatar::Finish(Ref<Picture> portrait) {
    co_await WipeTo(portrait);
    ring->Object().SetAngles({0, 0, 0});
    ring->fraction = 1;
}
