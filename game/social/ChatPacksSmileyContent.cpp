/*
 * Finds the picture of a chat element by an id that the parser splits into a pack and a number
 * within that pack.
 */
#include "game/social/ChatPacksSmileyContent.h"

#include "game/data/ChatPackNameParser.h"

#include <algorithm>
#include <cstdlib>

void ChatPackContent::Fields(FieldList& f) {
    f("id", id);
    f("chatElementsSprites", chatElementsSprites);
}

Ref<Picture> ChatPacksSmileyContent::GetChatSpriteById(const std::string& elementId) const {
    const ChatPackNameParser::Phrase element = ChatPackNameParser::Parse(elementId);
    const auto pack = std::ranges::find(chatPacks, element.chatPackId, &ChatPackContent::id);
    if (pack == chatPacks.end()) return nullptr;
    // The number counts from 0: in a pack of 8 pictures 7 is the last, and 8 gives null, as an
    // unknown pack does.
    const std::size_t index = std::strtoul(element.elementId.c_str(), nullptr, 10);
    return index < pack->chatElementsSprites.size() ? pack->chatElementsSprites[index] : nullptr;
}
