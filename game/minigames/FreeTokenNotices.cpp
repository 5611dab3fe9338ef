/*
 * Shows up to two dialogs in a row to a player with a free token, depending on two flags in his
 * data.
 */
#include "game/minigames/FreeTokenNotices.h"

#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

namespace {

constexpr float secondsUntilFirst = 1;

}

Routine ShowFreeTokenNotices() {
    UserData& user = Services::Get<IDataService>()->User();
    if (!user.freeToken) co_return;
    if (user.ShowFirstFreeToken()) {
        co_await Seconds(secondsUntilFirst);
        DialogManager::Instance->ShowFirstFreeTokenDialog(
            {&*DialogManager::Instance, [&user] { user.SetShowFirstFreeToken(); }});
    }
    if (!user.ShowFreeToken()) co_return;
    // The callback of the first dialog clears this flag, which keeps the second from opening on
    // top of it.
    co_await While([&user] { return user.ShowFirstFreeToken(); });
    DialogManager::Instance->ShowFreeTokenDialog();
}
