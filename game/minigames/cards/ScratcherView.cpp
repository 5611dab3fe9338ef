/*
 * Closes at once unless a card's result is still pending; then each press of close toggles the
 * question instead, and Stay takes it away again.
 */
#include "game/minigames/cards/ScratcherView.h"

#include "engine/scene/SceneObject.h"

void ScratcherView::Fields(FieldList& f) {
    Window::Fields(f);
    f("scratcher", scratcher);
    f("question", question);
    f.Action("OnBttnCloseHandler", &ScratcherView::OnBttnCloseHandler);
    f.Action("Stay", &ScratcherView::Stay);
}

// Also the back key, which answers the question by staying.
void ScratcherView::OnBttnCloseHandler() {
    gameResult.IsPending() ? question->SetActive(!question->IsActive()) : Close();
}

void ScratcherView::Stay() {
    question->SetActive(false);
}
