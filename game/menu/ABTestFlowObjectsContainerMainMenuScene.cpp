/*
 * Keeps the menu's parts where others can reach them, and pushes three buttons out of view where a
 * menu does without them. The parts are read directly, except for the screen switcher, whose
 * getter also turns it on. The buttons are moved once, on creation, so their fields must be set by
 * then.
 */
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"

#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/bars/FrontPanelController.h"
#include "game/menu/player/PlayerInfoBlock.h"

Ref<ScreenSwitcherMainMenu> ABTestFlowObjectsContainerMainMenuScene::ScreenSwitcher() const {
    // With no switcher set, the caller gets null.
    if (screenSwitcher) screenSwitcher->Object().SetActive(true);
    return screenSwitcher;
}

void ABTestFlowObjectsContainerMainMenuScene::Fields(FieldList& f) {
    f("screenSwitcher", screenSwitcher);
    f("topPanel", topPanel);
    f("playerInfoBlockA", playerInfoBlockA);
    f("otherInfoBlockA", otherInfoBlockA);
    f("chipsIconA", chipsIconA);
    f("goldBonesIconA", goldBonesIconA);
    f("tokensIconA", tokensIconA);
    f("mainMenuScrollDefault", mainMenuScrollDefault);
    f("storeA", storeA);
    f("leaderboardA", leaderboardA);
    f("settingsWindowA", settingsWindowA);
    f("playerScreenA", playerScreenA);
    f("freeChipsWindowBCCrazyDeal", freeChipsWindowBCCrazyDeal);
    f("ringsWindowA", ringsWindowA);
}

void ABTestFlowObjectsMoverMainMenuScene::Fields(FieldList& f) {
    f("middleButton", middleButton);
    f("leaderboardButton", leaderboardButton);
    f("freeChipsButton", freeChipsButton);
}

void ABTestFlowObjectsMoverMainMenuScene::MoveAwayObjects() const {
    constexpr glm::vec3 outOfSight(1000);
    // The shift is 1000 on each axis, and the buttons stay active: one at (10, 20, 0) goes to
    // (1010, 1020, 1000).
    for (const Ref<SceneObject>& button : {middleButton, leaderboardButton, freeChipsButton})
        button->SetPosition(button->Position() + outOfSight);
}
