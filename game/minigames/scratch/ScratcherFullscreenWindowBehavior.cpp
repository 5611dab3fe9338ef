/*
 * Shows the scratch card's window and turns its pages. Each page carries a StoreSubPageBehavior,
 * by whose type it is found. CurrentPage changes at once, while the routines that hide the old
 * page and show the new one overlap. When the window closes, the base class is told only after the
 * hide animation.
 */
#include "game/minigames/scratch/ScratcherFullscreenWindowBehavior.h"

#include "engine/scene/Animator.h"
#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "game/menu/bars/InfoSquareButton.h"
#include "game/minigames/FreeTokenNotices.h"
#include "game/minigames/scratch/ScratcherMaskBehavior.h"

namespace {

constexpr float hideSeconds = 0.8f;
constexpr float secondsUntilPage = 0.05f;
constexpr float pageHideSeconds = 0.6f;

}

void ScratcherFullscreenWindowBehavior::Fields(FieldList& f) {
    PagesWindowBehavior::Fields(f);
    f("mask", mask);
    f("animator", animator);
}

// --- It comes and goes

void ScratcherFullscreenWindowBehavior::ShowWindow() {
    if (IsShown) return;
    for (const Ref<SceneObject>& page : pages) page->SetActive(false);
    // A page chosen beforehand with SetCurrentPageWithoutAnimation is kept; otherwise the main
    // page opens.
    if (!CurrentPage) CurrentPage = mainPage;
    PreparePage(*CurrentPage);
    Object().SetActive(true);
    mask->SetMaskRandomImage();
    animator->Set("ShowWindow", true);
    PagesWindowBehavior::ShowWindow();
    Start(ShowFreeTokenNotices());
}

void ScratcherFullscreenWindowBehavior::HideWindow() {
    if (hiding) return;
    animator->Set("HideWindow", true);
    hiding = CallLater(hideSeconds, &ScratcherFullscreenWindowBehavior::EndHide);
}

void ScratcherFullscreenWindowBehavior::EndHide() {
    PagesWindowBehavior::HideWindow();
    Object().Destroy();
}

// --- Its pages

Ref<SceneObject> ScratcherFullscreenWindowBehavior::FindPage(SubPageType type) const {
    for (const Ref<SceneObject>& page : pages) {
        if (page->Get<StoreSubPageBehavior>()->pageType == type) return page;
    }
    Log::Error("Cant find page for {}", EnumNames<SubPageType>::Of(type));
    return nullptr;
}

void ScratcherFullscreenWindowBehavior::PreparePage(SceneObject& page) {
    page.SetActive(true);
    page.Get<StoreSubPageBehavior>()->Prepare();
}

bool ScratcherFullscreenWindowBehavior::SameAsOpenPage(SubPageType type) const {
    return CurrentPage && CurrentPage->Get<StoreSubPageBehavior>()->pageType == type;
}

void ScratcherFullscreenWindowBehavior::SetCurrentPageWithoutAnimation(SubPageType type) {
    // An unknown type leaves the current page as it was.
    if (const Ref<SceneObject> page = FindPage(type)) CurrentPage = page;
}

void ScratcherFullscreenWindowBehavior::SwitchPage(SubPageType targetType) {
    if (SameAsOpenPage(targetType)) return;
    if (const Ref<SceneObject> page = FindPage(targetType)) TurnTo(page, false);
}

void ScratcherFullscreenWindowBehavior::Back() {
    TurnTo(mainPage, true);
    crossButton->Object().Get<InfoSquareButton>()->isInteractable = true;
}

void ScratcherFullscreenWindowBehavior::TurnTo(Ref<SceneObject> page, bool isBack) {
    // The exchange hands the old page to HidePage and makes the new one current in a single step,
    // so both routines already see the new CurrentPage.
    Start(HidePage(std::exchange(CurrentPage, page), isBack));
    Start(ShowPage(page, isBack));
}

Routine ScratcherFullscreenWindowBehavior::HidePage(Ref<SceneObject> page, bool isBack) {
    page->Get<StoreSubPageBehavior>()->GetAnimator().Set(isBack ? "HideBack" : "Hide", true);
    co_await Seconds(pageHideSeconds);
    // Within these 0.6 seconds the player may have turned back to this page. It is then current
    // again and must stay active.
    if (page != CurrentPage) page->SetActive(false);
}

Routine ScratcherFullscreenWindowBehavior::ShowPage(Ref<SceneObject> page, bool isBack) {
    // Much shorter than the hiding, so the new page comes in while the old one still goes.
    co_await Seconds(secondsUntilPage);
    PreparePage(*page);
    // The page has only just become active; its animation is set off a frame later.
    co_await NextFrame();
    page->Get<StoreSubPageBehavior>()->GetAnimator().Set(isBack ? "ShowBack" : "Show", true);
}
