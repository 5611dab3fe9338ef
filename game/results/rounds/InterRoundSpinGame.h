#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

#include <vector>

class Text;

// A pointer swings over five sectors until the player stops it, and where it rests there are up to ten points
// to be won. A match without a server reads them from its record of the round.
class InterRoundSpinGame : public Component {
public:
    float angle = 0; // the pointer's, in degrees to the left

    // The promise hears of the points. If it is cancelled there are none, and the pointer ends its swing.
    Routine StartGame(AsyncResult<int> promise);
    void FinishGame(); // stops the pointer

    void Fields(FieldList& f) override;

protected:
    void LateFrame() override;

private:
    void ShowOff(Text& text);

    Ref<SceneObject> rotationHandler;
    std::vector<Ref<SceneObject>> trail; // of the moving pointer, the nearest part first
    std::vector<Ref<Text>> txt;          // what each sector brings, from the left
    Ref<SceneObject> shining0;           // behind the chosen one
    Color shiningColor;                  // of what is written on it
    Ref<SceneObject> panel;              // slides away from it

    Tween swing;
    float lastAngle = 0;
    bool isGameComplete = false;
};
