/*
 * Fills a chat button with a phrase or a smiley and keeps the message's id, which a click passes
 * to the listeners.
 */
#include "game/match/chat/MessageCloudButton.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/match/chat/ChatManager.h"
#include "game/match/chat/ChatMessage.h"

void MessageCloudButton::Fields(FieldList& f) {
    f("ButtonText", ButtonText);
    f("ButtonSprite", ButtonSprite);
    f.Action("Click", &MessageCloudButton::Click);
}

void MessageCloudButton::Initialize(const ChatMessage& newMessage) {
    message = newMessage.id;
    SetContent(newMessage);
}

void MessageCloudButton::Initialize(const ChatMessage& newMessage, ChatManager& manager) {
    // Removed first, so a button initialized twice with the same manager does not send its message
    // twice.
    OnSendMessage.Remove(&manager, &ChatManager::SendNewMessage);
    OnSendMessage.Add(&manager, &ChatManager::SendNewMessage);
    Initialize(newMessage);
}

void MessageCloudButton::SetContent(const ChatMessage& content) {
    // A smiley goes before text: without a ButtonSprite, nothing is changed.
    if (content.chatSmiley) {
        if (ButtonSprite) ButtonSprite->picture = content.chatSmiley;
    } else if (ButtonText) {
        ButtonText->text = content.messageContent;
    }
}
