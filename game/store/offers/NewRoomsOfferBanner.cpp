/*
 * Decides when the banner with a chip pack hangs beside the rooms, and fills and animates it. Each
 * switch of the screen leads to UpdateState, for which ShouldBeDisplayed gives the answer. That
 * answer has a side effect: a yes from CheckCounter also writes the pack's texts.
 */
#include "game/store/offers/NewRoomsOfferBanner.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/WindowTypeUtility.h"
#include "game/data/player/UserData.h"
#include "game/store/offers/NextRoomDialogShowController.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

using Offer = NextRoomDialogShowController;

constexpr std::string_view showTrigger = "Show";
constexpr std::string_view hideTrigger = "Hide";

}

void NewRoomsOfferBanner::Fields(FieldList& f) {
    f("multiplierText", multiplierText);
    f("chipsAmountText", chipsAmountText);
    f("animator", animator);
    f.Action("OnClick", &NewRoomsOfferBanner::OnClick);
}

void NewRoomsOfferBanner::Subscribe() {
    CheckInternetConnectionButton::Subscribe();
    Situation::OnScreenSwitched.Add(this, &NewRoomsOfferBanner::OnScreenSwitchedHandler);
}

bool NewRoomsOfferBanner::ShouldBeDisplayed() const {
    // The order counts: CheckCounter comes last, so it is neither asked nor writes its texts
    // without a connection or away from the room windows.
    return CheckInternetConnectionButton::ShouldBeDisplayed() &&
           WindowTypeUtility::IsRoomScrollWindow(Situation::CurrentWindow()) && CheckCounter();
}

bool NewRoomsOfferBanner::CheckCounter() const {
    const std::uint64_t chips = dataService->User().dominoChipsAmount;
    const bool isForTwo = Situation::CurrentWindow() == WindowType::RoomScrollTwo;
    // Only RoomScrollTwo asks for two players; every other room window asks for four.
    if (isForTwo ? !Offer::ShouldShowBannerTwoPlayers(chips) : !Offer::ShouldShowBannerFourPlayers(chips))
        return false;
    // Read only after a yes, when there is a pack to show.
    const NextRoomProductView& pack = Offer::currentViewData.productView;
    multiplierText->text = LocalizationService::I->GetString("special_offer_text", pack.chipsMultiplier);
    chipsAmountText->text = AmountHelper::GetFullText(pack.chipsAmount);
    return true;
}

void NewRoomsOfferBanner::SetButtonOn() {
    // IsOn has to be asked before the base class changes the state. The trigger thus fires only on
    // a real change, not at each update that finds the banner already there.
    if (!IsOn()) animator->Fire(showTrigger);
    CheckInternetConnectionButton::SetButtonOn();
}

void NewRoomsOfferBanner::SetButtonOff() {
    if (IsOn()) animator->Fire(hideTrigger);
    CheckInternetConnectionButton::SetButtonOff();
}

void NewRoomsOfferBanner::OnClick() {
    Offer::ShowUpsellFromBanner();
    SetButtonOff();
}
