/*
 * Prepares the texts of the missions window. DailyMissionsModel picks keys and numbers by the
 * place of a mission in its list. DailyMissionsViewModel wraps it as a Host, the type that
 * DailyMissionsView takes out of its bundle, and passes the calls on unchanged. Neither changes
 * its missions after construction, and the texts are built anew on each call.
 */
#pragma once
#include "engine/scene/Host.h"
#include "game/ui/windows/MissionDisplayConfig.h"

#include <string>
#include <string_view>
#include <vector>

class LocalizationService;

// The day's missions in words: rounds to play, matches to win, chips to win, in this order. One that the
// server has not sent has no words that matter.
class DailyMissionsModel {
public:
    static constexpr std::string_view DailyMissionKey = "daily_missions_all_five";
    static constexpr std::string_view PlayOneRoundKey = "play_one_round";
    static constexpr std::string_view PlayRoundsKey = "play_some_rounds";
    static constexpr std::string_view WinOneMatchKey = "win_one_match";
    static constexpr std::string_view WinMatchesKey = "win_some_matches";
    static constexpr std::string_view EarnChipsKey = "earn_some_chips_from_wins";
    static constexpr std::string_view ClaimKey = "claim";

    // Holds the service by reference, so the service must outlive the model; the missions are
    // taken by value and moved in.
    DailyMissionsModel(const LocalizationService& localizationService,
                       std::vector<MissionDisplayConfig> missions)
        : localizationService(localizationService),
          missions(std::move(missions)) {}

    std::string TxtDailyMission() const;
    std::string TxtPlayRounds() const { return PrintGoal(0, PlayOneRoundKey, PlayRoundsKey); }
    std::string TxtWinMatches() const { return PrintGoal(1, WinOneMatchKey, WinMatchesKey); }
    // Gives the same key twice, so a goal of 1 gets no wording of its own here.
    std::string TxtEarnChips() const { return PrintGoal(2, EarnChipsKey, EarnChipsKey); }
    std::string TxtClaim() const;
    std::string TxtChipValue0() const { return PrintReward(0); }
    std::string TxtChipValue1() const { return PrintReward(1); }
    std::string TxtChipValue2() const { return PrintReward(2); }
    // Refers into this object, so it may not be kept longer than the model lives.
    const std::vector<MissionDisplayConfig>& Missions() const { return missions; }

private:
    // Counts places from 0. Beyond the end of the list it gives a default MissionDisplayConfig, so
    // its callers need no check of their own.
    MissionDisplayConfig At(std::size_t place) const;
    std::string PrintGoal(std::size_t place, std::string_view one, std::string_view some) const;
    std::string PrintReward(std::size_t place) const;

    const LocalizationService& localizationService;
    // Since the list is const, moving a model copies it, and a model cannot be assigned.
    const std::vector<MissionDisplayConfig> missions;
};

class DailyMissionsViewModel : public Host {
public:
    explicit DailyMissionsViewModel(DailyMissionsModel model) : model(std::move(model)) {}

    std::string TxtDailyMission() const { return model.TxtDailyMission(); }
    std::string TxtPlayRounds() const { return model.TxtPlayRounds(); }
    std::string TxtWinMatches() const { return model.TxtWinMatches(); }
    std::string TxtEarnChips() const { return model.TxtEarnChips(); }
    std::string TxtClaim() const { return model.TxtClaim(); }
    std::string TxtChipValue0() const { return model.TxtChipValue0(); }
    std::string TxtChipValue1() const { return model.TxtChipValue1(); }
    std::string TxtChipValue2() const { return model.TxtChipValue2(); }
    const std::vector<MissionDisplayConfig>& Missions() const { return model.Missions(); }

private:
    const DailyMissionsModel model;
};
