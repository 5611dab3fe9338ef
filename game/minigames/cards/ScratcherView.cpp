#include "game/minigames/cards/ScratcherView.h"

#include "engine/scene/SceneObject.h"

void ScratcherView::Fields(FieldList& f) {
    Window::Fields(f);
    f("scratcher", scratcher);
    f("question", question);
    f.Action("OnBttnCloseHandler", &ScratcherView::OnBttnCloseHandler);
    f.Action("Stay", &ScratcherView::Stay);
}

void ScratcherView::OnBttnCloseHandler() {
    gameResult.IsPending() ? question->SetActive(true) : Close();
}

void ScratcherView::Stay() {
    question->SetActive(false);
}
