/*
 * Runs the store window as a set of pages of which CurrentPage is the open one. A page may be
 * chosen before ShowWindow, else the main page is taken; tab buttons then lead to SwitchPage, and
 * both it and Back go through TurnTo. Turning and hiding end later than they begin: EndTurn and
 * EndHide switch objects off once their animations have had time. While a page turns, the menu
 * history is told that an animation is playing.
 */
#include "game/store/StoreFullscreenWindowBehavior.h"

#include "engine/scene/Animator.h"
#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/bars/InfoSquareButton.h"
#include "game/store/StoreButtonMenuBehavior.h"
#include "game/ui/texts/LocalizedUIText.h"

namespace {

// The window's object stays active this long after the HideWindow trigger, because EndHide
// switches it off and nothing more could be seen of it.
constexpr float hideSeconds = 0.8f;
constexpr float turnSeconds = 0.5f; // until one page has made way for another

}

void StoreFullscreenWindowBehavior::Fields(FieldList& f) {
    PagesWindowBehavior::Fields(f);
    f("tabButtons", tabButtons);
    f("animator", animator);
    f("title1", title1);
    f("title2", title2);
    f.Action("OpenFreeChips", &StoreFullscreenWindowBehavior::OpenFreeChips);
}

void StoreFullscreenWindowBehavior::Created() {
    PagesWindowBehavior::Created();
    for (const Ref<StoreButtonMenuBehavior>& button : tabButtons)
        button->OnButtonPress.Add(this, &StoreFullscreenWindowBehavior::SwitchPage);
}

Ref<StoreSubPageBehavior> StoreFullscreenWindowBehavior::FindPage(SubPageType type) const {
    for (const Ref<SceneObject>& page : pages) {
        // Every object in pages needs a StoreSubPageBehavior, as the result is used without a
        // check. If two pages had the same type, the first would be taken.
        const Ref<StoreSubPageBehavior> found = page->Get<StoreSubPageBehavior>();
        if (found->pageType == type) return found;
    }
    Log::Error("Cant find page for {}", EnumNames<SubPageType>::Of(type));
    return nullptr;
}

// --- It comes and goes

void StoreFullscreenWindowBehavior::SetCurrentPageBeforOpenWindow(SubPageType page) {
    const Ref<StoreSubPageBehavior> found = FindPage(page);
    // With an unknown type both the page and openOnlyOneTab stay as they were.
    if (!found) return;
    CurrentPage = &found->Object();
    // True for a page such as Tokens, so that Back leaves the store from there; false for the main
    // page, from which the others are reached.
    openOnlyOneTab = !AtMainPage();
}

void StoreFullscreenWindowBehavior::ShowWindow() {
    // A second call would prepare the page and fire the trigger again.
    if (IsShown) return;
    std::erase(MainMenuManager::I->menuHistory->history,
               Ref<SceneObject>(&Object())); // if it lay on the way back
    if (!CurrentPage) CurrentPage = mainPage;
    Object().SetActive(true);
    animator->Fire("ShowWindow");
    StoreSubPageBehavior& page = *CurrentPage->Get<StoreSubPageBehavior>();
    // EndHide left all pages inactive, so the chosen one has to be switched on here, before it is
    // prepared and animated.
    CurrentPage->SetActive(true);
    page.Prepare();
    page.GetAnimator().Set("Normal", true);
    title1->ReinitializeLocalization(page.pageLabel);
    PagesWindowBehavior::ShowWindow();
}

void StoreFullscreenWindowBehavior::HideWindow() {
    // A hide that is under way is not begun again, so the trigger fires once and EndHide is called
    // once.
    if (hiding) return;
    animator->Fire("HideWindow");
    hiding = CallLater(hideSeconds, &StoreFullscreenWindowBehavior::EndHide);
}

// The next one who opens it begins at the main page.
void StoreFullscreenWindowBehavior::EndHide() {
    for (const Ref<SceneObject>& page : pages) page->SetActive(false);
    Object().SetActive(false);
    CurrentPage = mainPage;
    openOnlyOneTab = false;
    // The base class hears of the hiding only now, not in HideWindow, so for it the window is open
    // until the animation has had its time.
    PagesWindowBehavior::HideWindow();
}

// --- From page to page

bool StoreFullscreenWindowBehavior::SameAsOpenPage(SubPageType page) const {
    return CurrentPage && CurrentPage->Get<StoreSubPageBehavior>()->pageType == page;
}

void StoreFullscreenWindowBehavior::SwitchPage(SubPageType targetType) {
    // A press during a turn is dropped, not queued. Turning to the open page would make it both
    // old and target, and EndTurn would then switch it off.
    if (SwitchingPage() || SameAsOpenPage(targetType)) return;
    if (const Ref<StoreSubPageBehavior> target = FindPage(targetType)) TurnTo(*target, false);
}

void StoreFullscreenWindowBehavior::Back() {
    // The usual way back is to the store's main page. Only a window opened directly at another
    // page goes on to the menu history, and it first forgets that page so that the next opening
    // does not start there.
    if (!openOnlyOneTab) return TurnTo(*mainPage->Get<StoreSubPageBehavior>(), true);
    openOnlyOneTab = false;
    CurrentPage = mainPage;
    MainMenuManager::I->menuHistory->Back();
}

void StoreFullscreenWindowBehavior::TurnTo(StoreSubPageBehavior& target, bool isBack) {
    // Has to be fetched before CurrentPage changes, or the page to be hidden would be lost.
    const Ref<StoreSubPageBehavior> old = CurrentPage->Get<StoreSubPageBehavior>();
    CurrentPage = &target.Object();
    target.Object().SetActive(true);
    target.Prepare();
    (isBack ? title1 : title2)->ReinitializeLocalization(target.pageLabel);
    // Both pages are active during the turn. From Main to Tokens, Main gets Hide, Tokens gets Show
    // and title2 takes the label of Tokens; on the way back Tokens gets HideBack, Main gets
    // ShowBack and title1 is used.
    old->GetAnimator().Set(isBack ? "HideBack" : "Hide", true);
    target.GetAnimator().Set(isBack ? "ShowBack" : "Show", true);
    animator->Set(isBack ? "ShowTitle1" : "ShowTitle2", true);
    turning = Start(EndTurn(&old->Object()));
}

Routine StoreFullscreenWindowBehavior::EndTurn(Ref<SceneObject> old) {
    MainMenuManager::I->menuHistory->IsAnimationPlaying = true;
    co_await Seconds(turnSeconds);
    MainMenuManager::I->menuHistory->IsAnimationPlaying = false;
    // Not before the wait is over, since the old page has to be visible while it moves away.
    old->SetActive(false);
    crossButton->Object().Get<InfoSquareButton>()->isInteractable = true;
}

void StoreFullscreenWindowBehavior::Disabled() {
    // A window disabled in mid-turn may never reach the end of EndTurn, and a flag left raised
    // would keep the history believing in an animation. The manager may already be gone when this
    // runs.
    if (MainMenuManager::I) MainMenuManager::I->menuHistory->IsAnimationPlaying = false;
}

// Whoever has got some comes back to spend them.
void StoreFullscreenWindowBehavior::OpenFreeChips() {
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    if (history.CanNotSwitchWindow()) return;
    // Lets the way back from the free chips lead to the store. ShowWindow takes the entry out
    // again, so it does not pile up.
    history.history.emplace_back(&Object());
    MainMenuManager::I->info->OpenWindow(::WindowType::FreeChips);
}
