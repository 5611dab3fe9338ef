#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>

class Image;
class Text;
struct ChatMessage;

// A phrase or a smiley to say at the table. In the store, which only shows it, nobody listens.
class MessageCloudButton : public Component {
public:
    Event<const std::string&> OnSendMessage; // with its id

    void Initialize(const ChatMessage& newMessage);
    void SetContent(const ChatMessage& content);
    void Click() { OnSendMessage.Raise(message); }

    void Fields(FieldList& f) override;

private:
    std::string message;
    Ref<Text> ButtonText;
    Ref<Image> ButtonSprite;
};
