/*
 * Chooses the canvas's match by the shape of the screen, on creation and whenever the screen event
 * beside it is raised. Without a canvas or that event it destroys itself. A square screen counts
 * as upright.
 */
#include "game/shelf/ui/theme/UIMatchModeCorrector.h"

#include "engine/draw/Screen.h"
#include "game/shelf/ui/theme/UISafeArea.h"

void UIMatchModeCorrector::Created() {
    canvasScaler = Object().Get<Canvas>();
    const Ref<UISafeAreaScreenEvent> screenEvent = Object().Get<UISafeAreaScreenEvent>();
    if (!canvasScaler || !screenEvent) return Destroy();
    screenEvent->OnScreenChanged.Add(this, &UIMatchModeCorrector::ApplyCanvasScale);
    ApplyCanvasScale();
}

void UIMatchModeCorrector::ApplyCanvasScale() {
    const glm::ivec2 screen = Screen::Size();
    canvasScaler->match = screen.x > screen.y ? matchHeight : matchWidth;
}
