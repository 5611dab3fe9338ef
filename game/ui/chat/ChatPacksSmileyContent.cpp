/*
 * Finds the picture of a chat element: its id is split into pack and number, and the number is the
 * index among the pack's pictures. An unknown pack, a bad number or one past the end gives null.
 */
#include "game/ui/chat/ChatPacksSmileyContent.h"

#include "game/data/ChatPackNameParser.h"

#include <algorithm>
#include <charconv>

void ChatPackContent::Fields(FieldList& f) {
    f("id", id);
    f("chatElementsSprites", chatElementsSprites);
}

// The pointer leads into chatPacks and is good only until that vector changes.
const ChatPackContent* ChatPacksSmileyContent::Find(std::string_view id) const {
    const auto pack = std::ranges::find(chatPacks, id, &ChatPackContent::id);
    return pack != chatPacks.end() ? &*pack : nullptr;
}

Ref<Picture> ChatPacksSmileyContent::GetChatSpriteById(const std::string& elementId) const {
    const ChatPackNameParser::Phrase element = ChatPackNameParser::Parse(elementId);
    const ChatPackContent* const pack = Find(element.chatPackId);
    if (!pack) return nullptr;
    const std::string& number = element.elementId;
    std::size_t index = 0;
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), index);
    // The whole text has to be a number: "07" gives 7, but "7a" stops early and is refused.
    const bool isNumber = error == std::errc() && end == number.data() + number.size();
    return isNumber && index < pack->chatElementsSprites.size() ? pack->chatElementsSprites[index] : nullptr;
}
