/*
 * Shows a tip by moving the cloud and the objects it speaks of under a dark cover, and hides it by
 * giving them back to their former parents. Show and Hide start virtual routines, so each kind of
 * tip can choose its own waits and whether helpers are told. The two share one handle: starting
 * either stops the other, even halfway.
 */
#include "game/shelf/tutorial/CloudTip.h"

#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float blendSeconds = 0.1f;
constexpr float secondsUntilShown = 0.5f, secondsUntilHidden = 0.3f;

}

void CloudTip::Fields(FieldList& f) {
    f("cloud", cloud);
    f("blackCover", blackCover);
    f("objectsForHighlighting", objectsForHighlighting);
}

void CloudTip::Created() {
    // Without a cloud the animator stays unset too, and Show then does nothing.
    if (!cloud) return;
    cloudParent = cloud->Parent();
    cloudAnimator = cloud->Get<Animator>();
    // The parents are noted once, before anything moves. Showing a tip twice therefore cannot
    // mistake the cover for an object's home.
    for (const Ref<SceneObject>& object : objectsForHighlighting)
        highlighted.push_back({object, object->Parent()});
}

void CloudTip::Show() {
    if (!cloudAnimator || !blackCover) return;
    Stop(animation);
    animation = Start(ShowAnimation());
    // Set at once, though the routine may still be waiting for the menu. Hide can thus call off a
    // tip that has not appeared yet.
    tipIsShowing = true;
}

void CloudTip::Hide() {
    if (!tipIsShowing) return;
    Stop(animation);
    animation = Start(HideAnimation());
    tipIsShowing = false;
}

bool CloudTip::IsMenuBusy() {
    return DialogManager::Instance->CheckOpenDialogsExists() ||
           MainMenuManager::I->menuHistory->CanNotSwitchWindow();
}

void CloudTip::BringForward(bool tellsHelpers) {
    SoundManager::PlayOneShot(SoundEffectType::GameSendMessage);
    blackCover->SetActive(true);
    cloud->SetActive(true);
    for (const Highlighted& one : highlighted) {
        one.object->SetParent(blackCover);
        const Ref<CloudTipHelper> helper = one.object->Get<CloudTipHelper>();
        // Objects without a helper are moved all the same.
        if (tellsHelpers && helper) helper->ShowTipAction();
    }
    cloud->SetParent(blackCover);
    cloudAnimator->CrossFade("Show", blendSeconds);
}

void CloudTip::StartHiding() {
    cloudAnimator->CrossFade("Hide", blendSeconds);
}

// Takes everything out from under the cover. Unless keepsPlace is set, the objects also return to
// offset zero, no rotation and scale 1 within their parents.
void CloudTip::PutBack(bool keepsPlace, bool tellsHelpers) {
    blackCover->SetActive(false);
    cloud->SetParent(cloudParent);
    cloud->SetActive(false);
    for (const Highlighted& one : highlighted) {
        one.object->SetParent(one.parent);
        if (!keepsPlace) {
            one.object->SetOffset({0, 0});
            one.object->SetAngles({0, 0, 0});
            one.object->SetScale(1);
        }
        const Ref<CloudTipHelper> helper = one.object->Get<CloudTipHelper>();
        if (tellsHelpers && helper) helper->HideTipAction();
    }
}

Routine CloudTip::ShowAnimation() {
    co_await While(&CloudTip::IsMenuBusy);
    co_await Seconds(secondsUntilShown);
    // Asks again, since a dialog may have opened during the half second. If so, the tip comes as
    // soon as the menu is free, without another pause.
    co_await While(&CloudTip::IsMenuBusy);
    BringForward(false);
}

Routine CloudTip::HideAnimation() {
    StartHiding();
    co_await Seconds(secondsUntilHidden);
    PutBack(false, false);
}

Routine RoomScrollCloudTip::HideAnimation() {
    StartHiding();
    co_await Seconds(secondsUntilHidden);
    // Keeps the offset, angles and scale that the objects have now, which the reset would wipe
    // out.
    PutBack(true, false);
}

Routine FreechipsCloudTip::ShowAnimation() {
    // The menu must be free and in its main scroll in the same frame; either one alone is not
    // enough.
    co_await While([] { return IsMenuBusy() || !MenuHistory::IsInMainMenuScroll(); });
    BringForward(true);
}

Routine FreechipsCloudTip::HideAnimation() {
    StartHiding();
    // Waits a single frame in place of 0.3 seconds, so the cloud is gone before its fade could
    // finish.
    co_await NextFrame();
    PutBack(false, true);
}

Routine StoreCloudTip::ShowAnimation() {
    // Comes without the half second that the plain tip waits, and tells the helpers.
    co_await While(&CloudTip::IsMenuBusy);
    BringForward(true);
}

Routine StoreCloudTip::HideAnimation() {
    StartHiding();
    co_await Seconds(secondsUntilHidden);
    PutBack(false, true);
}
