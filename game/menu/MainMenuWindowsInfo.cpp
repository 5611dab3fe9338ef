#include "game/menu/MainMenuWindowsInfo.h"

#include "engine/text/Log.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MatchmakingWindow.h"
#include "game/menu/RoomBigBlocksGrid.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/MenuHistory.h"

#include <algorithm>

namespace {

void Open(const MatchmakingWindow::Search& search) {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    if (dialogs && dialogs->matchmakingWindowA) dialogs->matchmakingWindowA->ShowWindow(search);
    MenuHistory::SwitchWindow(WindowType::Mathchmaking);
}

}

void MainMenuWindowsInfo::Entry::Fields(FieldList& f) {
    f("type", type);
    f("window", window);
}

Ref<SceneObject> MainMenuWindowsInfo::GetWindow(WindowType type) const {
    const auto found = std::ranges::find(windows, type, &Entry::type);
    return found == windows.end() ? nullptr : found->window;
}

void MainMenuWindowsInfo::OpenWindow(WindowType type) {
    if (type != WindowType::None) MainMenuManager::I->menuHistory->GoToScreen(GetWindow(type));
}

void MainMenuWindowsInfo::OpenRooms(const RoomPromotionInfo& wanted) {
    const Ref<MainMenuWindowsInfo> windows = MainMenuManager::I ? MainMenuManager::I->info : nullptr;
    const Ref<RoomBigBlocksGrid> rooms =
        windows ? windows->GetWindow<RoomBigBlocksGrid>(WindowType::RoomScroll) : nullptr;
    if (!rooms) return Log::Error("The menu has no rooms to choose from");
    rooms->SetScrollToRoom(wanted);
    windows->OpenWindow(WindowType::RoomScroll);
}

void MainMenuWindowsInfo::OpenMatchmaking(bool twoPlayer, int prize, bool isOffline) {
    OpenMatchmaking(twoPlayer, false, isOffline, prize);
}

void MainMenuWindowsInfo::OpenMatchmaking(bool twoPlayers, bool isChallenge, bool isOffline, int prize) {
    Open({.playerCount = twoPlayers ? 2 : 4,
          .prize = prize,
          .isOffline = isOffline,
          .isChallenge = isChallenge});
}

void MainMenuWindowsInfo::OpenTournamentMatchmaking() {
    Open({.isTournament = true});
}
