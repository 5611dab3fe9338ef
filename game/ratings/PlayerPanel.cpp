/*
 * Fills a panel with one player's figures and lets it grow into view or shrink away. Show() writes
 * the texts and pictures before the animation starts; Hide() shrinks the panel and switches it off
 * at the end. blockPanel goes on and off at once, so its state, not that of parent, tells whether
 * the panel counts as open.
 */
#include "game/ratings/PlayerPanel.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/profile/AvatarImage.h"
#include "game/profile/CountryCodes.h"
#include "game/profile/LevelBadgeUI.h"
#include "game/ratings/RatingScreenDataElement.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/ui/sound/SoundManager.h"

void PlayerPanel::Fields(FieldList& f) {
    f("parent", parent);
    f("blockPanel", blockPanel);
    f("avatarImage", avatarImage);
    f("flagImage", flagImage);
    f("playerNameText", playerNameText);
    f("chipsText", chipsText);
    f("levelBadge", levelBadge);
    f("levelText", levelText);
    f("liveGamePlayedText", liveGamePlayedText);
    f("gamesWonText", gamesWonText);
    f("gamesLostText", gamesLostText);
    f("forfeitsText", forfeitsText);
    f("winRationText", winRationText);
    f("dominoSkinImage", dominoSkinImage);
    f("defaultDominoSkin", defaultDominoSkin);
    f("vipPanel", vipPanel);
    f("animationDuration", animationDuration);
}

// A screen that was left with it opens without it.
void PlayerPanel::Enabled() {
    parent->SetActive(false);
    blockPanel->SetActive(false);
}

void PlayerPanel::Show(const RatingScreenDataElement& player) {
    const RatingPlayerInfo& info = player.Data;
    flagImage->picture = MainManager::I->countryCodesHolder->GetFlag(info.country);
    AvatarImage::On(*avatarImage).Show(info._id, info.avatarId, info.avatarUrl);
    vipPanel->SetActive(info.vip);
    playerNameText->text = info.FullName();
    const std::uint64_t chips = info.dominoChipsAmount;
    chipsText->text = chips == 0 ? "" : AmountHelper::GetFullText(chips);
    levelBadge->Init(info.level);
    levelText->text = player.levelName;
    liveGamePlayedText->Print("{}", info.TotalGames());
    gamesWonText->Print("{}", info.wins);
    gamesLostText->Print("{}", info.losses);
    forfeitsText->Print("{}", info.forfeits);
    winRationText->text = info.WinRate();
    SetDominoSprite(info);
    blockPanel->SetActive(true);
    StartAnimation();
}

void PlayerPanel::SetDominoSprite(const RatingPlayerInfo& info) {
    const BoneSkinInfoData* skin = BoneSkinInfo::I->GetBoneSkinInfo(info.activeBone);
    // A skin that is not found comes as null and gets the default picture.
    dominoSkinImage->picture = skin ? skin->Preview : defaultDominoSkin;
}

void PlayerPanel::StartAnimation() {
    // Scaled to nothing before it becomes active, so that it is not seen at full size first.
    parent->SetScale(0);
    parent->SetActive(true);
    GrowTo(1);
}

void PlayerPanel::Hide() {
    blockPanel->SetActive(false);
    GrowTo(0);
    // GrowTo() puts a new tween into scaleTween, so this has to follow it; set earlier, it would
    // hang on the tween that is replaced.
    scaleTween.Then(this, [this] { parent->SetActive(false); });
}

bool PlayerPanel::HideIfOpen() {
    // While the panel is still shrinking blockPanel is already off, so this returns false and does
    // not start the shrinking again.
    if (!blockPanel->IsActive()) return false;
    Hide();
    return true;
}

void PlayerPanel::GrowTo(float scale) {
    // Show() and Hide() may come in the middle of a tween; two of them would pull at the same
    // scale.
    scaleTween.Stop();
    scaleTween = Tween::Scale(*parent, scale, animationDuration);
    SoundManager::PlayOneShot(SoundEffectType::FilterClick);
}
