/*
 * Turns a tap on a game's card into settings for the match and a step to the next screen or scene.
 * Press writes the game into the offline room data, runs the card's own actions, saves the card's
 * block and goes on. A player-count button joins one step earlier: it clears the challenge flag
 * and calls OpenRooms, which sets the count and then calls Press.
 */
#include "game/menu/MainMenuButtonScript.h"

#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/MainMenuBlockType.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/PromotionData.h"
#include "game/data/RoomsCollection.h"
#include "game/menu/BigBlocksGrid.h"
#include "game/menu/MainMenuManager.h"
#include "game/table/MatchData.h"
#include "game/ui/windows/MenuHistory.h"

void MainMenuButtonScript::Fields(FieldList& f) {
    f("buttonType", buttonType);
    f("matchType", matchType);
    f("targetObject", targetObject);
    f("targetScene", targetScene);
    f("OnButtonPressed", OnButtonPressed);
    f.Action("Press", &MainMenuButtonScript::Press);
}

void MainMenuButtonScript::Press() {
    OfflineRoomData& room = Services::Get<IDataService>()->OfflineRoom();
    room.SetDominoType(matchType);
    room.IsRobot = false;
    const Ref<BigBlocksGrid> rooms = targetObject ? targetObject->Get<BigBlocksGrid>() : nullptr;
    // Only a PlayNow card that leads to a rooms grid fixes the count. Both limits get the same
    // value, so a grid set to 4 asks for exactly four players.
    if (buttonType == BigMainMenuButton::PlayNow && rooms) {
        room.SetPlayersMax(rooms->playerCount);
        room.SetPlayersMin(rooms->playerCount);
    }
    OnButtonPressed.Run();
    // Without a connection the way ends here unless the history lets this target open offline. The
    // room data is already written and the actions have run by then.
    if (MainManager::LostConnectionMain() && !MainMenuManager::I->menuHistory->AccessOffline(targetObject)) return;
    SaveBlock();
    GoFurther();
}

// The menu has it in the middle when the player comes back.
void MainMenuButtonScript::SaveBlock() const {
    PromotionData& promotions = Services::Get<IDataService>()->Promotions();
    switch (buttonType) {
    case BigMainMenuButton::ChallengeFriends: return promotions.SaveCenteredBlock(MainMenuBlockType::Challenge);
    case BigMainMenuButton::MiniGames: return promotions.SaveCenteredBlock(MainMenuBlockType::MiniGames);
    case BigMainMenuButton::PlayVsRobot: return promotions.SaveCenteredBlock(MainMenuBlockType::Robot);
    // These two leave the block that was saved before.
    case BigMainMenuButton::PlayNow:
    case BigMainMenuButton::Tournaments: return;
    }
}

void MainMenuButtonScript::GoFurther() const {
    const Ref<MenuHistory> history = MainMenuManager::I->menuHistory;
    // A scene goes before a screen if both are set; with neither, the press leads nowhere.
    if (!targetScene.empty()) {
        history->GoToScene(targetScene);
    } else if (targetObject) {
        history->GoToScreen(targetObject);
    }
}

void MainMenuButtonScript::OpenRooms(int playerCount) {
    Services::Get<IDataService>()->RoomsCollection().SetPlayerCount(playerCount);
    // Has to come before Press, which copies the grid's count into the room. The card needs a
    // targetObject here, while Press can do without one.
    if (const Ref<BigBlocksGrid> rooms = targetObject->Get<BigBlocksGrid>()) rooms->playerCount = playerCount;
    Press();
}

void PlayerCountButtonScript::Fields(FieldList& f) {
    f("playerCount", playerCount);
    f("mainMenuButtonScript", mainMenuButtonScript);
    f.Action("Press", &PlayerCountButtonScript::Press);
}

void PlayerCountButtonScript::Created() {
    if (!mainMenuButtonScript) mainMenuButtonScript = Object().GetUp<MainMenuButtonScript>();
}

void PlayerCountButtonScript::Press() {
    Services::Get<IDataService>()->Match().IsChallenge = false;
    mainMenuButtonScript->OpenRooms(playerCount);
}
