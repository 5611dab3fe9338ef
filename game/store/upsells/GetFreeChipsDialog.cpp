/*
 * Switches the free-chips button between ready and waiting, and shows chips flying when some are
 * collected or a video is done. The player's profile decides: each update of it and each frame
 * compare the time left with the state on show, and ShowTimer changes the whole view at once.
 * Created must come first, since everything that asks for the time reads the data service fetched
 * there.
 */
#include "game/store/upsells/GetFreeChipsDialog.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/minigames/chips/CollectFreeChipsButton.h"
#include "game/minigames/chips/FreeChipsController.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr int videoChips = 1200;

// Shows the chips in flight and changes no balance. Without a window service nothing is shown.
void ShowFlight(int chips) {
    if (const Ref<WindowService> windows = Services::Get<WindowService>())
        windows->ShowFlyingCurrencyView({.type = StoreBuyableItem::DominoChips, .amount = chips});
}

}

void GetFreeChipsDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("freechipsButton", freechipsButton);
    f("freechipsHeaderUnavailable", freechipsHeaderUnavailable);
    f("freeChipsLabel", freeChipsLabel);
    f("timerLabel", timerLabel);
    f("videoHeader", videoHeader);
    f("chipsAmount", chipsAmount);
    f.Action("HideFreeChipsDialog", &GetFreeChipsDialog::HideFreeChipsDialog);
    f.Action("Collect", &GetFreeChipsDialog::Collect);
    f.Action("Watch", &GetFreeChipsDialog::Watch);
}

// Each profile tells anew how long the player has to wait, also when the server has refused him.
void GetFreeChipsDialog::Created() {
    UniversalDialog::Created();
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    dataService->User().OnUpdated.Add(this, &GetFreeChipsDialog::TakeProfile);
}

void GetFreeChipsDialog::Initialize(const UpsellScreen& pack) {
    chipsAmount->text = AmountHelper::GetFullText(pack.dominoChipsAmount);
    videoHeader->text = AmountHelper::GetFullText(videoChips);
    ShowTimer(!IsCollect());
}

void GetFreeChipsDialog::HideFreeChipsDialog() {
    // As a dialog it hides itself. As a page of the menu it is not shown as a dialog, so the menu
    // goes one step back instead.
    if (IsShown()) return HideDialog();
    MainMenuManager::I->menuHistory->Back();
}

// --- The chips that come by themselves

// A little more than is left, so that the server agrees once it is over.
float GetFreeChipsDialog::collectTime() const {
    const float left = dataService->User().nextCollectNowIn;
    return left > 0 ? left + 2 : 0;
}

void GetFreeChipsDialog::Frame() {
    UniversalDialog::Frame();
    // The view is switched only where isTimerOn disagrees with the time left, not in every frame.
    if (IsCollect()) {
        if (isTimerOn) OnTimerEnded();
        return;
    }
    if (!isTimerOn) OnTimerOn();
    const int seconds = static_cast<int>(collectTime());
    // The text is written only when the whole second changes. With 125.7 seconds the number is
    // 125, shown as "02 : 05"; minutes are not turned into hours, so 5400 seconds give "90 : 00".
    if (seconds == shownSeconds) return;
    shownSeconds = seconds;
    timerLabel->Print("{:02} : {:02}", seconds / 60, seconds % 60);
}

// The four parts change together here, so the button can be pressed only while the timer and the
// header for waiting are hidden.
void GetFreeChipsDialog::ShowTimer(bool isOn) {
    isTimerOn = isOn;
    freechipsButton->SetInteractable(!isOn);
    freechipsHeaderUnavailable->SetActive(isOn);
    timerLabel->Object().SetActive(isOn);
    freeChipsLabel->SetActive(!isOn);
}

void GetFreeChipsDialog::Collect() {
    // Off before the chips are asked for, so that a second press cannot ask again. The next call
    // of ShowTimer decides whether it comes back on.
    freechipsButton->SetInteractable(false);
    ShowFlight(CollectFreeChipsButton::Collect(*dataService, *networkService));
}

// --- The video

void GetFreeChipsDialog::Watch() {
    // The claim goes along with the video, and TakeVideo only shows the flight. Both use
    // videoChips, so that what flies is what is claimed.
    AdManagerBase::I->ShowRewardedVideo({}, {this, &GetFreeChipsDialog::TakeVideo}, {},
                                        RewardAdSourceType::FreeChips,
                                        FreeChipsController::ClaimWhenEarned(videoChips));
}

void GetFreeChipsDialog::TakeVideo() {
    ShowFlight(videoChips);
}
