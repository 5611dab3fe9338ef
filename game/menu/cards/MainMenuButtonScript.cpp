/*
 * Turns a press on a menu card into a move to a screen or a scene. Press hands the game to the
 * rooms, runs the card's actions, checks the connection, saves the block and only then moves on.
 * The OpenRooms overloads fill in the rooms' settings first and then go through the same Press, so
 * a card behaves alike however it is triggered. The button for a number of players relies on this
 * and adds the tutorial for one game.
 */
#include "game/menu/cards/MainMenuButtonScript.h"

#include "engine/scene/Scenes.h"
#include "game/data/IDataService.h"
#include "game/data/MainMenuBlockType.h"
#include "game/data/MiniGamesData.h"
#include "game/data/PromotionData.h"
#include "game/data/Situation.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/SmallBlocksGrid.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr int firstVersionWithRules = 40; // the second number

}

void MainMenuButtonScript::Fields(FieldList& f) {
    f("buttonType", buttonType);
    f("matchType", matchType);
    f("targetObject", targetObject);
    f("targetScene", targetScene);
    f("OnButtonPressed", OnButtonPressed);
    f.Action("Press", &MainMenuButtonScript::Press);
}

void MainMenuButtonScript::Press() {
    // Has to happen before the screen opens, because RowHeading reads the game from the rooms to
    // choose its title.
    if (const Ref<RoomBigBlocksGrid> rooms = Rooms()) rooms->game = matchType;
    OnButtonPressed.Run();
    // By now the game is set and the actions have run, even if the press ends here. Without a
    // connection only targets that the history admits offline go on, and the saved block stays as
    // it was.
    if (Situation::LostConnectionMain() && !MainMenuManager::I->menuHistory->AccessOffline(targetObject))
        return;
    SaveBlock();
    GoFurther();
}

// The menu has it in the middle when the player comes back.
void MainMenuButtonScript::SaveBlock() const {
    PromotionData& promotions = Services::Get<IDataService>()->Promotions();
    switch (buttonType) {
    case BigMainMenuButton::ChallengeFriends:
        return promotions.SaveCenteredBlock(MainMenuBlockType::Challenge);
    case BigMainMenuButton::MiniGames: return promotions.SaveCenteredBlock(MainMenuBlockType::MiniGames);
    case BigMainMenuButton::PlayVsRobot: return promotions.SaveCenteredBlock(MainMenuBlockType::Robot);
    // These two leave the block saved earlier in place.
    case BigMainMenuButton::PlayNow:
    case BigMainMenuButton::Tournaments: return;
    }
}

void MainMenuButtonScript::GoFurther() {
    if (const Ref<SmallBlocksGrid> board = Object().GetUp<SmallBlocksGrid>()) board->DisableAll();
    // A scene takes precedence if both targets are set; with neither, nothing opens.
    if (!targetScene.empty()) {
        GoToScene();
    } else if (targetObject) {
        MainMenuManager::I->menuHistory->GoToScreen(targetObject);
    }
}

void MainMenuButtonScript::GoToScene() {
    MainMenuManager::I->menuHistory->GoToScene(targetScene);
    // Other scenes leave this mark untouched.
    if (targetScene == SpinWheelSceneKey)
        Services::Get<IDataService>()->MiniGames().SpinWheelFromClicked = SpinWheelFromClicked::MiniGame;
}

// --- With rooms

Ref<RoomBigBlocksGrid> MainMenuButtonScript::Rooms() const {
    // Null for a card without a target or whose target has no such grid; Press, Of and OpenRooms
    // use this as their test for rooms.
    return targetObject ? targetObject->Get<RoomBigBlocksGrid>() : nullptr;
}

// Only the card in the middle shows its buttons.
Ref<MainMenuButtonScript> MainMenuButtonScript::Of(DominoMatchType game) {
    for (const Ref<MainMenuButtonScript>& card : Scenes::FindAll<MainMenuButtonScript>(true)) {
        // The game alone is not enough: matchType starts as AllFive, so a card of another kind
        // that never set it would match too.
        if (card->matchType == game && card->buttonType == BigMainMenuButton::PlayNow && card->Rooms())
            return card;
    }
    return nullptr;
}

void MainMenuButtonScript::OpenRooms(int playerCount, const Callback<const ChooseRoomData&>& onSelect) {
    OpenRooms(playerCount, {}, false, onSelect);
}

void MainMenuButtonScript::OpenRooms(int playerCount, SceneType scene,
                                     const Callback<const ChooseRoomData&>& onSelect) {
    OpenRooms(playerCount, scene, false, onSelect);
}

void MainMenuButtonScript::OpenRoomsAndStartMatchImmediately(int playerCount, SceneType scene) {
    OpenRooms(playerCount, scene, true, {});
}

void MainMenuButtonScript::OpenRooms(int playerCount, std::optional<SceneType> scene,
                                     bool startsMatchImmediately,
                                     const Callback<const ChooseRoomData&>& onSelect) {
    const Ref<RoomBigBlocksGrid> rooms = Rooms();
    // A card without rooms does nothing here, not even the press.
    if (!rooms) return;
    rooms->playerCount = playerCount;
    // Written at every opening through here, also when empty, so that a room asked for earlier
    // does not carry over to this one.
    rooms->showAtOpenNextTime = scene;
    rooms->startMatchImmediately = startsMatchImmediately;
    rooms->Filter(onSelect);
    // Comes last, since it opens the screen that the settings above are meant for.
    Press();
}

// --- For two or for four

void PlayerCountButtonScript::Fields(FieldList& f) {
    f("playerCount", playerCount);
    f("mainMenuButtonScript", mainMenuButtonScript);
    f.Action("Press", &PlayerCountButtonScript::Press);
}

void PlayerCountButtonScript::Created() {
    if (!mainMenuButtonScript) mainMenuButtonScript = Object().GetUp<MainMenuButtonScript>();
}

void PlayerCountButtonScript::Press() {
    mainMenuButtonScript->OpenRooms(playerCount);
    if (mainMenuButtonScript->MatchType() == DominoMatchType::AllFive) TellHowToPlay();
}

// Once. Who knows the game longer than its rules in the menu is taken to know them.
void PlayerCountButtonScript::TellHowToPlay() const {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    if (dataService->Tutorial().IsAllFiveTutorialPassed) return;
    // A player registered since that version is shown the tutorial; an older one gets no window,
    // and the tutorial is reported as passed instead.
    if (dataService->User().IsRegisteredSince(firstVersionWithRules)) {
        Services::Get<WindowService>()->ShowAllFiveTutorialMenuView();
    } else {
        Services::Get<NetworkService>()->SetNewTutorialPassed(DominoMatchType::AllFive);
    }
}
