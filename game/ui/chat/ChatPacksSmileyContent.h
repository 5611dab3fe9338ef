#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

struct ChatPackContent {
    std::string id;                                // the pack's
    std::vector<Ref<Picture>> chatElementsSprites; // in its order

    void Fields(FieldList& f);
};

// The packs that have smileys in place of phrases.
class ChatPacksSmileyContent : public Component {
public:
    std::vector<ChatPackContent> chatPacks;

    bool HasPack(std::string_view id) const { return Find(id) != nullptr; }
    // Of one element of a pack, as in "pack.07". None if it is a phrase.
    Ref<Picture> GetChatSpriteById(const std::string& elementId) const;

    void Fields(FieldList& f) override { f("chatPacks", chatPacks); }

private:
    const ChatPackContent* Find(std::string_view id) const;
};
