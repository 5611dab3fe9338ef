/*
 * Runs the opening, the hiding and the page turns as timed steps, each kept in a handle so that a
 * later one can stop it. An opening and a turn both go through ShowPage, which makes the page
 * current, active and touchable and has it prepare itself. An opening takes its page from
 * targetPageToOpen, which ReturnFromStore may have set before. CurrentPage is shared by all of
 * them, and the title, the pencil and the name follow from whether it is the main page.
 */
#include "game/profile/screen/PlayerFullscreenWindowBehavior.h"

#include "engine/scene/Animator.h"
#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/bars/InfoSquareButton.h"
#include "game/profile/PlayerName.h"
#include "game/profile/screen/EditAvatarButton.h"
#include "game/ratings/PlayerPanel.h"
#include "game/ratings/RatingScreenDataElement.h"

namespace {

constexpr float secondsUntilShown = 0.1f;
constexpr float secondsUntilPencil = 0.5f; // once the window, or its main page, is there
constexpr float hideSeconds = 0.8f;
constexpr float secondsUntilNextPage = 0.05f;
constexpr float secondsUntilPageGone = 0.25f;

constexpr std::string_view ShowProfileTitleAnimatorParam = "ShowProfileTitle";
constexpr std::string_view ShowAvatarsTitleAnimatorParam = "ShowAvatarsTitle";

}

void PlayerFullscreenWindowBehavior::Fields(FieldList& f) {
    PagesWindowBehavior::Fields(f);
    f("playerName", playerName);
    f("editAvatarButton", editAvatarButton);
    f("playerPanel", playerPanel);
    f("animator", animator);
    f.Action("Close", &PlayerFullscreenWindowBehavior::Close);
    f.Action("OpenRings", &PlayerFullscreenWindowBehavior::OpenRings);
}

void PlayerFullscreenWindowBehavior::Started() {
    // A page that an opening has already set is kept.
    if (!CurrentPage) CurrentPage = mainPage;
}

// The first page of that type, or null. Each entry needs a PlayerScreenSubPageBehavior, which
// isn't checked here.
Ref<SceneObject> PlayerFullscreenWindowBehavior::FindPage(SubPageType type) const {
    for (const Ref<SceneObject>& page : pages) {
        if (page->Get<PlayerScreenSubPageBehavior>()->pageType == type) return page;
    }
    return nullptr;
}

// --- It comes and goes

void PlayerFullscreenWindowBehavior::ShowWindow() {
    // When it is opened again within the 0.8 seconds of hiding, EndHide would otherwise still
    // switch it off.
    Stop(hiding);
    Object().SetActive(true);
    opening = Start(Open());
}

Routine PlayerFullscreenWindowBehavior::Open() {
    animator->Fire("ShowWindow");
    Ref<SceneObject> page = FindPage(targetPageToOpen);
    if (!page) {
        Log::Error("Dont have page for type{}", EnumNames<SubPageType>::Of(targetPageToOpen));
        // Falls back to the first page, so there must be at least one.
        page = pages.front();
    }
    ShowPage(page);
    page->Get<Animator>()->Set("Normal", true);
    if (!AtMainPage()) ShowTitle();
    co_await Seconds(secondsUntilShown);
    PagesWindowBehavior::ShowWindow();
    // The wish counts for one opening. If the window is hidden before this point, it stays for the
    // next one.
    targetPageToOpen = SubPageType::PlayerScreen;
    co_await Seconds(secondsUntilPencil);
    playerName->Activate(AtMainPage());
}

void PlayerFullscreenWindowBehavior::HideWindow() {
    if (hiding) return;
    // Else the opening would go on and could activate the name again, up to 0.6 seconds after it
    // began.
    Stop(opening);
    playerName->Activate(false);
    animator->Fire("HideWindow");
    hiding = CallLater(hideSeconds, &PlayerFullscreenWindowBehavior::EndHide);
}

// The next time it begins with the first tab of its main page.
void PlayerFullscreenWindowBehavior::EndHide() {
    mainPage->Get<PlayerScreenSubPageBehavior>()->Prepare();
    // Only now, when the animation has had its time, may the pages go.
    for (const Ref<SceneObject>& page : pages) page->SetActive(false);
    Object().SetActive(false);
    CurrentPage = mainPage;
    PagesWindowBehavior::HideWindow();
}

void PlayerFullscreenWindowBehavior::Close() {
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    if (history.CanNotSwitchWindow()) return;
    CurrentPage = mainPage;
    history.Back();
}

void PlayerFullscreenWindowBehavior::OpenRings() {
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    if (history.CanNotSwitchWindow()) return;
    // Entered before the rings open, so that the way back from them leads to this window.
    history.history.emplace_back(&Object());
    MainMenuManager::I->info->OpenWindow(::WindowType::RingsScreen);
}

void PlayerFullscreenWindowBehavior::ShowPlayerPanel(const RatingScreenDataElement& row) {
    playerPanel->Show(row);
}

void PlayerFullscreenWindowBehavior::HidePlayerPanel() {
    playerPanel->Hide();
}

// --- From page to page

void PlayerFullscreenWindowBehavior::SwitchPage(SubPageType targetType) {
    const Ref<SceneObject> target = FindPage(targetType);
    // A missing page, or the one that is already there, changes nothing, so asking twice starts no
    // second turn.
    if (target && CurrentPage && target != CurrentPage) TurnTo(target, false);
}

void PlayerFullscreenWindowBehavior::ReturnFromStore(::WindowType place) {
    if (place != ::WindowType::PlayerInfoAvatars) return;
    targetPageToOpen = SubPageType::Avatars;
    if (Object().IsActiveInHierarchy()) SwitchPage(targetPageToOpen);
}

bool PlayerFullscreenWindowBehavior::StepBack() {
    // An open panel takes the step for itself; the base class is asked only if there was none.
    return playerPanel->HideIfOpen() || PagesWindowBehavior::StepBack();
}

void PlayerFullscreenWindowBehavior::Back() {
    Log::Info("* Back 0");
    TurnTo(mainPage, true);
    crossButton->Object().Get<InfoSquareButton>()->isInteractable = true;
}

// One that is turned back half-way stays.
void PlayerFullscreenWindowBehavior::TurnTo(Ref<SceneObject> target, bool isBack) {
    // Changed first, since the title and the pencil below are chosen for the new page.
    const Ref<SceneObject> old = std::exchange(CurrentPage, target);
    ShowTitle();
    AtMainPage() ? editAvatarButton->Show() : editAvatarButton->Hide();
    // A turn stopped within its first 0.25 seconds doesn't get to switch off its old page, which
    // may be the target now.
    Stop(turning);
    turning = Start(TurnPage(old, target, isBack));
}

Routine PlayerFullscreenWindowBehavior::TurnPage(Ref<SceneObject> old, Ref<SceneObject> target, bool isBack) {
    GroupOpacity::Of(*old).isInteractive = false; // who taps back twice means one step
    old->Get<Animator>()->Set(isBack ? "HideBack" : "Hide", true);
    co_await Seconds(secondsUntilNextPage);
    ShowPage(target);
    target->Get<Animator>()->Set(isBack ? "ShowBack" : "Show", true);
    // The old page goes after 0.05 + 0.2 = 0.25 seconds, so both are active for 0.2 of them. The
    // name follows at 0.75.
    co_await Seconds(secondsUntilPageGone - secondsUntilNextPage);
    old->SetActive(false);
    co_await Seconds(secondsUntilPencil);
    playerName->Activate(AtMainPage());
}

void PlayerFullscreenWindowBehavior::ShowTitle() {
    titleBlock->Get<Animator>()->Set(
        AtMainPage() ? ShowProfileTitleAnimatorParam : ShowAvatarsTitleAnimatorParam, true);
}

void PlayerFullscreenWindowBehavior::ShowPage(Ref<SceneObject> page) {
    CurrentPage = page;
    page->SetActive(true);
    // TurnPage took this away when the page was last left.
    GroupOpacity::Of(*page).isInteractive = true;
    page->Get<PlayerScreenSubPageBehavior>()->Prepare();
}
