#include "game/social/online/processors/MessageProcessor.h"

#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

namespace {

bool IsPlayerFree() {
    const GameState state = Situation::PresentState();
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    return (state == GameState::MainMenu || state == GameState::TournamentsLobby) &&
           Services::Get<NetworkService>()->IsSignInComplete() && dialogs &&
           !dialogs->CheckOpenDialogsExists();
}

}

bool MessageProcessor::IsApplicable(const INotification& notification) const {
    return notification.Has(titleKey) && notification.Has(bodyKey) && notification.Has(buttonKey);
}

Routine MessageProcessor::ShowMessage(Message message) {
    co_await Until(&IsPlayerFree);
    DialogManager& dialogs = *DialogManager::Instance;
    if (message.action.empty()) {
        dialogs.ShowNotificationMessageDialog(message.title, message.body, message.button, Callback<>());
    } else if (!Services::Get<IDataService>()->User().isGotApologizesTokens2022) {
        dialogs.ShowNotificationMessageDialog(message.title, message.body, message.button, message.action);
    }
}
