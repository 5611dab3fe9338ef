/*
 * Keeps the heading over a row of rooms or robots in step with the screen and the connection. Show
 * sets the texts and the player signs, then ends in ShowConnection, which the two connection
 * events also call by themselves. Since ShowConnection reads whether players is active, Show has
 * to set that first.
 */
#include "game/menu/RowHeading.h"

#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/OfflineRoomData.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/WindowTypeUtility.h"

#include <array>

namespace {

// The enum value is used as the index, so the order must follow DominoMatchType; a value past the
// end makes at() throw.
constexpr std::array gameLabels = {"label_all_fives", "label_draw", "label_block"}; // by DominoMatchType

}

void RowHeading::Fields(FieldList& f) {
    f("title", title);
    f("players", players);
    f("morePlayers", morePlayers);
    f("playersText", playersText);
    f("noConnection", noConnection);
    f("back", back);
}

void RowHeading::Created() {
    ScreenSwitcherMainMenu::OnScreenSwitched.Add(this, &RowHeading::Show);
    if (!MainManager::I) return;
    MainManager::I->OnLostConnectionMain.Add(this, &RowHeading::ShowConnection);
    MainManager::I->OnRecoverConnection.Add(this, &RowHeading::ShowConnection);
}

void RowHeading::Show(WindowType window) {
    const bool hasRooms = WindowTypeUtility::IsRoomScrollWindow(window);
    if (!hasRooms && window != WindowType::OfflineGameScreen) return; // it is on its way out
    const Ref<LocalizationService> texts = Services::Get<LocalizationService>();
    const auto game = static_cast<std::size_t>(Services::Get<IDataService>()->OfflineRoom().DominoType());
    title->text = texts->GetString(hasRooms ? gameLabels.at(game) : "label_play_vs_robot");
    const bool isForFour = window == WindowType::RoomScrollFour;
    players->SetActive(hasRooms);
    morePlayers->SetActive(isForFour);
    // RoomScrollFour gives 4, the other windows that get this far give 2.
    playersText->text = texts->GetString("label_players", isForFour ? 4 : 2);
    ShowConnection();
}

void RowHeading::ShowConnection() {
    // Show activates players for rooms only, so this is true over the row of robots without a
    // connection. In that state ScreenSwitcherMainMenu::Back would quit the app; the arrow is
    // hidden and takes no presses.
    const bool isAlone = !players->IsActive() && MainManager::LostConnectionMain();
    noConnection->SetActive(isAlone);
    GroupOpacity& arrow = GroupOpacity::Of(*back);
    arrow.opacity = isAlone ? 0 : 1;
    arrow.isInteractive = !isAlone;
}
