/*
 * Moves values from remote to fetched and from there to active, so a change shows in Present only
 * after both Fetch and Activate have answered.
 */
#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IRemoteConfig.h"

// The team's values, as tests set them.
class DesktopRemoteConfig : public DesktopService, public IRemoteConfig {
public:
    Values remote;
    FetchStatus nextFetch = FetchStatus::Success;

    AsyncResult<> SetDefaults(const Values& values) override {
        defaults = values;
        return AnswerLater([] { return Nothing(); });
    }
    AsyncResult<Fetched> Fetch() override {
        return AnswerLater([this] {
            // With any other status the values fetched earlier stay as they were.
            if (nextFetch == FetchStatus::Success) fetched = remote;
            return Fetched{nextFetch, Clock::UtcNow()};
        });
    }
    AsyncResult<bool> Activate() override {
        // exchange yields the old active values, so the answer is true only if they differed.
        return AnswerLater([this] { return std::exchange(active, fetched) != fetched; });
    }
    Values Present() const override {
        Values present = active;
        // insert skips names already there, so active values win over defaults.
        present.insert(defaults.begin(), defaults.end());
        return present;
    }

private:
    Values defaults;
    Values fetched;
    Values active;
};
