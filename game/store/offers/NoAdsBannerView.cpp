/*
 * Opens the fitting upsell from a banner and slides that banner between its resting place and a
 * point below it. The view gets its header and its click action from the view model in the bundle.
 * It serves as its own enter and exit animation, and its position always goes through SetDistance,
 * so distance tells where a new slide has to start.
 */
#include "game/store/offers/NoAdsBannerView.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1128.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr float slideDelay = 0.2f;
constexpr float slideSeconds = 0.3f;

}

NoAdsBannerModel::NoAdsBannerModel(const LocalizationService& localizationService)
    : header(localizationService.GetString(key)) {}

void NoAdsBannerModel::OpenNoAdsUpsell() const {
    WindowService& windows = *Services::Get<WindowService>();
    if (PW1128_VipStatusCondition(*Services::Get<IDataService>()).Condition()) {
        windows.ShowVipStatusUpsell();
    } else {
        windows.ShowNoAdsUpsell();
    }
    AnalyticsManager::SendClickOnBannerEvent();
}

void NoAdsBannerView::Fields(FieldList& f) {
    Window::Fields(f);
    f("button", button);
    f("txtHeader", txtHeader);
}

void NoAdsBannerView::Created() {
    enterAnimation = exitAnimation = this;
    // Has to be read before Enabled first moves the banner, since each later offset is measured
    // from it.
    restingPlace = Object().Offset();
}

void NoAdsBannerView::Enabled() {
    slide.Stop();
    // Starts out of place, so that the first Play has a way to slide in.
    SetDistance(LongestDistance());
    Services::Get<IDataService>()->User().OnUpdated.AddForNow(this, &NoAdsBannerView::TakeUser);
}

void NoAdsBannerView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<NoAdsBannerViewModel>("viewModel");
    txtHeader->text = viewModel->Header();
    button->OnClick.Add(&*viewModel, &NoAdsBannerViewModel::OpenNoAdsUpsell);
}

void NoAdsBannerView::TakeUser(const UserData& user) {
    if (user.vip) Hide(false);
}

// --- How it slides

AsyncResult<> NoAdsBannerView::Play() {
    const AsyncResult<> result;
    slide.Stop();
    // An inactive banner does not slide; the result completes at once so that nobody waits for it.
    if (!IsActive()) {
        result.Complete();
        return result;
    }
    // With a height of 100, showing ends at 0 and hiding from rest ends at 200.
    const float end = IsShown() ? 0 : distance + LongestDistance();
    slide = Tween::Number(*this, &NoAdsBannerView::SetDistance, distance, end, slideSeconds)
                .With(Ease::Linear)
                .After(slideDelay)
                .Then(this, [result] { result.Complete(); });
    return result;
}

void NoAdsBannerView::SetDistance(float below) {
    distance = below;
    Object().SetOffset(restingPlace - glm::vec2(0, below));
}

float NoAdsBannerView::LongestDistance() const {
    return 2 * Object().Size().y;
}
