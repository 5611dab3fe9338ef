#pragma once
#include "engine/scene/Component.h"
#include "game/data/GameState.h"

// Keeps the banner at the edge of the table while a match is played, and takes it away whenever it is not.
class AdsBannerView : public Component {
protected:
    void Enabled() override;
    void Disabled() override;

private:
    void ShowFor(GameState state);
    void Hide();
};
