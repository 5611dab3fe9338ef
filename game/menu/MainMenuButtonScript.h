#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DominoMatchType.h"

#include <cstdint>
#include <string>

enum class BigMainMenuButton : std::uint8_t { ChallengeFriends, PlayNow, MiniGames, PlayVsRobot, Tournaments };

// What a game's card in the main menu stands for. It remembers the game, and leads on to its rooms or its
// screen.
class MainMenuButtonScript : public Component {
public:
    void Press();
    // The rooms for so many players.
    void OpenRooms(int playerCount);

    void Fields(FieldList& f) override;

private:
    void SaveBlock() const;
    void GoFurther() const;

    BigMainMenuButton buttonType = BigMainMenuButton::PlayNow;
    DominoMatchType matchType = DominoMatchType::AllFive;
    Ref<SceneObject> targetObject; // a screen
    std::string targetScene;       // or a scene that is laid over the menu
    Actions OnButtonPressed;
};

// Opens a game's rooms for two players, or those for four.
class PlayerCountButtonScript : public Component {
public:
    void Press();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    int playerCount = 2;
    Ref<MainMenuButtonScript> mainMenuButtonScript; // the one around it if none is set
};
