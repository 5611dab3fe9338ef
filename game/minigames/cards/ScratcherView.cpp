#include "game/minigames/cards/ScratcherView.h"

#include "game/data/MiniGamesData.h"
#include "game/ui/DialogManager.h"

void ScratcherView::Fields(FieldList& f) {
    Window::Fields(f);
    f("scratcher", scratcher);
    f.Action("OnBttnCloseHandler", &ScratcherView::OnBttnCloseHandler);
}

void ScratcherView::OnBttnCloseHandler() {
    if (!gameResult.IsPending()) return Close();
    DialogManager::Instance->ShowLeaveFromMiniGamesDialog(MiniGameType::Scratcher,
                                                          {this, &ScratcherView::Close}, {});
}
