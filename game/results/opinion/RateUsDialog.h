#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

class SetReasonRateUs;
class SetVoteRateUs;

// Asks the player for stars. Who gives many is led to the store, who gives few is asked what is wrong, and
// both are thanked.
class RateUsDialog : public UniversalDialog {
public:
    using UniversalDialog::Initialize;
    // One of the two runs, once.
    void Initialize(const Callback<>& voteSuccess, const Callback<>& voteFailed);

    void ClickButton();        // gives the stars, or the reason
    void CloseDialogOnClick(); // without a vote, or without a reason for it

    void Fields(FieldList& f) override;

private:
    void OnGoodRate(int starsCount);
    void OnBadRate(int starsCount);
    void InitializeSetReason();
    void SendReviewPressed(const std::string& reason);
    void InitializeGratitude();

    Ref<SetVoteRateUs> stars;
    Ref<SetReasonRateUs> reasons;

    Callback<> playerMakeVote;
    Callback<> playerNotMakeVote;
};

class GratitudeRateUsDialog : public UniversalDialog {};
