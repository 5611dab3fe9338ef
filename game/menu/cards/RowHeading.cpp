/*
 * Keeps the heading above the cards in step with the current screen and the connection. A switch
 * of screens sets the title and the number of players, then the state of the connection; a loss or
 * a recovery refreshes only the latter. The two can come in either order, so ShowConnection asks
 * for both the window and the connection afresh.
 */
#include "game/menu/cards/RowHeading.h"

#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/data/Situation.h"
#include "game/data/WindowTypeUtility.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"

#include <array>
#include <string_view>

namespace {

constexpr std::array gameLabels = {"label_all_fives", "label_draw", "label_block"}; // by DominoMatchType

// None if no row of cards shows.
std::string_view LabelOf(WindowType window) {
    if (window == WindowType::OfflineGameScreen) return "label_play_vs_robot";
    if (window == WindowType::MiniGameScreen) return "label_mini_games";
    if (window == WindowType::TournamentScroll) return "label_tournament";
    if (!WindowTypeUtility::IsRoomScrollWindow(window)) return {};
    // The game is read from the grid of RoomScroll, whichever of the room windows is showing.
    const Ref<RoomBigBlocksGrid> rooms =
        MainMenuManager::I->info->GetWindow<RoomBigBlocksGrid>(WindowType::RoomScroll);
    // A game without a label makes at() throw instead of reading past the array.
    return gameLabels.at(static_cast<std::size_t>(rooms->game));
}

// 0 if none are sought there.
int PlayersIn(WindowType window) {
    if (window == WindowType::TournamentScroll) return 8;
    // Tested before the general question below, which would answer 2 for a room window.
    if (window == WindowType::RoomScrollFour) return 4;
    return WindowTypeUtility::IsRoomScrollWindow(window) ? 2 : 0;
}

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
    Situation::OnLostConnectionMain.Add(this, &RowHeading::ShowConnection);
    Situation::OnRecoverConnection.Add(this, &RowHeading::ShowConnection);
}

void RowHeading::Show(WindowType window) {
    const std::string_view label = LabelOf(window);
    if (label.empty()) return; // it is on its way out
    const Ref<LocalizationService> texts = Services::Get<LocalizationService>();
    title->text = texts->GetString(label);
    const int count = PlayersIn(window);
    // Two players show the first icons only, four or eight show both groups, and 0 hides them.
    players->SetActive(count > 0);
    morePlayers->SetActive(count > 2);
    playersText->text = texts->GetString("label_players", count);
    ShowConnection();
}

void RowHeading::ShowConnection() {
    const bool isAlone = ScreenSwitcherMainMenu::CurrentWindow() == WindowType::OfflineGameScreen &&
                         Situation::LostConnectionMain();
    noConnection->SetActive(isAlone);
    GroupOpacity& arrow = GroupOpacity::Of(*back);
    arrow.opacity = isAlone ? 0 : 1;
    // The arrow is faded rather than deactivated, so its input is switched off separately.
    arrow.isInteractive = !isAlone;
}
