#pragma once
#include "engine/draw/Picture.h"

#include <string>

// What somebody says at the table: a phrase, or a smiley in its place.
struct ChatMessage {
    std::string UserId;
    std::string messageContent;
    Ref<Picture> chatSmiley;
    bool isMine = false;
};
