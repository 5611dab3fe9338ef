#pragma once
#include "engine/input/Pointer.h"
#include "game/ui/dialogs/DialogBehavior.h"
#include "game/ui/windows/IWindow.h"

#include <vector>

class Toggle;

// Explains All Fives in pictures, and leads to the match that teaches it.
class GameplayTutorialDialog : public DialogBehavior,
                               public IWindow,
                               public IDragBegin,
                               public IDrag,
                               public IPointerUp {
public:
    ::WindowType WindowType() const override { return WindowType::TutorialStatic; }

    void Initialize(); // at the first page
    void ShowDialog() override;

    void OnPlateChanged(int id);
    void OnNextButtonPressed();
    void OnPrevButtonPressed();
    void OnPlayButtonPressed();
    void OnSkipButtonPressed();

    // A swipe turns a page for each tenth of the screen's width.
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void TakeBackKey() override { OnSkipButtonPressed(); }

private:
    void TurnTo(int page);
    void CheckDelta();

    std::vector<Ref<SceneObject>> plates; // the pages
    std::vector<Ref<Toggle>> stars;       // a dot for each
    Ref<SceneObject> prevButtonObject;
    Ref<SceneObject> nextButtonObject;

    int currentPlate = 0;
    float deltaX = 0; // how far the finger has come since the last page
};
