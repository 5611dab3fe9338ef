/*
 * Registers the components of the chat, each under a text name by which a template can ask for it.
 * The name is a string of its own: renaming a class in the code does not change it, and templates
 * that use it still match.
 */
#include "game/social/chat/ChatClasses.h"

#include "engine/scene/Classes.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/ChatPacksSmileyContent.h"
#include "game/social/chat/ChatUI.h"
#include "game/social/chat/ChatUIBehaviour.h"
#include "game/social/chat/ColorUIChatButton.h"
#include "game/social/chat/MessageCloudButton.h"
#include "game/social/chat/ScrollChat.h"
#include "game/social/chat/SingleChatMessageUI.h"

void AddChatClasses() {
    Classes::Add<ChatManager>("ChatManager");
    Classes::Add<ChatPacksSmileyContent>("ChatPacksSmileyContent");
    Classes::Add<ChatUI>("ChatUI");
    Classes::Add<ChatUIBehaviour>("ChatUIBehaviour");
    Classes::Add<ColorUIChatButton>("ColorUIChatButton");
    Classes::Add<MessageCloudButton>("MessageCloudButton");
    Classes::Add<ScrollChat>("ScrollChat");
    Classes::Add<SingleChatMessageUI>("SingleChatMessageUI");
}
