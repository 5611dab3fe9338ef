/*
 * Fits the match interface to the camera, the open chat and a banner, working from the rectangles
 * and positions of scene objects.
 */
#include "game/match/hud/UIManager.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/chat/ChatUIBehaviour.h"
#include "game/match/level/Level.h"

#include <algorithm>

void UIManager::Fields(FieldList& f) {
    f("leftBotPanelRect", leftBotPanelRect);
    f("chatButton", chatButton);
    f("canvas", canvas);
    f("bannerBackground", bannerBackground);
    f("chat", chat);
    f("chatPlace", chatPlace);
}

void UIManager::MoveToRightPosition() {
    const LevelCameraMovement& eye = Level::I->CameraMovement();
    // Follows the camera's height, but does not go below minHeight.
    canvas->planeDistance = std::max(eye.Object().WorldPosition().y, eye.minHeight);
}

float UIManager::PartBesideChat() const {
    if (!chat || !chat->IsShown) return 1;
    // The left edge of the chat as a share of the canvas width: 1440 of 1920 gives 0.75.
    return chatPlace->WorldRectangle().min.x / canvas->Object().WorldRectangle().size.x;
}

void UIManager::ShowBannerBackground(float width, float height, float xPosition) {
    if (!bannerBackground) return;
    bannerBackground->SetActive(true);
    bannerBackground->SetWorldPosition({xPosition, Screen::Size().y, 0});
    // Pixels become canvas units: a width of 600 at 2 pixels per unit is 300.
    bannerBackground->SetSize(glm::vec2(width, height) / canvas->PixelsPerUnit());
}

void UIManager::HideBannerBackground() {
    if (bannerBackground) bannerBackground->SetActive(false);
}
