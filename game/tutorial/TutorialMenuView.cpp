/*
 * Shows the pages of a game's rules and keeps the arrows and dots in step with them. The strip
 * alone holds the current page: arrows and dots ask it to scroll, and its OnPageChanged leads to
 * ShowPlace, which sets them to match. Closing the window on the last page reports the tutorial as
 * completed.
 */
#include "game/tutorial/TutorialMenuView.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/ToggleGroup.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/VerticalSnapScroll.h"

void TutorialMenuView::Fields(FieldList& f) {
    Window::Fields(f);
    f("game", game);
    f("verticalSnapScroll", verticalSnapScroll);
    f("bttnClose", bttnClose);
    f("bttnCloseBackground", bttnCloseBackground);
    f("dots", dots);
    f("back", back);
    f("next", next);
    f.Action("OnCloseBttnHandler", &TutorialMenuView::OnCloseBttnHandler);
}

void TutorialMenuView::OnCreate(const Bundle&) {
    for (const Ref<Button>& button : {bttnClose, bttnCloseBackground}) {
        button->OnClick.Add(this, &TutorialMenuView::OnCloseBttnHandler);
    }
    back->Get<Button>()->OnClick.Add(verticalSnapScroll.Get(), &VerticalSnapScroll::ScrollLeft);
    next->Get<Button>()->OnClick.Add(verticalSnapScroll.Get(), &VerticalSnapScroll::ScrollRight);
    dots->OnChanged.Add(verticalSnapScroll.Get(), &VerticalSnapScroll::ScrollTo);
    verticalSnapScroll->OnPageChanged.Add(this, &TutorialMenuView::ShowPlace);
    // ShowPlace runs only when the page changes, so the arrow that has nowhere to go on the first
    // page is hidden by hand.
    back->SetActive(false);
}

void TutorialMenuView::ShowPlace(int page) {
    SoundManager::PlayOneShot(SoundEffectType::TutorialPageChange);
    // With LastPage at 4, page 0 hides back, page 4 hides next, and page 2 shows both.
    back->SetActive(page > 0);
    next->SetActive(page < verticalSnapScroll->LastPage());
    dots->SetValue(page);
}

void TutorialMenuView::OnCloseBttnHandler() {
    // A press that comes when the window is no longer shown must not dismiss and report it a
    // second time.
    if (!IsShown()) return;
    Dismiss();
    // Only the page at the moment of closing counts: a player who reaches the last one and turns
    // back before closing is not reported.
    if (verticalSnapScroll->CurrentPage() == verticalSnapScroll->LastPage())
        AnalyticsManager::SendTutorialComplete(game);
}
