/*
 * Opens the player's screen from his plate, and shows or hides the VIP mark. The mark is set on
 * enabling and again when the user's data is updated. A press can be put off by the question about
 * leaving a mini-game, which is given Press itself as its callback.
 */
#include "game/menu/player/PlayerInfoButtonBehavior.h"

#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1128.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/profile/screen/PlayerFullscreenWindowBehavior.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

void PlayerInfoButtonBehavior::Fields(FieldList& f) {
    f("playerScreenWindow", playerScreenWindow);
    f("panelVip", panelVip);
    f.Action("Press", &PlayerInfoButtonBehavior::Press);
}

void PlayerInfoButtonBehavior::Enabled() {
    UserData& user = Services::Get<IDataService>()->User();
    user.OnUpdated.AddForNow(this, &PlayerInfoButtonBehavior::SetupVipStatus);
    SetupVipStatus(user);
}

void PlayerInfoButtonBehavior::SetupVipStatus(const UserData& userData) {
    if (!panelVip) return;
    const bool areVipsMarked = PW1128_VipStatusCondition(*Services::Get<IDataService>()).Condition();
    panelVip->SetActive(areVipsMarked && userData.vip);
}

void PlayerInfoButtonBehavior::Press() {
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    history.NullCurrentTab();
    // In the lobby a press still clears the current tab, but closes no dialogs and opens nothing.
    if (Situation::PresentState() == GameState::TournamentsLobby) return;
    DialogManager::Instance->CloseAllOpenDialogs();
    if (MainMenuManager::I->AskToLeaveMiniGame({this, &PlayerInfoButtonBehavior::Press})) return;
    // With the screen already open only its page is changed; GoToScreen and ResetStoreNext are
    // left out.
    if (history.CurrentScreen() == playerScreenWindow) {
        using Window = PlayerFullscreenWindowBehavior;
        return playerScreenWindow->Get<Window>()->SwitchPage(Window::SubPageType::PlayerScreen);
    }
    history.GoToScreen(playerScreenWindow);
    MainMenuManager::I->info->ResetStoreNext();
}
