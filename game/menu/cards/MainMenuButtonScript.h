#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/Callback.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DominoMatchType.h"
#include "game/data/rooms/SceneType.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class ChooseRoomData;
class RoomBigBlocksGrid;

enum class BigMainMenuButton : std::uint8_t {
    ChallengeFriends,
    PlayNow,
    MiniGames,
    PlayVsRobot,
    Tournaments
};

// What a game's card in the main menu stands for. It remembers the game, and leads on to its rooms or its
// screen.
class MainMenuButtonScript : public Component {
public:
    static constexpr std::string_view SpinWheelSceneKey = "SpinwheelScene";

    // The menu's card of this game. None outside of the menu.
    static Ref<MainMenuButtonScript> Of(DominoMatchType game);

    DominoMatchType MatchType() const { return matchType; }

    void Press();
    // The rooms for so many players, at one of them if it is said. The callback hears which one is chosen,
    // and no match begins.
    void OpenRooms(int playerCount, const Callback<const ChooseRoomData&>& onSelect = {});
    void OpenRooms(int playerCount, SceneType scene, const Callback<const ChooseRoomData&>& onSelect = {});
    void OpenRoomsAndStartMatchImmediately(int playerCount, SceneType scene);

    void Fields(FieldList& f) override;

protected:
    virtual void GoToScene();

private:
    Ref<RoomBigBlocksGrid> Rooms() const;
    void OpenRooms(int playerCount, std::optional<SceneType> scene, bool startsMatchImmediately,
                   const Callback<const ChooseRoomData&>& onSelect);
    void SaveBlock() const;
    void GoFurther();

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
    void TellHowToPlay() const;

    int playerCount = 2;
    Ref<MainMenuButtonScript> mainMenuButtonScript; // the one around it if none is set
};
