/*
 * Shows either the lock panel or what it covers, and decides anew at creation, at each update of
 * the player and at each change of the language. Nothing is remembered between checks, so the
 * events can come in any order.
 */
#include "game/menu/cards/SwitchObjectsByConditionOfEarnedLevel.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1930.h"
#include "game/data/player/PlayerData.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"

void SwitchObjectsByConditionOfEarnedLevel::Fields(FieldList& f) {
    f("lockPanel", lockPanel);
    f("lockedContainer", lockedContainer);
    f("txtUnlockLevel", txtUnlockLevel);
}

void SwitchObjectsByConditionOfEarnedLevel::Created() {
    using Self = SwitchObjectsByConditionOfEarnedLevel;
    Services::Get<IDataService>()->Player().OnUpdated.Add(this, &Self::CheckPlayer);
    LocalizationService::I->OnLocalizationUpdate.Add(this, &Self::CheckConditions);
    CheckConditions();
}

void SwitchObjectsByConditionOfEarnedLevel::CheckConditions() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const RemoteConfigData& config = dataService->RemoteConfig();
    // Outside the test nobody is locked out; within it the lock stays until the level has been
    // earned.
    const bool isLocked = PW1930_AbTestCondition(config).Condition() &&
                          !PW1930_EarnedNeededLevelCondition(dataService->Player(), config).Condition();
    lockedContainer->SetActive(!isLocked);
    lockPanel->SetActive(isLocked);
    // Written even while the panel is hidden.
    txtUnlockLevel->text = LocalizationService::I->GetString("unlock_level", config.UnlockDrawAndBlockLevel);
}
