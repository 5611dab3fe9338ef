/*
 * Compares in each frame whether the animated objects should show with what was last set, and
 * switches them when the two differ.
 */
#include "game/minigames/FreeChipsButtonAnimation.h"

#include "engine/scene/SceneObject.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/UserData.h"

void FreeChipsButtonAnimation::Created() {
    dataService = Services::Get<IDataService>();
}

bool FreeChipsButtonAnimation::ShouldShowAnimation() const {
    return !dataService->Promotions().NeedShowTimer() || dataService->User().nextCollectNowIn <= 0;
}

void FreeChipsButtonAnimation::Frame() {
    // Nothing is switched until the answer changes, so isActive has to match the objects from the
    // start.
    if (ShouldShowAnimation() == isActive) return;
    isActive = !isActive;
    for (const Ref<SceneObject>& animation : animations) animation->SetActive(isActive);
}
