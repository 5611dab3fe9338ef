#include "game/match/hud/StarPointsScript.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Text.h"
#include "game/match/hud/PlayerUI.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float appearSeconds = 0.5f;
constexpr float restSeconds = 0.15f;
constexpr float flightSeconds = 0.6f;
constexpr float landingSize = 0.25f;

void PlaySound(SoundEffectType sound) {
    if (SoundManager::I) SoundManager::I->PlayOneShot(sound);
}

}

Routine StarPointsScript::Play(int points, Ref<PlayerUI> player) {
    pointsText->Print("+{}", points);
    PlaySound(SoundEffectType::StarAppear);
    Object().SetScale(0);
    co_await Tween::Scale(Object(), 1, appearSeconds).With(Ease::OutBack);
    PlaySound(SoundEffectType::StarFlies);
    co_await Seconds(restSeconds);
    Tween::Scale(Object(), landingSize, flightSeconds).With(Ease::InQuad);
    co_await Tween::MoveInWorld(Object(), player->StarIcon->WorldPosition(), flightSeconds).With(Ease::InQuad);
    PlaySound(SoundEffectType::StarArrives);
    Object().Destroy();
}
