/*
 * Turns the wait told by the player's profile into a clock or a button that can be pressed.
 * Construct must come before Created, which already subscribes to the profile through dataService.
 * Each new profile and each change of the whole second lead to ShowTime, which picks one of the
 * two looks.
 */
#include "game/minigames/chips/CollectFreeChipsButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/minigames/chips/BigChipsAnimation.h"
#include "game/net/NetworkService.h"

#include <cmath>

void CollectFreeChipsButton::Fields(FieldList& f) {
    f("bigChipsAnimation", bigChipsAnimation);
    f("button", button);
    f("timerText", timerText);
    f("collectText", collectText);
    f("collectLaterText", collectLaterText);
    f("giftGo", giftGo);
    f("clockGo", clockGo);
    f("chipsImage", chipsImage);
    f("chipsOn", chipsOn);
    f("chipsOff", chipsOff);
}

void CollectFreeChipsButton::Construct(Ref<IDataService> newDataService,
                                       Ref<NetworkService> newNetworkService) {
    dataService = newDataService;
    networkService = newNetworkService;
    ShowTime();
}

// Each profile tells anew how long he has to wait. So the button also works again when the server has refused
// him, or has never answered.
void CollectFreeChipsButton::Created() {
    button->OnClick.Add(this, &CollectFreeChipsButton::Click);
    dataService->User().OnUpdated.Add(this, &CollectFreeChipsButton::TakeProfile);
}

// --- The countdown

float CollectFreeChipsButton::collectTime() const {
    const float left = dataService->User().nextCollectNowIn;
    // Infinity counts as ready and is sorted out before the value is cast to int. The added second
    // makes up for the cut: 59.4 left gives 60.4, shown as 01:00.
    return std::isinf(left) || left < 1 ? 0 : left + 1;
}

void CollectFreeChipsButton::Frame() {
    if (static_cast<int>(collectTime()) != previousSeconds) ShowTime();
}

void CollectFreeChipsButton::ShowTime() {
    previousSeconds = static_cast<int>(collectTime());
    previousSeconds > 0 ? OnTimerOn() : OnTimerEnded();
    // Minutes are not turned into hours: 3725 seconds appear as 62:05.
    timerText->Print("{:02}:{:02}", previousSeconds / 60, previousSeconds % 60);
}

void CollectFreeChipsButton::Show(bool isReady) {
    button->SetInteractable(isReady);
    collectText->SetActive(isReady);
    collectLaterText->SetActive(!isReady);
    timerText->Object().SetActive(!isReady);
    giftGo->SetActive(isReady);
    clockGo->SetActive(!isReady);
    chipsImage->picture = isReady ? chipsOn : chipsOff;
}

// --- What it brings

void CollectFreeChipsButton::Click() {
    // Locked before the claim, so that a second press can't claim again. Frame doesn't unlock it
    // while the whole seconds stay at 0; the next profile does, through ShowTime.
    button->SetInteractable(false);
    bigChipsAnimation->StartAnimation(Collect(*dataService, *networkService));
}

int CollectFreeChipsButton::Collect(IDataService& data, NetworkService& network) {
    // Worked out here and not taken from an answer, so the animation can start at once: "b" gives
    // 600, anything else 75.
    const int chips = data.RemoteConfig().FreeInflow == "b" ? ChipsPrizeB : ChipsPrizeA;
    network.CollectNow();
    AnalyticsManager::FreeChipsEvent(chips);
    return chips;
}
