#pragma once
#include "engine/draw/Color.h"
#include "game/data/goods/StoreData.h"
#include "game/store/pages/CataloguePage.h"

#include <vector>

// The looks for tiles that the store sells.
class BoneSkinsStorePage : public CataloguePage {
public:
    BoneSkinsStorePage();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void RequestCatalogue() override;
    bool IsOwned(std::string_view id) const override;

private:
    void ShowCatalogue(const std::vector<BoneSkinServerData>& skins);
    void BuySkin(const BoneSkinServerData& skin);

    std::vector<Color> fields; // on which the skins lie, in turn
};
