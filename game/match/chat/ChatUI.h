#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/SceneObject.h"

#include <string>
#include <vector>

class ChatManager;
class ChatPacksSmileyContent;
class ChatUIBehaviour;
class IDataService;
class NetworkService;
class OpponentUIContainer;
class ScrollArea;
class Template;
class Text;
struct ChatMessage;
struct ChatPackStoreData;

// What the player can say: a page for each pack that he owns, and a dot for each page. It is made once at a
// table, as soon as the server has told what the packs hold.
class ChatUI : public Component {
public:
    // The page that is seen. One that there is none of gives the nearest.
    int CurrentDotId() const { return currentDotId; }
    void SetCurrentDotId(int page);
    void OnDotClick(int page);

    // Over the seat of whoever says it.
    void PushNextMessage(const ChatMessage& message) const;

    Ref<SceneObject> ChatPackTextContentHolder() const { return chatPackTextContentHolderA; }
    Ref<SceneObject> ChatPackSmilesContentHolder() const { return chatPackSmilesContentHolderA; }
    Ref<Text> ChatTitle() const { return chatTitleA; }
    Ref<ChatUIBehaviour> ChatAnimation() const { return chatAnimationA; }
    Ref<ScrollArea> MessageScrollHolder() const { return messageScrollHolderA; }
    Ref<SceneObject> DotButton() const { return dotButtonA; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;

private:
    void OnRoomLoadedHandler();
    void OnChatPacksLoadedHandler(const std::vector<ChatPackStoreData>& store);
    void SetupChatPack(const std::vector<ChatPackStoreData>& packs);
    SceneObject& MakePage(const ChatPackStoreData& pack) const;
    void ShowDots(int page) const;
    Routine SlidePages(int from, int to);

    Ref<ChatManager> chatManager;
    Ref<ChatPacksSmileyContent> chatPacks;
    Ref<ChatUIBehaviour> chatAnimationA;
    Ref<OpponentUIContainer> PlayersUIContainer;
    Ref<Text> chatTitleA;
    Ref<ScrollArea> messageScrollHolderA;
    Ref<SceneObject> chatPackTextContentHolderA;   // an example page of phrases
    Ref<SceneObject> chatPackSmilesContentHolderA; // and one of smileys
    Ref<Template> TextCloudTemplate;
    Ref<Template> SmileCloudTemplate;
    Ref<SceneObject> dotButtonA; // an example
    Color activeDot{0, 1, 0};
    Color inactiveDot{0.8f, 0.8f, 0.8f};
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;

    std::vector<std::string> packIds; // of the pages
    std::vector<std::string> titles;
    std::vector<Ref<SceneObject>> dotButtons;
    std::vector<Ref<SceneObject>> chatPackContentHolders;
    bool chatPacksIsLoaded = false;
    int currentDotId = 0;
    Handle sliding;
};
