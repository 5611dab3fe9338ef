#pragma once
#include "engine/ui/Window.h"
#include "game/data/DominoMatchType.h"

class Button;
class ToggleGroup;
class VerticalSnapScroll;

// The rules of a game in pictures: a strip of pages, with arrows and a dot for each. The question mark on the
// game's card opens it.
class TutorialMenuView : public Window {
public:
    void OnCloseBttnHandler();

    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle&) override;

private:
    void ShowPlace(int page);

    DominoMatchType game = DominoMatchType::AllFive;
    Ref<VerticalSnapScroll> verticalSnapScroll;
    Ref<Button> bttnClose;
    Ref<Button> bttnCloseBackground; // all around the window
    Ref<ToggleGroup> dots;
    Ref<SceneObject> back;
    Ref<SceneObject> next;
};
