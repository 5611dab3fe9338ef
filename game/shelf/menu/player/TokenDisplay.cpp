/*
 * Shows the token count and the free tokens on offer, once at creation and again on each profile
 * update from the network service. UpdateWindow reads everything afresh from the user data, so it
 * can be called at any time after Created.
 */
#include "game/shelf/menu/player/TokenDisplay.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/TextUtility.h"

namespace {

constexpr float countSeconds = 0.9f;
constexpr int freeTokens = 1;
constexpr int freeTokensOfVip = 3;

}

void TokenDisplay::Fields(FieldList& f) {
    f("tokenCount", tokenCount);
    f("freeTokenCount", freeTokenCount);
    f("zeroToken", zeroToken);
}

void TokenDisplay::Created() {
    // Must be set before UpdateWindow runs, which reads the user through it.
    dataService = Services::Get<IDataService>();
    Services::Get<NetworkService>()->OnProfileInfoUpdate.Add(this, &TokenDisplay::UpdateWindow);
    UpdateWindow();
}

void TokenDisplay::UpdateWindow() {
    const UserData& user = dataService->User();
    const int tokens = user.TokensAmount();
    // With a zero object, either it or the count is visible, never both. Without one, the count
    // stays visible and shows 0 itself.
    if (zeroToken) {
        tokenCount->Object().SetActive(tokens != 0);
        zeroToken->SetActive(tokens == 0);
        // The trigger comes after the object has been switched on.
        if (tokens == 0) zeroToken->Get<Animator>()->Set("Pulse", true);
    }
    TextUtility::DoChangeValues(*tokenCount, static_cast<std::uint64_t>(tokens), countSeconds);
    if (user.freeToken) {
        // A free token reads "+3" for a VIP and "+1" for others.
        freeTokenCount->Print("+{}", user.vip ? freeTokensOfVip : freeTokens);
    } else {
        freeTokenCount->text = "0";
    }
}
