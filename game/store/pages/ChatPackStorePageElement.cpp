/*
 * Fills the tile of a chat pack with its title, price and a preview of its messages. Init splits
 * the messages into phrases and smileys, makes a cloud for each, and hides the holder of a kind
 * that the pack lacks.
 */
#include "game/store/pages/ChatPackStorePageElement.h"

#include "engine/ui/Rows.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/ui/chat/MessageCloudButton.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

namespace {

void ShowCloud(SceneObject& cloud, const ChatMessage& message) {
    cloud.Get<MessageCloudButton>()->Initialize(message);
}

}

void ChatPackStorePageElement::Fields(FieldList& f) {
    GoodsElementOf::Fields(f);
    f("title", title);
    f("bestBuy", bestBuy);
    f("scroll", scroll);
    f("chatHolder", chatHolder);
    f("smilesHolder", smilesHolder);
    f("phraseCloud", phraseCloud);
    f("smileyCloud", smileyCloud);
}

void ChatPackStorePageElement::Init(const ChatPackStoreData& pack, const std::vector<ChatMessage>& messages) {
    data = pack;
    title->text = LocalizationService::I->GetLocalizedChatPackTitle(&pack);
    SetBuyable(pack.priceGoldBones, pack.priceDominoChips);
    // Despite its name, this badge shows that the pack is new.
    bestBuy->SetActive(pack.isNew);

    std::vector<ChatMessage> phrases = messages;
    // Phrases move to the front and smileys to the back, each kept in order; the range returned is
    // the back part.
    const auto smileys = std::ranges::stable_partition(
        phrases, [](const ChatMessage& message) { return !message.chatSmiley; });
    ShowRows(smileys, *smileyCloud, &ShowCloud);
    smilesHolder->SetActive(!smileys.empty());
    // Smileys is a view into this vector, so its clouds and the test for emptiness must come
    // before the erasure.
    phrases.erase(smileys.begin(), phrases.end());
    ShowRows(phrases, *phraseCloud, &ShowCloud);
    chatHolder->SetActive(!phrases.empty());
    // A pack with both kinds scrolls its smileys.
    scroll->content = smilesHolder->IsActive() ? smilesHolder : chatHolder;
}
