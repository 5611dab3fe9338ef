#include "game/results/MatchResultPlayerView.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/data/AmountHelper.h"
#include "game/data/PlayerData.h"
#include "game/profile/AvatarImage.h"
#include "game/profile/AvatarInfo.h"
#include "game/table/SimplePlayerInfo.h"
#include "game/ui/theme/RoomWood.h"

void MatchResultPlayerView::Fields(FieldList& f) {
    f("back", back);
    f("avatar", avatar);
    f("playerName", playerName);
    f("balance", balance);
    f("points", points);
    f("winner", winner);
    f("crown", crown);
}

void MatchResultPlayerView::Setup(const SimplePlayerInfo& player, bool isMe, bool isWinner) {
    back->SetStyle(isMe ? "ownPlate" : "plate");
    RoomWood::Dress(back->Object());
    if (isMe && AvatarInfo::I) {
        avatar->picture = AvatarInfo::I->GetUserAvatar();
    } else {
        AvatarImage::On(*avatar).Show(player.Id, player.avatarId, player.avatarUrl);
    }
    playerName->text = PlayerData::FullName(player.FirstName(), player.lastName);
    balance->text = AmountHelper::GetFullText(player.DominoChips());
    balance->Object().Parent()->SetActive(player.DominoChips() > 0);
    points->Print("{}", player.statisticsPoints);
    winner->SetActive(isWinner);
    crown->SetActive(isWinner);
}
