/*
 * Fills the dialog for a new level on top of the base's texts: badge, level name, two amounts, and
 * a grid of what has opened. Unlike the base's views, those used here must all be set.
 */
#include "game/ui/dialogs/UniversalLevelDialog.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Text.h"
#include "game/data/OldUiFlow.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/dialogs/RoomField.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr int smallestAmountToTell = 2;
constexpr float wholeWidth = 784; // of a field that stands alone

}

void UniversalLevelDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("badge", badge);
    f("level", level);
    f("goldBonesCount", goldBonesCount);
    f("dominoChipsCount", dominoChipsCount);
    f("unlocked", unlocked);
    f("room", room);
    f("panelUnlockedDrawBlock", panelUnlockedDrawBlock);
    f("panelUnlockedDailyMissions", panelUnlockedDailyMissions);
    f("panelEvents", panelEvents);
}

void UniversalLevelDialog::Initialize(const DialogTexts& texts, const LevelNews& news) {
    UniversalDialog::Initialize(texts);
    badge->Print("{}", news.levelNumber);
    level->text =
        LocalizationService::I->GetString(news.levelName) + OldUiFlow::LevelNamePostfix(news.levelNumber);
    // An amount of 0 or 1 is passed on as 0, while 2 is passed as it is.
    goldBonesCount->Show(news.goldBones < smallestAmountToTell ? 0 : news.goldBones);
    dominoChipsCount->Show(news.dominoChips < smallestAmountToTell ? 0 : news.dominoChips);

    room->Object().SetActive(!news.room.empty());
    if (!news.room.empty()) room->Show(news.room);
    panelUnlockedDrawBlock->SetActive(news.unlocksDrawBlock);
    panelUnlockedDailyMissions->SetActive(news.unlocksMissions);
    panelEvents->SetActive(news.unlocksEvents);

    // Counted only after all panels were switched. With none active the grid goes too; with just
    // one, its cell becomes 784 wide, and with two or more the width stays as it was.
    const auto count = std::ranges::count_if(unlocked->Object().Children(), &SceneObject::IsActive);
    unlocked->Object().SetActive(count > 0);
    if (count == 1) unlocked->cell.x = wholeWidth;
}
