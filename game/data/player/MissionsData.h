#pragma once
#include "engine/scene/Event.h"
#include "game/basics/SecretValues.h"
#include "game/data/IData.h"
#include "game/data/player/Mission.h"

#include <string>
#include <string_view>
#include <vector>

// The day's missions. The server counts them; this device remembers, for the day, what it still has to show
// of their progress.
class MissionsData : public IData {
public:
    Event<> OnUpdated;

    const std::vector<Mission>& Missions() const { return missions; }
    void SetValues(std::vector<Mission> value);

    // The first gain of the day stays until it is claimed.
    void SetupProgressShowing(MissionType type, int progressAmount);
    void SetupClaimShowing(MissionType type);
    bool HaveToShowProgress() const;
    int HaveToShowProgress(MissionType type) const;
    bool HaveToShowClaim(MissionType type) const;

    void ClaimTheMission(MissionType type);
    bool IsMissionClaimed(MissionType type) const;
    // Whether something is left to claim.
    bool IsAllCompleted() const;

    void Reset() override;
    std::string ToString() const;

private:
    // Of today, so that a new day starts with nothing.
    static std::string GenerateKey(std::string_view prefix, MissionType type);
    template<class T>
    void KeepFirst(const std::string& key, const T& value);
    template<class T>
    void Keep(const std::string& key, const T& value);

    std::vector<Mission> missions;
    SecretValues stored{"MissionsData"};
};
