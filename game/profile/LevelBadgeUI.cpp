/*
 * Puts a level's picture and number on a badge. Until Init is called it follows the player's own
 * level through OnUpdated; from then on it keeps the level it was given.
 */
#include "game/profile/LevelBadgeUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/profile/LevelInfo.h"
#include "game/services/Services.h"

void LevelBadgeUI::Fields(FieldList& f) {
    f("levelImage", levelImage);
    f("levelCount", levelCount);
}

void LevelBadgeUI::Created() {
    PlayerData& player = Services::Get<IDataService>()->Player();
    player.OnUpdated.Add(this, &LevelBadgeUI::OnPlayerDataUpdatedHandler);
    if (isOwn) Show(player.Level());
}

void LevelBadgeUI::Init(int levelNumber) {
    // Keeps later updates of the player's own profile from overwriting this level.
    isOwn = false;
    Show(levelNumber);
    SceneObject& badge = levelImage->Object();
    // With deltaY 0.1, a height of 100 and a scale of 0.5 the offset is -5.
    badge.SetOffset({0, -LevelInfo::I->GetData(levelNumber).deltaY * badge.Size().y * badge.Scale().y});
}

void LevelBadgeUI::ResetLevelCount() {
    if (levelCount) levelCount->text.clear();
}

void LevelBadgeUI::OnPlayerDataUpdatedHandler(const PlayerData& playerData) {
    if (isOwn) Show(playerData.Level());
}

void LevelBadgeUI::Show(int level) {
    // Without a LevelInfo the badge stays as it is.
    if (!LevelInfo::I) return;
    levelImage->picture = LevelInfo::I->GetData(level).sprite;
    if (levelCount) levelCount->Print("{}", level);
}
