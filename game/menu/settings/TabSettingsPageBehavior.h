#pragma once
#include "game/ui/windows/TabPageBehavior.h"

// A page of the settings. It slides in from the side of its tab, and out to the other. One that is called
// back on its way out stays.
class TabSettingsPageBehavior : public TabPageBehavior {
public:
    void Show(bool isNext) override;
    void Hide(bool isNext) override;
    void ShowWithoutAnimation();

private:
    void Appear(std::string_view state);
    void SwitchOff();

    Handle hiding;
};
