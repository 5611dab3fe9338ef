#include "game/menu/MainMenuManager.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/menu/MainLogoContainer.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/ui/windows/MenuHistory.h"

namespace {

constexpr float logoSeconds = 2.2f; // until its tiles are laid

}

Ref<ScreenSwitcherMainMenu> ABTestFlowObjectsContainerMainMenuScene::ScreenSwitcher() const {
    if (screenSwitcher) screenSwitcher->Object().SetActive(true);
    return screenSwitcher;
}

void ABTestFlowObjectsContainerMainMenuScene::Fields(FieldList& f) {
    f("screenSwitcher", screenSwitcher);
    f("otherInfoBlockA", otherInfoBlockA);
    f("settingsWindowA", settingsWindowA);
    f("chipsIconA", chipsIconA);
    f("goldBonesIconA", goldBonesIconA);
    f("tokensIconA", tokensIconA);
}

void MainMenuManager::Fields(FieldList& f) {
    f("menuHistory", menuHistory);
    f("mainCamera", mainCamera);
    f("info", info);
    f("canvas", canvas);
    f("uiCamera", uiCamera);
    f("abTestContainer", abTestContainer);
    f("settingsTitle", settingsTitle);
    f("mainLogoContainer", mainLogoContainer);
    f("logo", logo);
}

void MainMenuManager::Created() {
    I = this;
}

void MainMenuManager::HideLogo() {
    logo->SetActive(false);
}

Routine MainMenuManager::PlayLogoAnimation() {
    logo->SetActive(true);
    co_await Seconds(logoSeconds);
}
