/*
 * While a tip is up, shows the background image and switches off the listed buttons; the object's
 * own button rests for a second. Hiding waits until that rest is over, so a tip closed quickly
 * still leaves its mark for the full second.
 */
#include "game/shelf/tutorial/TopPanelCloudTipHelper.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace {

constexpr float restSeconds = 1; // of the object's own button

}

void TopPanelCloudTipHelper::Fields(FieldList& f) {
    f("imgBack", imgBack);
    f("buttonsForDisable", buttonsForDisable);
}

void TopPanelCloudTipHelper::ShowTipAction() {
    // Ends an earlier rest, which would otherwise switch the own button back on too early.
    Stop(animation);
    SetResting(true);
    animation = Start(RestForMoment());
}

void TopPanelCloudTipHelper::HideTipAction() {
    Start(HideAfterwards());
}

void TopPanelCloudTipHelper::SetResting(bool isNow) {
    for (const Ref<Button>& button : buttonsForDisable) button->isInteractable = !isNow;
    imgBack->color.a = isNow ? 1 : 0;
}

Routine TopPanelCloudTipHelper::RestForMoment() {
    const Ref<Button> own = Object().Get<Button>();
    // With no button of its own there is nothing to wait for, and the routine ends at once.
    if (!own) co_return;
    own->isInteractable = false;
    co_await Seconds(restSeconds);
    own->isInteractable = true;
}

Routine TopPanelCloudTipHelper::HideAfterwards() {
    co_await While([this] { return bool(animation); });
    SetResting(false);
}
