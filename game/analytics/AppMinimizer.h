#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <cstdint>

// Counts how long players stay. Who was away for more than ten minutes begins a new session when he comes
// back, also after an end of the game.
class AppMinimizer : public Component {
public:
    static inline Event<bool> OnAppFocus; // whether the player looks at the game now

protected:
    void Created() override;
    void FocusChanged(bool hasFocus) override;

private:
    void DecideToSendEvents();
    static Routine ChangeSession(std::int64_t seconds);
    static Routine BeginFirstSession();
};
