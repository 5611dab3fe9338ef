/*
 * Plays the tweens for opening and closing a window with earned experience. Opening shakes the
 * amount to a sound; closing sends it to the XpView in the scene and then calls CountUp.
 */
#include "game/ui/windows/EarnedXpAnimations.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/player/PlayerData.h"
#include "game/profile/XpView.h"
#include "game/services/Services.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float seconds = 0.5f; // of each step

// Where one object is seen, in the world of another's canvas.
glm::vec3 PlaceOf(const SceneObject& seen, const SceneObject& other) {
    // The two objects can lie on different canvases, so the place goes through screen coordinates,
    // which both canvases can convert.
    const glm::vec2 onScreen = Canvas::Of(seen)->ToScreen(seen.WorldPosition());
    return Canvas::Of(other)->FromScreen(onScreen);
}

}

Tween OpenEarnedXpAnimation::OnPlay() {
    SoundManager::PlayOneShot(SoundEffectType::Collect);
    return Tween::ShakeScale(target->Object(), 1, seconds);
}

Tween CloseEarnedXpAnimation::OnPlay() {
    // Looked up at each closing and kept for CountUp, which tests it again once the flight is
    // over.
    view = Scenes::Find<XpView>();
    if (!view) return Sequence();
    const PlayerData& player = Services::Get<IDataService>()->Player();
    view->SetXpText(PW1916_XpEarnedCondition(player).GetXpBefore());
    SceneObject& amount = target->Object();
    // The background fades for 0.5 s; then the amount moves and shrinks at once, as Join runs
    // beside the move, for another 0.5 s. CountUp follows after 1 s in all.
    return Sequence()
        .Append(Tween::Field(*background, &Image::color, background->color.WithAlpha(0), seconds))
        .Append(Tween::MoveInWorld(amount, PlaceOf(view->txtXpAmount->Object(), amount), seconds))
        .Join(Tween::Scale(amount, 0, seconds))
        .Call(this, &CloseEarnedXpAnimation::CountUp);
}

void CloseEarnedXpAnimation::CountUp() {
    const PlayerData& player = Services::Get<IDataService>()->Player();
    if (view) view->SetXpText(PW1916_XpEarnedCondition(player).GetXpBefore(), seconds);
}

void OpenEarnedXpAnimation::Fields(FieldList& f) {
    f("target", target);
}

void CloseEarnedXpAnimation::Fields(FieldList& f) {
    f("background", background);
    f("target", target);
}
