/*
 * Frame only rewrites the text while the timer is due; showing or hiding it is left to CheckTimer,
 * which others have to call.
 */
#include "game/minigames/chips/FreeRewardTextTimer.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"

#include <algorithm>
#include <chrono>

void FreeRewardTextTimer::Fields(FieldList& f) {
    f("timerGo", timerGo);
    f("timerText", timerText);
}

void FreeRewardTextTimer::CheckTimer() {
    timerGo->SetActive(dataService->Promotions().NeedShowTimer());
}

void FreeRewardTextTimer::Frame() {
    const PromotionData& promotions = dataService->Promotions();
    if (!promotions.NeedShowTimer()) return;
    const auto left = std::chrono::duration_cast<std::chrono::seconds>(promotions.GetRewardChipsTimeSpan());
    // A wait already over stays at 0 instead of going negative. 3725 seconds print as 01:02:05,
    // and the text is rewritten only when the second changes.
    const int seconds = std::max(0, static_cast<int>(left.count()));
    if (seconds == previousSeconds) return;
    previousSeconds = seconds;
    timerText->Print("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}
