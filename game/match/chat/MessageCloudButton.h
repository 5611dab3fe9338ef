#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>

class ChatManager;
class Image;
class Text;
struct ChatMessage;

// A phrase or a smiley to say at the table. The store, which only shows it, gives it no ChatManager.
class MessageCloudButton : public Component {
public:
    Event<const std::string&> OnSendMessage; // with its id

    void Initialize(const ChatMessage& newMessage);
    void Initialize(const ChatMessage& newMessage, ChatManager& manager);
    void SetContent(const ChatMessage& content);
    void Click() { OnSendMessage.Raise(message); }

    void Fields(FieldList& f) override;

private:
    std::string message;
    Ref<Text> ButtonText;
    Ref<Image> ButtonSprite;
};
