#include "game/results/MatchResultPlayerView.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/data/PlayerData.h"
#include "game/profile/AvatarImage.h"
#include "game/table/SimplePlayerInfo.h"

void MatchResultPlayerView::Fields(FieldList& f) {
    f("back", back);
    f("avatar", avatar);
    f("playerName", playerName);
    f("points", points);
    f("crown", crown);
}

void MatchResultPlayerView::Setup(const SimplePlayerInfo& player, bool isMe, bool isWinner) {
    back->SetStyle(isMe ? "ownRow" : "row");
    AvatarImage::On(*avatar).Show(player.Id, player.avatarId, player.avatarUrl);
    playerName->text = PlayerData::FullName(player.FirstName(), player.lastName);
    points->Print("{}", player.statisticsPoints);
    crown->SetActive(isWinner);
}
