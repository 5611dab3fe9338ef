#pragma once
#include "engine/scene/Component.h"

#include <string>

class ChatPacksSmileyContent;
class ChatUI;
class IDataService;
class NetworkService;
struct ChatMessage;

// What is said at the table. The player's words go to the others, and theirs come here; a bot has an answer
// to everything.
class ChatManager : public Component {
public:
    // The player says it.
    void SendNewMessage(const std::string& elementId);
    // Somebody at the table has said it.
    void GetMessage(const std::string& userId, const std::string& elementId);
    ChatMessage FormChatMessage(const std::string& userId, const std::string& elementId) const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    Routine AIAnswerBack();
    void CountMessage(const ChatMessage& message) const;

    Ref<ChatUI> chatUImanager;
    Ref<ChatPacksSmileyContent> chatPacks;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    bool isGameLineLost = false; // one that was there
};
