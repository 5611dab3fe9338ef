#pragma once
#include "engine/scene/SceneObject.h"

class FrontPanelController;
class PlayerInfoBlock;
class ScreenSwitcherMainMenu;

// The parts of the menu that others ask for, so that none of them has to know how the menu is laid out.
class ABTestFlowObjectsContainerMainMenuScene : public Component {
public:
    // On again if it was switched off.
    Ref<ScreenSwitcherMainMenu> ScreenSwitcher() const;

    // --- At the top. Won currencies fly to their counters there.

    Ref<FrontPanelController> topPanel;
    Ref<PlayerInfoBlock> playerInfoBlockA;
    Ref<SceneObject> otherInfoBlockA;
    Ref<SceneObject> chipsIconA;
    Ref<SceneObject> goldBonesIconA;
    Ref<SceneObject> tokensIconA;

    // --- Screens

    Ref<SceneObject> mainMenuScrollDefault;
    Ref<SceneObject> storeA;
    Ref<SceneObject> leaderboardA;
    Ref<SceneObject> settingsWindowA;
    Ref<SceneObject> playerScreenA;
    Ref<SceneObject> freeChipsWindowBCCrazyDeal;
    Ref<SceneObject> ringsWindowA;

    void Fields(FieldList& f) override;

private:
    Ref<ScreenSwitcherMainMenu> screenSwitcher;
};

// Takes three buttons off the bottom bar, where a menu does without them.
class ABTestFlowObjectsMoverMainMenuScene : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Created() override { MoveAwayObjects(); }

private:
    void MoveAwayObjects() const;

    Ref<SceneObject> middleButton;
    Ref<SceneObject> leaderboardButton;
    Ref<SceneObject> freeChipsButton;
};
