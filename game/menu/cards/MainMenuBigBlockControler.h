#pragma once
#include "engine/scene/Component.h"

// Leads from the games to the robots, who need no server, as long as there is none.
class MainMenuBigBlockControler : public Component {
protected:
    void Enabled() override;

private:
    void ScrollToOfflineBlock();
    Routine GoToOfflineBlock();
};
