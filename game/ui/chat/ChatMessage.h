#pragma once
#include "engine/draw/Picture.h"

#include <string>
#include <vector>

class ChatPacksSmileyContent;
struct ChatPackStoreData;

// What somebody says at the table: a phrase, or a smiley in its place.
struct ChatMessage {
    std::string id; // its pack and its place there, as in "pack.07"; all that travels to the others
    std::string UserId;
    Ref<Picture> chatSmiley;
    std::string messageContent; // in this player's language
    bool isMine = false;

    static ChatMessage Make(const std::string& userId, const std::string& elementId,
                            const ChatPacksSmileyContent& smileys);
    // All that this player could say with a pack.
    static std::vector<ChatMessage> AllOf(const ChatPackStoreData& pack,
                                          const ChatPacksSmileyContent& smileys);
};
