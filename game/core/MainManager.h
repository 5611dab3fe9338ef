#pragma once
#include "engine/scene/Component.h"

// The application's hub.
class MainManager : public Component {
public:
    static inline Ref<MainManager> I;

    bool LostConnectionMain() const { return false; }

    void TryToShowNewRingDialogWhileLoadingMainMenu();
};
