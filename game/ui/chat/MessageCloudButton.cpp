/*
 * Shows a chat message as a picture or a text, and sends its id when clicked.
 */
#include "game/ui/chat/MessageCloudButton.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/chat/ChatMessage.h"

void MessageCloudButton::Fields(FieldList& f) {
    f("ButtonText", ButtonText);
    f("ButtonSprite", ButtonSprite);
    f.Action("Click", &MessageCloudButton::Click);
}

// The id is kept for Click. SetContent alone changes only what is seen, not what is sent.
void MessageCloudButton::Initialize(const ChatMessage& newMessage) {
    message = newMessage.id;
    SetContent(newMessage);
}

void MessageCloudButton::SetContent(const ChatMessage& content) {
    // A smiley goes before the text, which is then left as it is.
    if (content.chatSmiley) {
        if (ButtonSprite) ButtonSprite->picture = content.chatSmiley;
    } else if (ButtonText) {
        ButtonText->text = content.messageContent;
    }
}
