/*
 * Fills the labels with the reasons and raises the chosen one as the text that the player sees.
 * The send button can be tapped only while a toggle is chosen, and ClickSendReviewButton counts on
 * that.
 */
#include "game/results/opinion/SetReasonRateUs.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

void SetReasonRateUs::Fields(FieldList& f) {
    f("reasonPointsToggleGroup", reasonPointsToggleGroup);
    f("sendReviewButton", sendReviewButton);
    f.Action("SelectAnyReason", &SetReasonRateUs::SelectAnyReason);
}

void SetReasonRateUs::Initialize(std::span<const std::string_view> reasons) {
    // Labels and reasons are paired in order. Of 6 reasons for 4 labels the last two are left out,
    // and spare labels keep their text.
    const std::vector<Ref<Text>> labels = Object().GetAllDown<Text>(true);
    for (std::size_t i = 0; i < std::min(labels.size(), reasons.size()); ++i) {
        labels[i]->text = LocalizationService::I->GetString(reasons[i]);
    }
    SelectAnyReason();
}

void SetReasonRateUs::SelectAnyReason() {
    sendReviewButton->isInteractable = static_cast<bool>(reasonPointsToggleGroup->Chosen());
}

void SetReasonRateUs::ClickSendReviewButton() {
    CheckReasonEvent.Raise(reasonPointsToggleGroup->Chosen()->Object().GetDown<Text>()->text);
}
