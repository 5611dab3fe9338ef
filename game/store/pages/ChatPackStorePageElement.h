#pragma once
#include "game/data/goods/StoreData.h"
#include "game/store/pages/GoodsElement.h"
#include "game/ui/chat/ChatMessage.h"

#include <vector>

class ScrollArea;

// A pack of phrases or smileys that the store sells, with a look at what it holds.
class ChatPackStorePageElement : public GoodsElementOf<ChatPackStoreData> {
public:
    void Init(const ChatPackStoreData& pack, const std::vector<ChatMessage>& messages);
    // Its owner has not seen it at the table yet.
    void MarkNew() { bestBuy->SetActive(true); }

    void Fields(FieldList& f) override;

private:
    Ref<Text> title;
    Ref<SceneObject> bestBuy;
    Ref<ScrollArea> scroll;
    Ref<SceneObject> chatHolder;
    Ref<SceneObject> smilesHolder;
    Ref<SceneObject> phraseCloud; // examples, each the last one in its holder
    Ref<SceneObject> smileyCloud;
};
