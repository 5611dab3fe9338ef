/*
 * Asks anew in each frame and touches the scene objects only when the answer changes. Either
 * source is enough: videos without a running timer, or chips whose wait is over.
 */
#include "game/minigames/chips/FreeChipsButtonAnimation.h"

#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"

void FreeChipsButtonAnimation::Created() {
    dataService = Services::Get<IDataService>();
}

bool FreeChipsButtonAnimation::ShouldShowAnimation() const {
    return !dataService->Promotions().NeedShowTimer() || dataService->User().nextCollectNowIn <= 0;
}

void FreeChipsButtonAnimation::Frame() {
    if (ShouldShowAnimation() == isActive) return;
    isActive = !isActive;
    for (const Ref<SceneObject>& animation : animations) animation->SetActive(isActive);
}
