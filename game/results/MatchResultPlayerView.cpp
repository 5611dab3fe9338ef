/*
 * Fills one row of the match results from a player's info and balance. Setup first keeps the data
 * service and whether the row is the player's own, since SetupResultXp depends on both. Only the
 * own row goes further: it becomes the goal of flying currencies and listens to the user and
 * player data, so that VIP status and experience can still change while the results show.
 */
#include "game/results/MatchResultPlayerView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/profile/AvatarImage.h"
#include "game/profile/AvatarInfo.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/services/Services.h"
#include "game/table/SimplePlayerInfo.h"
#include "game/ui/TextUtility.h"
#include "game/ui/texts/LocalizedUIText.h"
#include "game/ui/theme/RoomWood.h"

namespace {

constexpr float countSeconds = 1;

// Of this match. The bonus of a live event is shown by itself.
int XpOfMatch(const PlayerData& player) {
    const int earned = PW1916_XpEarnedCondition(player).GetXpEarned();
    const PW2118_HasCollectedCondition bonus;
    // The earned total includes the bonus if that is paid in XP: of 150 earned with a bonus of 50,
    // 100 are shown here.
    return bonus.GetType() == LiveOpsData::Type::XP ? earned - bonus.GetMainCollectionValue() : earned;
}

}

void MatchResultPlayerView::Fields(FieldList& f) {
    f("imgBackground", imgBackground);
    f("imgIcon", imgIcon);
    f("imgCircle", imgCircle);
    f("txtUsername", txtUsername);
    f("winner", winner);
    f("crown", crown);
    f("panelVip", panelVip);
    f("purse", purse);
    f("txtBalance", txtBalance);
    f("txtResultXp", txtResultXp);
    f("txtStatisticPoints", txtStatisticPoints);
    f("unit", unit);
    f("colorWithoutBorder", colorWithoutBorder);
    f("colorWithBorder", colorWithBorder);
}

void MatchResultPlayerView::Setup(const SimplePlayerInfo& player, std::uint64_t balance, bool isMe,
                                  bool isWinner) {
    dataService = Services::Get<IDataService>();
    isMyPlayer = isMe;
    imgBackground->SetStyle(isMe ? "ownPlate" : "plate");
    RoomWood::Dress(imgBackground->Object());
    if (isMe && AvatarInfo::I) {
        imgIcon->picture = AvatarInfo::I->GetUserAvatar();
    } else {
        // Serves the player's own row too when there is no AvatarInfo.
        AvatarImage::On(*imgIcon).Show(player.Id, player.avatarId, player.avatarUrl);
    }
    // The ring of a winner keeps the colour it already has.
    if (!isWinner) imgCircle->color = isMe ? colorWithBorder : colorWithoutBorder;
    const auto longest = static_cast<std::size_t>(dataService->Settings().GameplayConstants.MaxNameLength);
    txtUsername->text = PlayerData::FullName(player.FirstName(), player.lastName, longest);
    winner->SetActive(isWinner);
    crown->SetActive(isWinner);
    panelVip->SetActive(player.vip);
    txtBalance->text = AmountHelper::GetFullText(balance);
    // Only a robot without a balance goes without a purse; a person with 0 still shows it.
    purse->SetActive(balance > 0 || !player.isRobot);
    txtStatisticPoints->Print("{}", player.statisticsPoints);
    unit->CountAs(player.statisticsPoints);
    SetupResultXp();
}

void MatchResultPlayerView::SetupResultXp() {
    // Stays hidden until ShowXp has an amount, and in the rows of others for good.
    txtResultXp->Object().SetActive(false);
    if (!isMyPlayer) return;
    for (const StoreBuyableItem type : {StoreBuyableItem::DominoChips, StoreBuyableItem::GoldBones,
                                        StoreBuyableItem::Token, StoreBuyableItem::Experience}) {
        // A target holds a single type, so the balance text gets one for each currency that may
        // fly to it.
        txtBalance->Object().Add<FlyingCurrencyTarget>().currencyType = type;
    }
    ShowVip(dataService->User());
    // Setup took the VIP flag from the match's player info; from here on the user data decides.
    dataService->User().OnUpdated.Add(this, &MatchResultPlayerView::ShowVip);
    ShowXp(dataService->Player());
    dataService->Player().OnUpdated.Add(this, &MatchResultPlayerView::ShowXp);
}

void MatchResultPlayerView::ShowVip(const UserData& user) {
    panelVip->SetActive(user.vip);
}

// The server tells of it when the results show already.
void MatchResultPlayerView::ShowXp(const PlayerData& player) {
    if (!PW1916_AbTestCondition(dataService->RemoteConfig()).Condition()) return;
    const int xp = XpOfMatch(player);
    // An update may bring nothing new, and the count must not start again for it. After 120 a
    // second 120 is passed over, while 150 counts up from 0 once more.
    if (xp <= 0 || xp == shownXp) return;
    shownXp = xp;
    txtResultXp->Object().SetActive(true);
    TextUtility::DoChangeValues(*txtResultXp, 0, static_cast<std::uint64_t>(xp), "+{0} XP", countSeconds);
}
