#pragma once
#include "game/data/player/ProfileInfoServer.h"
#include "game/profile/statistics/ProfileStatElement.h"

// --- Pictures

class AvatarStat : public ProfileStatImageElement {
protected:
    Ref<Picture> GetStat(const PlayerData& player) const override;
};

class CountryStat : public ProfileStatImageElement {
public:
    void Fields(FieldList& f) override;

protected:
    void UpdateValue(const PlayerData& player) override;
    Ref<Picture> GetStat(const PlayerData& player) const override;

private:
    Ref<Image> countryHolder; // not seen while the country is not known
};

// --- Texts

// A dash while the player has nothing but the chips to begin with.
class ChipsStat : public ProfileStatTextElement {
protected:
    std::string GetStat(const PlayerData& player) const override;
};

class UserNameStat : public ProfileStatTextElement {
protected:
    std::string GetStat(const PlayerData& player) const override;
};

class WinRateStat : public ProfileStatTextElement {
public:
    // "33.3%", but "50%"
    static std::string Of(const GamesInfo& games);

protected:
    std::string GetStat(const PlayerData& player) const override;
};

// One of the numbers of his matches.
template<int GamesInfo::*number>
class GamesStat : public ProfileStatTextElement {
protected:
    std::string GetStat(const PlayerData& player) const override;
};
using ForfeitStat = GamesStat<&GamesInfo::forfeits>;
using LoseStat = GamesStat<&GamesInfo::losses>;
using TotalGamesStat = GamesStat<&GamesInfo::total>;
using WinStat = GamesStat<&GamesInfo::wins>;
