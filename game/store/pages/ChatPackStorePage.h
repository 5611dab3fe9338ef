#pragma once
#include "game/data/goods/StoreData.h"
#include "game/store/pages/CataloguePage.h"

#include <vector>

class ChatPacksSmileyContent;
class Row;

// The packs of phrases and smileys that the store sells. They come one after the other, as each has much to
// show.
class ChatPackStorePage : public CataloguePage {
public:
    ChatPackStorePage();

    void Prepare() override;

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void RequestCatalogue() override;
    bool IsOwned(std::string_view id) const override;
    void TakeBought(const std::string& id) override;

private:
    void ShowCatalogue(const std::vector<ChatPackStoreData>&);
    Routine ShowPacks();
    void BuyPack(const ChatPackStoreData& pack);

    Ref<Row> horizontalLayoutGroup;
    Ref<ChatPacksSmileyContent> chatPacks;
    Handle showing;
};
