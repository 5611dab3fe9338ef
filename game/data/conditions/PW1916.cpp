/*
 * Maps levels to themes through one table, and remembers which themes were announced and how much
 * experience the player had before a match. NormalizeValue brings a level down to the one that
 * opened a theme, so that the table can be searched for an exact match.
 */
#include "game/data/conditions/PW1916.h"

#include "game/basics/SecretValues.h"
#include "game/data/player/PlayerData.h"

#include <algorithm>
#include <array>

namespace {

struct Theme {
    SceneType type;
    int level;
};
// The first two and the VIPs' room are always open.
constexpr std::array themes = {
    Theme{SceneType::ZozudoRuvizi, 0},    Theme{SceneType::ZezedaRirav, 0},
    Theme{SceneType::RockNRoll, 2},       Theme{SceneType::SportsBar, 5},
    Theme{SceneType::NightClub, 7},       Theme{SceneType::Hawaii, 10},
    Theme{SceneType::PrivateJet, 15},     Theme{SceneType::Regalis, 18},
    Theme{SceneType::TreasureCave, 21},   Theme{SceneType::CyberArena, 24},
    Theme{SceneType::PrivateLibrary, 26}, Theme{SceneType::TheVault, 28},
    Theme{SceneType::UnderTheSea, 30},    Theme{SceneType::MonteCarloRetreat, 32},
    Theme{SceneType::ArabianNight, 34},   Theme{SceneType::VipClub, 0},
};

// The level at which a theme was opened last. Below the first such level, the level itself.
int NormalizeValue(int level) {
    // Level 6 gives 5 and level 40 gives 34. Level 1 finds only the themes at 0, and so stays 1.
    int opened = 0;
    for (const Theme& theme : themes) {
        if (theme.level <= level) opened = std::max(opened, theme.level);
    }
    return opened == 0 ? level : opened;
}

SecretValues StoredXp() {
    return SecretValues("PW1916_XpEarnedCondition");
}

}

bool PW1916_LevelEarnedCondition::Condition(int level) const {
    SecretValues stored("PW1916_LevelEarnedCondition");
    // The entry is kept by theme, not by level: after level 5 has announced SportsBar, level 6 is
    // false. A jump from 4 to 7 announces NightClub only.
    const std::string_view theme = EnumNames<SceneType>::Of(GetSceneTypeByLevel(level));
    if (stored.Has(theme)) return false;
    stored.Keep(theme, NormalizeValue(level));
    return true;
}

// A theme that is not in the table gives 0, like those that are always open.
int PW1916_LevelEarnedCondition::GetLevelBySceneType(SceneType sceneType) {
    const auto found = std::ranges::find(themes, sceneType, &Theme::type);
    return found == themes.end() ? 0 : found->level;
}

SceneType PW1916_LevelEarnedCondition::GetSceneTypeByLevel(int level) {
    const auto found = std::ranges::find(themes, NormalizeValue(level), &Theme::level);
    // Level 1 ends up here, as no theme has that level.
    return found == themes.end() ? SceneType::ZezedaRirav : found->type;
}

int PW1916_XpEarnedCondition::GetXpBefore() const {
    return StoredXp().Get("Before", -1);
}
void PW1916_XpEarnedCondition::SetXpBefore() const {
    StoredXp().Keep("Before", player.XpAmount());
}
void PW1916_XpEarnedCondition::ResetXpBefore() const {
    SecretValues stored = StoredXp();
    // Without the entry GetXpBefore gives -1 again, and so the experience earned is unknown.
    stored.Remove("Before");
    stored.Save();
}

int PW1916_XpEarnedCondition::GetXpEarned() const {
    const int before = GetXpBefore();
    // A 0 is taken for a real start only at level 1. With 120 before and 150 now the result is 30;
    // with 0 before at level 2 it is -1.
    const bool isFirstMatch = before == 0 && player.Level() == 1;
    return before > 0 || isFirstMatch ? player.XpAmount() - before : -1;
}
