#pragma once
#include "game/basics/SecretValues.h"
#include "game/data/conditions/AbTestCondition.h"

#include <vector>

class MatchData;

// --- A summary between two rounds, with a bonus to win.

using PW2591_AbTestCondition = AbTestCondition<&RemoteConfigData::RoundSummaryFlow>;

// Whether it shows: only where nobody else would wait for the player. It also keeps what the summary has to
// know of the rounds before, over a restart of the game too.
class PW2591_ShowRoundSummaryCondition : public ICondition {
public:
    explicit PW2591_ShowRoundSummaryCondition(const MatchData& match) : match(match) {}

    bool Condition() const override;
    // As the points of the round tell it. Among equals it is he who has laid the last tile.
    bool IsWonByPlayer() const;

    // The points at the start of the round by seat, and its number. Kept where the server does not tell them.
    std::vector<int> PreviousRoundResults() const { return Get("previous", std::vector<int>(4)); }
    void SetPreviousRoundResults(const std::vector<int>& results) const { Keep("previous", results); }
    int RoundNumber() const { return Get("roundNumber", 1); }
    void SetRoundNumber(int number) const { Keep("roundNumber", number); }
    int RewardValue() const { return Get("reward-value", 0); }
    void SetRewardValue(int value) const { Keep("reward-value", value); }
    bool AnotherOneRound() const { return Get("another-one-round", false); }
    void SetAnotherOneRound(bool isOne) const { Keep("another-one-round", isOne); }
    // From the end of a round until the player goes on. Meanwhile he may watch an ad for its bonus.
    bool GoWatchAdForReward() const { return Get("go-watch", false); }
    void SetGoWatchAdForReward(bool goes) const { Keep("go-watch", goes); }

    // For a new match.
    void ResetPreviousRoundResults() const;

private:
    static constexpr std::string_view container = "PW2591_ShowRoundSummaryCondition";

    template<class T>
    static T Get(std::string_view key, const T& fallback) {
        return SecretValues(container).Get(key, fallback);
    }
    template<class T>
    static void Keep(std::string_view key, const T& value) {
        SecretValues(container).Keep(key, value);
    }

    const MatchData& match;
};
