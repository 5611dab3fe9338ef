/*
 * Ties the two buttons of the window to the commands of the view model that the bundle carries,
 * and on a yes runs the success callback before it asks the phone for a review.
 */
#include "game/results/opinion/RateUsView.h"

#include "engine/services/IPhone.h"
#include "engine/ui/Bind.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/services/Services.h"

void RateUsModel::RateUs() const {
    AnalyticsManager::RateUsStore();
    success();
    Services::Get<IPhone>()->RequestReview();
}

void RateUsView::Fields(FieldList& f) {
    Window::Fields(f);
    f("bttnRateUs", bttnRateUs);
    f("bttnClose", bttnClose);
}

void RateUsView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<RateUsViewModel>("viewModel");
    Bind(viewModel->rateUsCommand, bttnRateUs);
    Bind(viewModel->rateUsLaterCommand, bttnClose);
}
