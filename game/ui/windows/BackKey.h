#pragma once
#include "engine/input/Keys.h"
#include "engine/scene/Component.h"

#include <vector>

class Window;

// The phone's back key presses the button beside this: the one that leads out of a screen, or closes what is
// open there. Of several the one that was shown last counts.
class BackKey : public Component {
public:
    // Whether the key is for something that lies over all screens. A window's cross is pressed by it, and
    // what is typed and dialogs end by themselves.
    static bool IsTaken();

    // The window over all screens that was opened last. A banner or a note leaves the screen to the player.
    static Ref<Window> FrontWindow();

protected:
    void Enabled() override;
    void Disabled() override;

private:
    void PressKey(Keys::Key key);
    void ClickButton();

    static inline std::vector<BackKey*> shown;
};
