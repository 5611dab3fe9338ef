/*
 * Leads the player through a vote in one dialog: stars first, then either the store's review or a
 * list of reasons, then thanks. ClickVoteButton serves both steps and tells them apart by whether
 * the star panel is active. The vote is kept in the preferences, where CloseDialogOnClick reads it
 * to choose between the two callbacks.
 */
#include "game/results/RateUsDialog.h"

#include "engine/services/IPhone.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/core/Services.h"
#include "game/results/RateUsKeys.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/DialogsData.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr int mininimalTopRateUsRated = 4;
constexpr float opacityOfOther = 0.25f; // stars, which are not given

}

void RateUsDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("stars", stars);
    f("starsPanel", starsPanel);
    f("reasons", reasons);
    f("voteButton", voteButton);
    f.Action("ClickRateButton", &RateUsDialog::ClickRateButton);
    f.Action("SelectAnyReason", &RateUsDialog::SelectAnyReason);
    f.Action("ClickVoteButton", &RateUsDialog::ClickVoteButton);
    f.Action("CloseDialogOnClick", &RateUsDialog::CloseDialogOnClick);
}

void RateUsDialog::Initialize(const Callback<>& voteSuccess, const Callback<>& voteFailed) {
    playerMakeVote = voteSuccess;
    playerNotMakeVote = voteFailed;
    // Written only if missing, so an earlier vote is kept.
    if (!Preferences::Has(RateUsKeys::isVoted)) Preferences::SetWhole(RateUsKeys::isVoted, 0);
    DialogTexts texts = DialogsData::GetDialogContent(UniversalDialogType::SetVoteRateUs).Localize();
    texts.hasCross = true;
    // This is the overload of UniversalDialog that takes texts, not this method again.
    Initialize(texts);
    // Begins with no stars, which also locks the vote button.
    ClickRateButton(0);
}

void RateUsDialog::ClickRateButton(int starsCount) {
    rateIndex = starsCount;
    voteButton->isInteractable = starsCount > 0;
    for (int i = 0; i < static_cast<int>(stars.size()); ++i) {
        const Ref<Image> image = stars[static_cast<std::size_t>(i)]->GetDown<Image>(true);
        // With 3 stars given, those at 0 to 2 are opaque and the others faded.
        image->color = image->color.WithAlpha(i < starsCount ? 1 : opacityOfOther);
    }
}

void RateUsDialog::ClickVoteButton() {
    if (!starsPanel->IsActive()) return SendReviewPressed();
    // Recorded before a reason is asked for, so closing the dialog at that step already counts as
    // a vote.
    Preferences::SetWhole(RateUsKeys::isVoted, 1);
    // The first rating stays stored, while the choice below goes by the present one: 4 stars lead
    // to the store, 3 to the reasons.
    if (!Preferences::Has(RateUsKeys::stars)) Preferences::SetWhole(RateUsKeys::stars, rateIndex);
    rateIndex >= mininimalTopRateUsRated ? OnGoodRate() : InitializeSetReason();
}

void RateUsDialog::OnGoodRate() {
    std::exchange(playerMakeVote, {})();
    AnalyticsManager::RateUsStore();
    Services::Get<IPhone>()->RequestReview();
    InitializeGratitude();
}

void RateUsDialog::InitializeSetReason() {
    const DialogContentProvider content = DialogsData::GetDialogContent(UniversalDialogType::SetReasonRateUs);
    DialogTexts texts = content.Localize();
    texts.secondMessage.clear();
    texts.hasCross = true;
    Initialize(texts);
    // From here on ClickVoteButton sends the reason instead of the stars.
    starsPanel->SetActive(false);
    reasons->Object().SetActive(true);
    voteButton->isInteractable = false;
    const std::vector<Ref<Text>> labels = reasons->Object().GetAllDown<Text>();
    for (std::size_t i = 0; i < labels.size(); ++i) {
        // Throws if the content has fewer messages than there are labels, so the two must be kept
        // in step.
        labels[i]->text = LocalizationService::I->GetString(content.secondMessages.at(i));
    }
}

void RateUsDialog::SelectAnyReason() {
    voteButton->isInteractable = static_cast<bool>(reasons->Chosen());
}

void RateUsDialog::SendReviewPressed() {
    // Needs a chosen reason, which is why SelectAnyReason unlocks the vote button only with one.
    // The text stored is the label as shown, in the player's language.
    const std::string& reason = reasons->Chosen()->Object().GetDown<Text>()->text;
    if (!Preferences::Has(RateUsKeys::reason)) Preferences::SetText(RateUsKeys::reason, reason);
    std::exchange(playerMakeVote, {})();
    InitializeGratitude();
}

void RateUsDialog::InitializeGratitude() {
    DialogManager::Instance->ShowGratitudeRateUsDialog();
    Close();
}

void RateUsDialog::CloseDialogOnClick() {
    const bool isVoted = Preferences::Whole(RateUsKeys::isVoted) == 1;
    // Exchanging the callback for an empty one keeps it from running twice.
    std::exchange(isVoted ? playerMakeVote : playerNotMakeVote, {})();
    Close();
}
