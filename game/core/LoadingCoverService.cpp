#include "game/core/LoadingCoverService.h"

#include "engine/input/Keys.h"
#include "engine/input/TapBarrier.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/GroupOpacity.h"
#include "game/services/IRoutineService.h"
#include "game/ui/CoffeeCup.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float mostlyGone = 0.5f;           // a key is for what lies behind
constexpr float backgroundOverScreen = 0.3f; // where the screen behind is to be seen
constexpr float partOfMarks = 0.25f;         // they come and go while no more than this of it is missing

}

void LoadingCoverService::Fields(FieldList& f) {
    f("cover", cover);
    f("background", background);
    f("picture", picture);
    f("veil", veil);
    f("logo", logo);
    f("cup", cup);
}

void LoadingCoverService::Show(bool showBackground, bool (*newReason)()) {
    reason = newReason;
    if (showProcess) return;
    EndFade(hideProcess);
    ShowBackground(showBackground);
    showProcess = routineService->StartRoutine(FadeIn());
}

void LoadingCoverService::ShowNow() {
    reason = nullptr;
    EndFade(showProcess);
    EndFade(hideProcess);
    ShowBackground(true);
    SetBlocking(true);
    cover->opacity = 1;
    ShowMarks();
}

void LoadingCoverService::Frame() {
    if (reason && !reason()) Hide(0);
}

void LoadingCoverService::Hide(float waitingTime) {
    reason = nullptr;
    if (!hideProcess) hideProcess = routineService->StartRoutine(FadeOut(waitingTime));
}

void LoadingCoverService::Dispose() {
    EndFade(showProcess);
    EndFade(hideProcess);
    Object().Destroy();
}

void LoadingCoverService::PointerClick(const PointerEvent& event) {
    KeepTapBehind(*cover, event);
}

// In real time: the first match may stand still below.
Routine LoadingCoverService::FadeIn() {
    SetBlocking(true);
    for (; cover->opacity < 1; co_await NextFrame()) {
        cover->opacity = std::min(1.0f, cover->opacity + Clock::RealDelta());
        ShowMarks();
    }
}

Routine LoadingCoverService::FadeOut(float waitingTime) {
    co_await RealSeconds(waitingTime);
    EndFade(showProcess);
    for (; cover->opacity > 0; co_await NextFrame()) {
        cover->opacity = std::max(0.0f, cover->opacity - Clock::RealDelta());
        ShowMarks();
        if (cover->opacity < mostlyGone) Keys::Uncover(*this);
    }
    SetBlocking(false);
}

void LoadingCoverService::EndFade(Handle& process) {
    routineService->TryStopRoutine(std::exchange(process, {}));
}

void LoadingCoverService::ShowBackground(bool isFull) {
    background->opacity = isFull ? 1 : backgroundOverScreen;
    picture->SetActive(isFull);
    veil->SetActive(!isFull);
}

// The screen behind may have a logo and a cup of its own, which would be seen through those of the cover.
void LoadingCoverService::ShowMarks() {
    const float opacity = std::max(0.0f, 1 - (1 - cover->opacity) / partOfMarks);
    logo->opacity = opacity;
    GroupOpacity::Of(cup->Object()).opacity = cup->StandsOnAnother() ? 1 : opacity;
}

void LoadingCoverService::SetBlocking(bool isBlocking) {
    cover->isInteractive = cover->stopsPointers = isBlocking;
    isBlocking ? Keys::Cover(*this) : Keys::Uncover(*this);
}
