/*
 * Fills the window once, in OnCreate, from the view model that the bundle carries under
 * "viewModel". Nothing is refreshed later, and the claim button only closes the window.
 */
#include "game/daily/EarnedLiveOpsView.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/daily/EarnedLiveOpsViewModel.h"

void EarnedLiveOpsView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtSpecialEvent", txtSpecialEvent);
    f("txtRewardEarned", txtRewardEarned);
    f("txtBonusValue", txtBonusValue);
    f("bttnClaim", bttnClaim);
    f("icon", icon);
}

void EarnedLiveOpsView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<EarnedLiveOpsViewModel>("viewModel");
    txtSpecialEvent->text = viewModel->TxtSpecialEvent();
    txtRewardEarned->text = viewModel->TxtRewardEarned();
    txtBonusValue->text = viewModel->TxtBonusValue();
    // The label is no field of its own but is looked up from the button's object, so the template
    // must have a Text there.
    bttnClaim->Object().GetDown<Text>(true)->text = viewModel->TxtClaim();
    icon->picture = Picture::Load(LiveOpsKeys::Of(viewModel->Type()).icon);
    bttnClaim->OnClick.Add(this, &EarnedLiveOpsView::Close);
}
