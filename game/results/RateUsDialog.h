#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

#include <vector>

class Button;
class ToggleGroup;

// Asks the player for stars. Who gives many is led to the store, who gives few is asked what is wrong, and
// both are thanked.
class RateUsDialog : public UniversalDialog {
public:
    using UniversalDialog::Initialize;
    // One of the two runs, once.
    void Initialize(const Callback<>& voteSuccess, const Callback<>& voteFailed);

    void ClickRateButton(int starsCount);
    void SelectAnyReason();
    void ClickVoteButton();
    void CloseDialogOnClick(); // without a vote, or without a reason for it

    void Fields(FieldList& f) override;

private:
    void OnGoodRate();
    void InitializeSetReason();
    void SendReviewPressed();
    void InitializeGratitude();

    std::vector<Ref<SceneObject>> stars;
    Ref<SceneObject> starsPanel;
    Ref<ToggleGroup> reasons;
    Ref<Button> voteButton;

    Callback<> playerMakeVote;
    Callback<> playerNotMakeVote;
    int rateIndex = 0; // the stars that are chosen
};

class GratitudeRateUsDialog : public UniversalDialog {};
