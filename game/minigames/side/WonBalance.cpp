/*
 * Shows the player's balance of the currency just won and counts to the new figure when the user
 * data reports an update. Show stores the currency and prints the starting balance; Count later
 * reads that stored type.
 */
#include "game/minigames/side/WonBalance.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/services/Services.h"
#include "game/ui/TextUtility.h"

namespace {

constexpr float countSeconds = 0.9f;

std::uint64_t Balance(const UserData& user, StoreBuyableItem type) {
    switch (type) {
    case StoreBuyableItem::GoldBones: return static_cast<std::uint64_t>(user.GoldBonesAmount());
    // Tokens are kept in two fields and shown as one sum: 3 and 2 free ones give 5.
    case StoreBuyableItem::Token: return static_cast<std::uint64_t>(user.TokensAmount() + user.freeToken);
    default: return user.dominoChipsAmount;
    }
}

}

void WonBalance::Fields(FieldList& f) {
    f("target", target);
    f("icon", icon);
    f("number", number);
}

void WonBalance::Show(StoreBuyableItem won, Ref<Picture> newIcon) {
    type = target->currencyType = won;
    icon->picture = newIcon;
    UserData& user = Services::Get<IDataService>()->User();
    TextUtility::SetText(*number, AmountHelper::GetFullText(Balance(user, type)));
    Object().SetActive(true);
    // Subscribed last, so that Count finds the type set and the old balance on display.
    user.OnUpdated.Add(this, &WonBalance::Count);
}

void WonBalance::Count(const UserData& user) {
    TextUtility::DoChangeValues(*number, Balance(user, type), countSeconds);
}
