#include "game/menu/MainMenuManager.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Canvas.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/ui/MenuHistory.h"

namespace {

constexpr float smallLogo = 0.8f;
constexpr float logoSeconds = 0.6f;
constexpr float logoStays = 0.4f;

}

void ABTestFlowObjectsContainerMainMenuScene::Fields(FieldList& f) {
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
    logo->SetScale(smallLogo);
    co_await Tween::Scale(*logo, 1, logoSeconds).With(Ease::OutBack);
    co_await Seconds(logoStays);
}
