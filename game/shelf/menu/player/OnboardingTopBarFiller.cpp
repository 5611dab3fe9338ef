/*
 * Copies the player's name, tokens, gold bones, avatar and ring into the top bar once, when the
 * component starts. It subscribes to nothing, so later changes to the data don't reach the labels.
 * The label and avatar references are used unchecked and must be set in the template.
 */
#include "game/shelf/menu/player/OnboardingTopBarFiller.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/profile/AvatarImage.h"
#include "game/profile/RingInfo.h"
#include "game/services/Services.h"

#include <algorithm>

namespace {

constexpr std::uint64_t chipsToBeginWith = 3000;

}

void OnboardingTopBarFiller::Fields(FieldList& f) {
    f("txtPlayerName", txtPlayerName);
    f("txtTokensValue", txtTokensValue);
    f("txtGoldBonesValue", txtGoldBonesValue);
    f("txtDominoChipsValue", txtDominoChipsValue);
    f("imgUserAvatar", imgUserAvatar);
    f("imgUserRing", imgUserRing);
}

void OnboardingTopBarFiller::Started() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const UserData& user = dataService->User();
    const PlayerData& player = dataService->Player();
    txtPlayerName->text = player.firstName;
    txtTokensValue->text = AmountHelper::GetFullText(user.TokensAmount());
    txtGoldBonesValue->text = AmountHelper::GetFullText(user.GoldBonesAmount());
    // This amount is the constant 3000, not what the user data holds.
    txtDominoChipsValue->text = AmountHelper::GetFullText(chipsToBeginWith);

    // The first active avatar wins. If there is none, the search gives end(), which must not be
    // dereferenced, so an empty id is passed along with the avatar's address.
    const auto active = std::ranges::find_if(player.avatars, &PlayerAvatarsData::isActive);
    AvatarImage::On(*imgUserAvatar)
        .Show(user.userId, active == player.avatars.end() ? "" : active->_id, player.avatarUrl);
    const RingData* ring =
        player.activeCharm.id.empty() ? nullptr : RingInfo::I->GetRing(player.activeCharm.id);
    // With no charm, or no ring found for it, the picture set in the template stays.
    if (ring) imgUserRing->picture = ring->sprite;
}
