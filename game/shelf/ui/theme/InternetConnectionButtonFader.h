#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/CheckInternetConnectionButton.h"

#include <vector>

// Hides a button, with all that is seen of it, as long as the game has no connection to its server.
class InternetConnectionButtonFader : public CheckInternetConnectionButton {
public:
    void SetButtonOff() override;
    void SetButtonOn() override;

protected:
    void Init() override;

private:
    std::vector<Ref<Graphic>> graphics;
};
