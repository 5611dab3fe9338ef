#include "game/menu/player/ScreenPart.h"

#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"
#include "game/menu/ScreenSwitcherMainMenu.h"

namespace {

constexpr float fadeSeconds = 0.2f;

}

void ScreenPart::Created() {
    GroupOpacity::Of(Object()).opacity = 0;
    ScreenSwitcherMainMenu::OnScreenSwitched.Add(this, &ScreenPart::TakeScreen);
    TakeScreen(ScreenSwitcherMainMenu::CurrentWindow());
}

// It stays active, so that what it shows is up to date when it is seen again.
void ScreenPart::TakeScreen(WindowType screen) {
    GroupOpacity& group = GroupOpacity::Of(Object());
    const bool isSeen = std::ranges::find(screens, screen) != screens.end();
    group.isInteractive = group.stopsPointers = isSeen;
    Tween::StopAll(group);
    Tween::Field(group, &GroupOpacity::opacity, isSeen ? 1 : 0, fadeSeconds);
}
