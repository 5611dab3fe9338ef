/*
 * Leads one dialog from the stars to the thanks, for many stars by way of the store's review
 * request and for few by way of a list of reasons. The two child components raise events; the
 * dialog answers by storing the vote in Preferences, running a callback and going on to the next
 * step. The Initialize with the two callbacks has to run first, since it hooks up those events.
 */
#include "game/results/opinion/RateUsDialog.h"

#include "engine/services/IPhone.h"
#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/results/opinion/RateUsKeys.h"
#include "game/results/opinion/SetReasonRateUs.h"
#include "game/results/opinion/SetVoteRateUs.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/DialogsData.h"

#include <utility>

namespace {

// What they say besides the question belongs to the stars and to the reasons.
DialogTexts TextsOf(const DialogContentProvider& content) {
    DialogTexts texts = content.Localize();
    texts.secondMessage.clear();
    texts.hasCross = true;
    return texts;
}

// The first number of stars stays: if 2 are stored, a later 5 changes nothing but the mark that he
// has voted.
void SaveRate(int starsCount) {
    Preferences::SetWhole(RateUsKeys::isVoted, 1);
    if (!Preferences::Has(RateUsKeys::stars)) Preferences::SetWhole(RateUsKeys::stars, starsCount);
}

}

void RateUsDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("stars", stars);
    f("reasons", reasons);
    f.Action("ClickButton", &RateUsDialog::ClickButton);
    f.Action("CloseDialogOnClick", &RateUsDialog::CloseDialogOnClick);
}

void RateUsDialog::Initialize(const Callback<>& voteSuccess, const Callback<>& voteFailed) {
    playerMakeVote = voteSuccess;
    playerNotMakeVote = voteFailed;
    if (!Preferences::Has(RateUsKeys::isVoted)) Preferences::SetWhole(RateUsKeys::isVoted, 0);
    const DialogContentProvider content = DialogsData::GetDialogContent(UniversalDialogType::SetVoteRateUs);
    // Calls the base's overload for the texts, not this one again.
    Initialize(TextsOf(content));
    stars->Initialize(content.Localize().secondMessage);
    stars->OnGoodRate.Add(this, &RateUsDialog::OnGoodRate);
    stars->OnBadRate.Add(this, &RateUsDialog::OnBadRate);
    reasons->CheckReasonEvent.Add(this, &RateUsDialog::SendReviewPressed);
}

void RateUsDialog::ClickButton() {
    // One button serves both steps. InitializeSetReason switches the stars off, and from then on a
    // click sends the reason.
    stars->Object().IsActive() ? stars->ClickVoteButton() : reasons->ClickSendReviewButton();
}

void RateUsDialog::OnGoodRate(int starsCount) {
    SaveRate(starsCount);
    // The stars are stored before this, so whoever is called back can read them. The exchange
    // leaves an empty callback behind, so the same one can't run twice.
    std::exchange(playerMakeVote, {})();
    AnalyticsManager::RateUsStore();
    Services::Get<IPhone>()->RequestReview();
    InitializeGratitude();
}

void RateUsDialog::OnBadRate(int starsCount) {
    SaveRate(starsCount);
    // No callback runs yet: playerMakeVote waits until a reason is sent or the dialog is closed.
    InitializeSetReason();
}

void RateUsDialog::InitializeSetReason() {
    const DialogContentProvider content = DialogsData::GetDialogContent(UniversalDialogType::SetReasonRateUs);
    Initialize(TextsOf(content));
    stars->Object().SetActive(false);
    reasons->Object().SetActive(true);
    // These are still keys, because SetReasonRateUs looks up their texts itself.
    reasons->Initialize(content.secondMessages);
}

void RateUsDialog::SendReviewPressed(const std::string& reason) {
    if (!Preferences::Has(RateUsKeys::reason)) Preferences::SetText(RateUsKeys::reason, reason);
    std::exchange(playerMakeVote, {})();
    InitializeGratitude();
}

void RateUsDialog::InitializeGratitude() {
    DialogManager::Instance->ShowGratitudeRateUsDialog();
    Close();
}

void RateUsDialog::CloseDialogOnClick() {
    // SaveRate has already set this when the reasons show, so closing the dialog there still
    // counts as a vote.
    const bool isVoted = Preferences::Whole(RateUsKeys::isVoted) == 1;
    std::exchange(isVoted ? playerMakeVote : playerNotMakeVote, {})();
    Close();
}
