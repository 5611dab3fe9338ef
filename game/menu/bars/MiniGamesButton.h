#pragma once
#include "game/menu/cards/MainMenuButtonScript.h"

// Opens one of the small games, with an ad before it if one is due.
class MiniGamesButton : public MainMenuButtonScript {
protected:
    void GoToScene() override;

private:
    void GoToMiniGame() { MainMenuButtonScript::GoToScene(); }
};
