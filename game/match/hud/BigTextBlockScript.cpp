/*
 * Plays one banner from start to end: it fades in as it grows, stands to be read, fades out and
 * switches its object off, 0.2 + 0.6 + 0.2 seconds in all.
 */
#include "game/match/hud/BigTextBlockScript.h"

#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float comeSeconds = 0.2f, readSeconds = 0.6f, goSeconds = 0.2f;
constexpr float smallAtFirst = 0.92f;

}

void BigTextBlockScript::Fields(FieldList& f) {
    f("opacity", opacity);
    f("words", words);
    f("sound", sound);
}

Routine BigTextBlockScript::Play() {
    Object().SetActive(true);
    SoundManager::PlayOneShot(sound);
    opacity->opacity = 0;
    words->SetScale(smallAtFirst);
    // Not awaited, so that it runs alongside the fade, which takes as long.
    Tween::Scale(*words, 1, comeSeconds);
    co_await Tween::Field(*opacity, &GroupOpacity::opacity, 1, comeSeconds);
    co_await Seconds(readSeconds);
    co_await Tween::Field(*opacity, &GroupOpacity::opacity, 0, goSeconds);
    Object().SetActive(false);
}
