/*
 * Turns the id of a chat element into something to show. Make fetches both the smiley and the
 * localized text for the id, and leaves the choice between them to the view. AllOf walks through a
 * pack, encodes an id for each index and has Make build it as said by this player.
 */
#include "game/ui/chat/ChatMessage.h"

#include "game/data/ChatPackNameParser.h"
#include "game/data/goods/StoreData.h"
#include "game/data/player/StoredAccount.h"
#include "game/ui/chat/ChatPacksSmileyContent.h"
#include "game/ui/texts/LocalizationService.h"

ChatMessage ChatMessage::Make(const std::string& userId, const std::string& elementId,
                              const ChatPacksSmileyContent& smileys) {
    return {.id = elementId,
            .UserId = userId,
            .chatSmiley = smileys.GetChatSpriteById(elementId),
            .messageContent = LocalizationService::I->GetLocalizedChatPackElement(elementId),
            .isMine = userId == StoredAccount::GetUserId()};
}

std::vector<ChatMessage> ChatMessage::AllOf(const ChatPackStoreData& pack,
                                            const ChatPacksSmileyContent& smileys) {
    std::vector<ChatMessage> messages;
    for (int i = 0; i < static_cast<int>(pack.data.size()); ++i) {
        // The index counts from 0 and is the element's place in the pack's data, so a new order
        // there changes what an id means.
        const std::string id = ChatPackNameParser::Encode(pack._id, i);
        messages.push_back(Make(StoredAccount::GetUserId(), id, smileys));
    }
    return messages;
}
