/*
 * Shows or hides the starter pack's button by asking each frame whether it is wanted, and opens
 * the bundle dialog when pressed. Created must run before the other methods, as it fetches the
 * data service they use. PromotionData holds the offer's end, which StarterPackTimer counts down
 * to.
 */
#include "game/store/offers/StarterPackButton.h"

#include "engine/scene/SceneObject.h"
#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/Situation.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/store/offers/StarterPackAnimation.h"
#include "game/ui/DialogManager.h"

void StarterPackButton::Fields(FieldList& f) {
    f("parent", parent);
    f("animation", animation);
    f.Action("OpenStarterPack", &StarterPackButton::OpenStarterPack);
}

void StarterPackButton::Created() {
    dataService = Services::Get<IDataService>();
    // Shown or hidden without comparing, so that the parent, the animation and isActivated agree
    // from the start.
    Show(NeedShow());
}

void StarterPackButton::Enabled() {
    dataService->Promotions().SetStarterPackTimer();
}

bool StarterPackButton::NeedShow() const {
    const PromotionData& promotions = dataService->Promotions();
    // CurrentLaunch is the end of the offer: if it is 12:10:00, the button may show up to and
    // including that moment.
    return Situation::CurrentWindow() == WindowType::MainMenuScroll &&
           promotions.CurrentLaunch >= Clock::UtcNow() && dataService->User().StarterPack() > 0 &&
           !promotions.IsFirstLaunch;
}

void StarterPackButton::Frame() {
    // The connection is tested here, so NeedShow answers without regard to it.
    const bool isWanted = NeedShow() && !Situation::LostConnectionMain();
    if (isWanted != isActivated) Show(isWanted);
}

void StarterPackButton::Show(bool isNow) {
    isActivated = isNow;
    parent->SetActive(isNow);
    animation->Activate(isNow);
}

void StarterPackButton::OpenStarterPack() {
    DialogManager::Instance->ShowStarterBundle(UniversalDialogType::StarterBundleTier2,
                                               [] { Log::Info("Close starter pack from button"); });
}
