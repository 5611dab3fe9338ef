/*
 * Fills the level's name, badge, progress and the flag from the data service, in full each time.
 * Updates of the player, of the profile and of the language all end in UpdateWindow, which Created
 * also calls once so as not to wait for the first event. dataService has to be set before that,
 * since it is read without a check.
 */
#include "game/menu/player/LevelDisplay.h"

#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/OldUiFlow.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/profile/CountryCodes.h"
#include "game/profile/LevelBadgeUI.h"
#include "game/profile/LevelInfo.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"

void LevelDisplay::Fields(FieldList& f) {
    f("levelLabel", levelLabel);
    f("xpCurrent", xpCurrent);
    f("badge", badge);
    f("progress", progress);
    f("country", country);
    f("countryHolder", countryHolder);
}

void LevelDisplay::Created() {
    dataService = Services::Get<IDataService>();
    dataService->Player().OnUpdated.Add(this, &LevelDisplay::TakePlayer);
    Services::Get<NetworkService>()->OnProfileInfoUpdate.Add(this, &LevelDisplay::UpdateWindow);
    LocalizationService::I->OnLocalizationUpdate.Add(this, &LevelDisplay::UpdateWindow);
    UpdateWindow();
}

void LevelDisplay::UpdateWindow() {
    const PlayerData& player = dataService->Player();
    const int level = std::max(player.Level(), 1); // before the first profile has come
    if (levelLabel) {
        levelLabel->text = LocalizationService::I->GetString(LevelInfo::I->GetData(level).Name) +
                           OldUiFlow::LevelNamePostfix(level);
    }
    if (badge) badge->Init(level);
    // Takes the corrected level, not player.Level(), so that name, badge and progress agree.
    const LevelProgress way = LevelInfo::Progress(level, player.XpAmount());
    if (xpCurrent) {
        xpCurrent->Print("{} / {}", AmountHelper::GetFullText(way.earned),
                         AmountHelper::GetFullText(way.needed));
    }
    // The bar stays within its ends even if the fraction does not: 1.2 fills it, -0.1 empties it.
    if (progress) progress->SetValue(std::clamp(way.fraction, 0.0f, 1.0f));
    ShowCountry();
}

void LevelDisplay::ShowCountry() {
    const std::string& code = dataService->User().country;
    // Hidden by its opacity alone, so the frame stays active while no country is known.
    if (countryHolder) GroupOpacity::Of(*countryHolder).opacity = code.empty() ? 0 : 1;
    if (country && MainManager::I) country->picture = MainManager::I->countryCodesHolder->GetFlag(code);
}
