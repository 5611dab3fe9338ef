/*
 * Shows one player as a row, both for the views that the list uses over and over and for the
 * pinned copy of the own row. SetData() stores the row and then fills the place, the person and
 * the results from it, so each part must also undo what the player before left behind. The stored
 * Data is what Click() later hands to the leaderboard above.
 */
#include "game/ratings/RatingsScreenPageElement.h"

#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/profile/AvatarImage.h"
#include "game/profile/CountryCodes.h"
#include "game/profile/LevelBadgeUI.h"
#include "game/ratings/ILeaderboard.h"
#include "game/ratings/RatingsScreenPage.h"
#include "game/services/Services.h"

#include <array>

namespace {

constexpr float iconGap = 12; // between a number and its icon
constexpr float placeSize = 44;
constexpr float smallPlaceSize = 34; // on a medal, or "N/A"

}

void RatingsScreenPageElement::Fields(FieldList& f) {
    f("block", block);
    f("myPlayerSprite", myPlayerSprite);
    f("anotherPlayerSprite", anotherPlayerSprite);
    f("positionText", positionText);
    f("positionImage", positionImage);
    f("FirstPlaceImage", FirstPlaceImage);
    f("SecondPlaceImage", SecondPlaceImage);
    f("ThirdPlaceImage", ThirdPlaceImage);
    f("normalColor", normalColor);
    f("transparentColor", transparentColor);
    f("medalInk", medalInk);
    f("placeInk", placeInk);
    f("avatar", avatar);
    f("vipPanel", vipPanel);
    f("playerName", playerName);
    f("country", country);
    f("countryHolder", countryHolder);
    f("levelBadge", levelBadge);
    f("levelLabel", levelLabel);
    f("winCount", winCount);
    f("loseCount", loseCount);
    f("forfeitsCount", forfeitsCount);
    f("winRateCount", winRateCount);
    f("dominoChips", dominoChips);
    f("dominoChipsIcon", dominoChipsIcon);
    f("goldBones", goldBones);
    f("goldBonesIcon", goldBonesIcon);
    f.Action("Click", &RatingsScreenPageElement::Click);
}

// The place as it is printed, so "N/A" for rank 0.
const std::string& RatingsScreenPageElement::PositionText() const {
    return positionText->text;
}

void RatingsScreenPageElement::Click() {
    if (const auto leaderBoard = Object().GetUp<ILeaderboard>()) leaderBoard->ShowPlayerPanel(Data);
}

void RatingsScreenPageElement::SetData(const RatingScreenDataElement& data) {
    // Stored first, as ShowPlayer() and ShowResults() read the member and not the parameter.
    Data = data;
    const bool isOwn = Data.Id() == Services::Get<IDataService>()->User().userId;
    block->SetStyle(isOwn ? myPlayerSprite : anotherPlayerSprite);
    ShowPlace(Data.Data.rank);
    ShowPlayer();
    // The page above decides between the day's figures and those of all time, so a row has to be
    // under a RatingsScreenPage before it gets its data.
    ShowResults(Object().GetUp<RatingsScreenPage>()->RatingType == RatingType::Daily);
}

void RatingsScreenPageElement::ShowPlace(int rank) {
    const std::array medals = {FirstPlaceImage, SecondPlaceImage, ThirdPlaceImage};
    // Rank 1 takes medals[0] and rank 3 medals[2]; from rank 4 on, and for rank 0, there is none.
    const bool hasMedal = rank >= 1 && rank <= std::ssize(medals);
    positionImage->picture = hasMedal ? medals[static_cast<std::size_t>(rank - 1)] : nullptr;
    positionImage->color = hasMedal ? normalColor : transparentColor;
    positionText->color = hasMedal ? medalInk : placeInk;
    // Rank 2 is written at 34 on its medal, rank 4 at 44, and rank 0 at 34 again, since "N/A" is
    // longer than a digit.
    positionText->style.size = hasMedal || rank == 0 ? smallPlaceSize : placeSize;
    rank == 0 ? positionText->Print("N/A") : positionText->Print("{}", rank);
}

void RatingsScreenPageElement::ShowPlayer() {
    const RatingPlayerInfo& player = Data.Data;
    AvatarImage::On(*avatar).Show(player._id, player.avatarId, player.avatarUrl);
    vipPanel->SetActive(player.vip);
    playerName->text = Data.name;
    country->overridePicture = MainManager::I->countryCodesHolder->GetFlag(player.country);
    // Set both ways each time, because the view may have shown somebody without a country before.
    countryHolder->color.a = player.country.empty() ? 0 : 1;
    levelBadge->Init(player.level);
    levelLabel->text = Data.levelName;
}

void RatingsScreenPageElement::ShowResults(bool isDaily) {
    const RatingPlayerInfo& player = Data.Data;
    winCount->Print("{}", isDaily ? player.winsDaily : player.wins);
    loseCount->Print("{}", isDaily ? player.lossesDaily : player.losses);
    forfeitsCount->Print("{}", isDaily ? player.forfeitsDaily : player.forfeits);
    winRateCount->text = isDaily ? player.WinRateDaily() : player.WinRate();
    ShowAmount(*dominoChips, *dominoChipsIcon,
               isDaily ? player.dominoChipsAmountDaily : player.dominoChipsAmount);
    // Less than nothing counts as nothing: cast as it is, -1 would become 18446744073709551615.
    // This amount is the same on both boards.
    ShowAmount(*goldBones, *goldBonesIcon, static_cast<std::uint64_t>(std::max(player.goldBonesAmount, 0)));
}

// With the icon close before the number. Who has nothing has neither.
void RatingsScreenPageElement::ShowAmount(Text& number, Image& icon, std::uint64_t amount) {
    number.text = amount == 0 ? "" : AmountHelper::GetFullText(amount);
    icon.color.a = amount == 0 ? 0 : 1;
    // Measured after the text is set, and no wider than its box. In a box of 100, a text of 60
    // puts the icon at -72, and one of 130 at -112.
    const float width = std::min(number.ContentWidth(), number.Object().Size().x);
    icon.Object().SetOffset({-width - iconGap, 0});
}
