#pragma once
#include "engine/scene/Classes.h"

// When a player hears that his time runs out: in parts of it, or in seconds before its end.
struct TriggerSettings {
    enum class PlayerAnimationPolicy : int { Lerp, Time };

    PlayerAnimationPolicy Policy = PlayerAnimationPolicy::Lerp;
    float EnableTimerTickTime = 0.6f;
    float DisableTimerTickTime = 0.92f;

    void Fields(FieldList& f);
};

// The times of a player's panel at the table: parts of the time for a turn, and seconds for his name.
class PlayerUiAnimationSettings : public DataAsset {
public:
    TriggerSettings triggerSettings;
    float sendTutorialMessageTime = 0.6f; // then the player is slow
    float playerNameAnimTime = 2;         // in which a long name moves to its end
    float playerNameAnimStartWaitTime = 5;
    float playerNameAnimEndWaitTime = 2;
    float playerNameAnimOffset = -5;
    float enableTimerTickTimeFastMode = 0.05f;
    float disableTimerTickTimeFastMode = 0.95f;

    using DataAsset::DataAsset;
    static Ref<PlayerUiAnimationSettings> Load(std::string_view path) {
        return LoadData<PlayerUiAnimationSettings>(path);
    }

    void Fields(FieldList& f) override;
};
