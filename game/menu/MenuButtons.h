#pragma once
#include "game/data/MainMenuBlockType.h"
#include "game/data/WindowType.h"
#include "game/ui/windows/ButtonBase.h"

class Animator;

// A button in the menu's corner, which is there only on some screens.
class CornerButton : public ButtonBase {
public:
    void Fields(FieldList& f) override;

protected:
    void Frame() override;
    virtual bool IsWanted(WindowType window) const = 0;

private:
    Ref<Animator> animator; // has the states ShowButton and HideButton
    bool isEnabled = true;
};

// Leads back from the rows of rooms and games.
class BackButton : public CornerButton {
public:
    void Click() override;

protected:
    bool IsWanted(WindowType window) const override;
};

class SettingsButton : public CornerButton {
public:
    void Click() override;

protected:
    bool IsWanted(WindowType window) const override { return window == WindowType::MainMenuScroll; }
};

// Leaves the friends who can be challenged.
class CloseChallengeButton : public ButtonBase {
public:
    void Click() override;
};

// A game's card. The menu has it in the middle when the player comes back.
class BigBlockSaver : public ButtonBase {
public:
    void Click() override { SaveBlock(); }
    void SaveBlock() const;

    void Fields(FieldList& f) override;

private:
    MainMenuBlockType mainMenuBlockType = MainMenuBlockType::None;
};
