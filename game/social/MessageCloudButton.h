#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/social/ChatMessage.h"

// A cloud with a phrase or a smiley that can be said at the table.
class MessageCloudButton : public Component {
public:
    void Initialize(const ChatMessage& message) {
        if (message.chatSmiley) {
            if (ButtonSprite) ButtonSprite->picture = message.chatSmiley;
        } else if (ButtonText) {
            ButtonText->text = message.messageContent;
        }
    }

    void Fields(FieldList& f) override {
        f("ButtonText", ButtonText);
        f("ButtonSprite", ButtonSprite);
    }

private:
    Ref<Text> ButtonText;
    Ref<Image> ButtonSprite;
};
