/*
 * Shows a place where a tile can be played, fades it in and out, and lets a click there lay the
 * picked tile. On creation it enters itself in the table script's list of halos, which Highlight
 * walks to dim the one lit before. possiblePosition has to be set before Place, which works out
 * the spot in a TableBone; ConnectToParent later copies that result to the tile. Opacity and blend
 * run in separate tweens, each starting from the value it has reached.
 */
#include "game/match/line/HaloScript.h"

#include "engine/draw/MeshView.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/WorldText.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/services/Services.h"

#include <cmath>

namespace {

// Opacity and blend share it: from 0 to 1 takes 0.2 seconds, from 0.5 to 1 takes 0.1.
constexpr float animationSpeed = 5; // how much a fade changes in a second

template<class T>
T& GetOrAdd(SceneObject& object) {
    const Ref<T> present = object.Get<T>();
    return present ? *present : object.Add<T>();
}

}

void HaloScript::Created() {
    Level::I->TableScript->halos.push_back(this);
    const Ref<IDataService> data = Services::Get<IDataService>();
    const bool isHintsActive =
        data->OfflineRoom().DominoType() == DominoMatchType::AllFive && data->Settings().General.IsHints();
    view = Object().GetDown<MeshView>(true);
    scoreText = Object().GetDown<WorldText>(true);
    scoreText->Object().SetActive(isHintsActive);
    // Uses view and scoreText, so it has to follow both lookups.
    SetOpacity(0);
}

void HaloScript::Place() {
    if (!possiblePosition) return;
    TableBone& place = GetOrAdd<TableBone>(Object());
    place.SetDescription(*possiblePosition);
    if (place.HeadBone()) {
        Level::I->TableScript->FindPosition(place);
        Level::I->TableScript->RotateByBorder(place);
    } else {
        // The first place lies in the middle, raised by half a thickness so that it rests on the
        // table, and a double is turned across.
        const float thickness = Services::Get<IDataService>()->Settings().GameplayConstants.BoneSize.z;
        place.NewPosition = {0, thickness / 2, 0};
        place.NewRotation = {0, possiblePosition->bone.IsDouble() ? -90 : 0, 0};
    }
    Object().SetWorldPosition(place.NewPosition);
    Object().SetWorldRotation(RotationFromAngles(place.NewRotation));
}

// The next tile may hang on this one before the line is laid anew.
void HaloScript::ConnectToParent(SimpleBone& tile) const {
    TableBone& placed = GetOrAdd<TableBone>(tile.Object());
    if (!possiblePosition) return;
    placed.SetDescription(*possiblePosition);
    // Place must have run with a position before this, as it adds the TableBone read here.
    const TableBone& place = *Object().Get<TableBone>();
    placed.NewPosition = place.NewPosition;
    placed.NewRotation = place.NewRotation;
}

// Upright on the screen, whichever way the place lies.
void HaloScript::BoardCount(int count) {
    scoreText->Print("{}", count);
    scoreText->Object().SetWorldRotation(RotationFromAngles({90, 0, 0}));
}

void HaloScript::PointerClick(const PointerEvent&) {
    const Ref<SimpleBone> tile = Level::I->PickedBone;
    // isShown drops as soon as a fade-out begins, so a halo still fading takes no clicks.
    if (isShown && tile && tile->IsInHand()) tile->LayAt(*this);
}

// --- Fades

void HaloScript::Show() {
    if (!isShown) FadeTo(1);
    isShown = true;
}

void HaloScript::Hide() {
    if (isShown) FadeTo(0);
    isShown = false;
}

// One that nobody sees, as a bot's, goes at once.
void HaloScript::HideAndDestroy() {
    if (!IsActive() || opacity == 0) return Object().Destroy();
    isShown = false;
    FadeTo(0);
    // Matches the length of the fade: at opacity 0.5 the object goes after 0.1 seconds.
    Object().Destroy(opacity / animationSpeed);
}

void HaloScript::FadeTo(float newOpacity) {
    fading.Stop();
    fading = Tween::Number(*this, &HaloScript::SetOpacity, opacity, newOpacity,
                           std::abs(newOpacity - opacity) / animationSpeed)
                 .With(Ease::Linear);
}

void HaloScript::SetOpacity(float newOpacity) {
    opacity = newOpacity;
    view->color = Color(1, 1, 1, opacity);
    view->SetOn(opacity > 0);
    scoreText->color.a = opacity;
}

void HaloScript::Highlight() {
    if (isHighlighted) return;
    // This halo is in the list too, but Blend passes over it because its flag is still false.
    for (const Ref<HaloScript>& other : Level::I->TableScript->halos) {
        if (other) other->Blend();
    }
    isHighlighted = true;
    BlendTo(1);
}

void HaloScript::Blend() {
    if (isHighlighted) BlendTo(0);
    isHighlighted = false;
}

void HaloScript::BlendTo(float newBlend) {
    blending.Stop();
    blending = Tween::Number(*this, &HaloScript::SetBlend, blend, newBlend,
                             std::abs(newBlend - blend) / animationSpeed)
                   .With(Ease::Linear);
}

void HaloScript::SetBlend(float newBlend) {
    blend = newBlend;
    // The own copy keeps the change away from halos that share the material.
    view->material.OwnCopy().SetNumber("_Blend", blend);
}
