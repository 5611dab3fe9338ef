/*
 * Binds the page and pack templates to three currencies: a page names its entry type, the field
 * that takes the configured amount, and its list of pictures. Only the chips page is a class of
 * its own, as it also sets a header.
 */
#pragma once
#include "game/data/conditions/NeedChipsUpsellCondition.h"
#include "game/store/pages/StorePage.h"

using ChipsStorePageElement = StorePageElement<DominoChipsCurrency>;
using GoldBoneStorePageElement = StorePageElement<GoldenBoneStoreData>;
using MiniGameStorePageElement = StorePageElement<TokenStoreData>;

using GoldBoneStorePage =
    StorePage<GoldenBoneStoreData, &GoldenBoneStoreData::goldBonesAmount, &StoreCurrencyImages::goldBones>;
using MiniGameStorePage = StorePage<TokenStoreData, &TokenStoreData::amount, &StoreCurrencyImages::tokens>;

// Its title changes for a player who was sent there because he lacks chips.
class ChipsStorePage : public StorePage<DominoChipsCurrency, &DominoChipsCurrency::dominoChipsAmount,
                                        &StoreCurrencyImages::dominoChips> {
public:
    void Prepare() override;

protected:
    // Withdrawn when the page is disabled, so that the upsell header does not carry over to a
    // later visit.
    void Disabled() override { needChipsUpsellCondition.SetNeedToFormatStoreHeader(false); }

private:
    NeedChipsUpsellCondition needChipsUpsellCondition;
};
