/*
 * Plays a star's whole life as one routine: it grows, rests, flies to the star icon of the
 * player's panel while shrinking, and destroys its own object, so Play is good for one run per
 * object.
 */
#include "game/match/hud/StarPointsScript.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Particles.h"
#include "engine/ui/Text.h"
#include "game/match/hud/PlayerUI.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float appearSeconds = 0.5f;
constexpr float restSeconds = 0.15f;
constexpr float flightSeconds = 0.6f;
constexpr float landingSize = 0.25f;

void PlaySound(SoundEffectType sound) {
    SoundManager::PlayOneShot(sound);
}

}

void StarPointsScript::Fields(FieldList& f) {
    f("pointsText", pointsText);
    f("face", face);
    f("trail", trail);
}

// Who has won a round without points gets a bare star.
Routine StarPointsScript::Play(int points, Ref<PlayerUI> player) {
    if (points > 0) pointsText->Print("+{}", points);
    PlaySound(SoundEffectType::StarAppear);
    Object().SetActive(true);
    face->SetScale(0);
    co_await Tween::Scale(*face, 1, appearSeconds).With(Ease::OutBack);
    PlaySound(SoundEffectType::StarFlies);
    co_await Seconds(restSeconds);
    trail->Play();
    // Not awaited: it runs beside the flight for the same 0.6 seconds, so the star is smallest as
    // it lands.
    Tween::Scale(*face, landingSize, flightSeconds).With(Ease::InQuad);
    co_await Tween::MoveInWorld(Object(), player->StarIcon->WorldPosition(), flightSeconds)
        .With(Ease::InQuad);
    PlaySound(SoundEffectType::StarArrives);
    trail->Stop();
    face->SetActive(false);
    // The delay comes from the trail's life, so particles already out can end after the face is
    // hidden.
    Object().Destroy(trail->life.y);
}
