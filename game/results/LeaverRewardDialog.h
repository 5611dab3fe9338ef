#pragma once
#include "game/ui/dialogs/UniversalYesNoDialog.h"

// Asks whether the player really leaves the match. A short video on the way out can bring him chips.
class LeaverRewardDialog : public UniversalYesNoDialog {
public:
    Callback<> OnRewardPressed;

    void Initialize(const DialogTexts& texts, int rewardChips);
    void RewardPressed();

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> bttnReward;
};
