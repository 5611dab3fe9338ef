/*
 * Builds the chat panel's pages and moves between them. Once the room is there, it asks the server
 * for the packs; the answer leads to SetupChatPack, which makes a page, a dot, an id and a title
 * for each pack the player owns. These four lists share one index, which is also the page number
 * in currentDotId. A dot's click slides the old page out and the new one in, and a click on a
 * phrase or smiley goes to ChatManager, which hands the message back to PushNextMessage to be
 * shown.
 */
#include "game/match/chat/ChatUI.h"

#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/player/PlayerData.h"
#include "game/match/chat/ChatManager.h"
#include "game/match/chat/ChatUIBehaviour.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/net/NetworkService.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/Services.h"
#include "game/ui/chat/ChatMessage.h"
#include "game/ui/chat/ChatPacksSmileyContent.h"
#include "game/ui/chat/MessageCloudButton.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float slideSeconds = 0.2f;
constexpr float activeDotSize = 1.4f;

// A room that was chosen in the menu is there before the table.
bool IsRoomLoading() {
    const Ref<RoomLoader> loader = RoomLoader::I;
    // With no loader, or none of its rooms named, there is nothing to wait for.
    return loader && !loader->CurrentName().empty() && !loader->IsLoaded();
}

// Those of the store's packs that the player owns, in the order in which he got them.
std::vector<ChatPackStoreData> PacksOf(const PlayerData& player,
                                       const std::vector<ChatPackStoreData>& store) {
    std::vector<ChatPackStoreData> packs;
    for (const std::string& id : player.chatpacks) {
        const auto pack = std::ranges::find(store, id, &ChatPackStoreData::_id);
        // An owned pack that the store does not list is left out. If the player owns c, a and x,
        // and the store has a, b and c, the pages are c and a.
        if (pack != store.end()) packs.push_back(*pack);
    }
    return packs;
}

}

void ChatUI::Fields(FieldList& f) {
    f("chatManager", chatManager);
    f("chatPacks", chatPacks);
    f("chatAnimation", chatAnimationA);
    f("PlayersUIContainer", PlayersUIContainer);
    f("chatTitle", chatTitleA);
    f("messageScrollHolder", messageScrollHolderA);
    f("chatPackTextContentHolder", chatPackTextContentHolderA);
    f("chatPackSmilesContentHolder", chatPackSmilesContentHolderA);
    f("TextCloudTemplate", TextCloudTemplate);
    f("SmileCloudTemplate", SmileCloudTemplate);
    f("dotButton", dotButtonA);
    f("activeDot", activeDot);
    f("inactiveDot", inactiveDot);
    f.Action("OnDotClick", &ChatUI::OnDotClick);
}

void ChatUI::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
}

void ChatUI::Started() {
    networkService->OnStoreChatpackLoaded.Add(this, &ChatUI::OnChatPacksLoadedHandler);
    if (RoomLoader::I) RoomLoader::I->OnRoomLoaded.Add(this, &ChatUI::OnRoomLoadedHandler);
    Situation::OnRecoverConnection.Add(this, &ChatUI::OnRoomLoadedHandler);
    // If the room is already there, its event may have passed before the subscription above, so
    // the handler is called directly.
    if (!IsRoomLoading()) OnRoomLoadedHandler();
}

// Also when the server is back, which may not have heard the question.
void ChatUI::OnRoomLoadedHandler() {
    if (chatPacksIsLoaded) return;
    if (!chatAnimationA->IsAvailable()) return chatAnimationA->DisableChatConstantly();
    chatAnimationA->EnableChatConstantly();
    networkService->GetChatPacks();
}

void ChatUI::OnChatPacksLoadedHandler(const std::vector<ChatPackStoreData>&) {
    // The packs may be announced more than once, and a second run would append every page again.
    if (chatPacksIsLoaded || !chatAnimationA->IsAvailable()) return;
    SetupChatPack(PacksOf(dataService->Player(), dataService->Settings().ChatPack.ChatPackList));
}

// --- The pages

void ChatUI::SetupChatPack(const std::vector<ChatPackStoreData>& packs) {
    Log::Info("Content length: {}", packs.size());
    // Set even when the player has no pack to show, so the server is not asked again.
    chatPacksIsLoaded = true;
    dotButtons = MakeRows(*dotButtonA, packs.size());
    for (const ChatPackStoreData& pack : packs) {
        chatPackContentHolders.push_back(&MakePage(pack));
        packIds.push_back(pack._id);
        titles.push_back(LocalizationService::I->GetLocalizedChatPackTitle(&pack));
    }
    // Without pages, the calls to front below would be undefined.
    if (packs.empty()) return;
    chatPackContentHolders.front()->SetActive(true);
    messageScrollHolderA->content = chatPackContentHolders.front();
    chatTitleA->text = titles.front();
    // Called directly because currentDotId is already 0, and OnDotClick would return without doing
    // anything.
    ShowDots(0);
}

SceneObject& ChatUI::MakePage(const ChatPackStoreData& pack) const {
    const bool hasSmileys = chatPacks->HasPack(pack._id);
    const SceneObject& example = hasSmileys ? *chatPackSmilesContentHolderA : *chatPackTextContentHolderA;
    const Ref<Template> cloud = hasSmileys ? SmileCloudTemplate : TextCloudTemplate;
    // The copy is placed beside its example, under the same parent.
    SceneObject& page = example.Copy(example.Parent());
    for (const ChatMessage& message : ChatMessage::AllOf(pack, *chatPacks)) {
        MessageCloudButton& button = *cloud->Create(&page).Get<MessageCloudButton>();
        button.Initialize(message);
        button.OnSendMessage.Add(&*chatManager, &ChatManager::SendNewMessage);
    }
    return page;
}

// A new pack has its ring until its page has been seen.
void ChatUI::ShowDots(int page) const {
    std::vector<ChatPackStoreData>& store = dataService->Settings().ChatPack.ChatPackList;
    for (std::size_t i = 0; i < dotButtons.size(); ++i) {
        const bool isActive = std::cmp_equal(i, page);
        const auto pack = std::ranges::find(store, packIds[i], &ChatPackStoreData::_id);
        // Changes the store's own entry, not a copy, so the pack stays seen. It has to come before
        // the halo is set below, or the ring would remain on the page just opened.
        if (isActive && pack != store.end()) pack->isNew = false;
        SceneObject& dot = *dotButtons[i]->Find("dot");
        dot.Get<Image>()->color = isActive ? activeDot : inactiveDot;
        dot.SetScale(isActive ? activeDotSize : 1);
        if (isActive) dotButtons[i]->Get<Toggle>()->SetValue(true);
        dotButtons[i]->Find("halo")->SetActive(pack != store.end() && pack->isNew);
    }
}

void ChatUI::SetCurrentDotId(int page) {
    // With 3 dots, page 7 becomes 2 and -1 becomes 0. The inner max keeps the upper limit from
    // being -1 when there are no dots, which clamp does not allow; the result is then 0, and
    // OnDotClick returns at once.
    OnDotClick(std::clamp(page, 0, std::max(static_cast<int>(dotButtons.size()) - 1, 0)));
}

void ChatUI::OnDotClick(int page) {
    if (page == currentDotId) return;
    Stop(sliding);
    Tween::StopAll(*this);
    // The exchange gives the page being left and stores the new one before ShowDots runs. If
    // setting the toggle there raises another click for this page, it ends at the first line.
    sliding = Start(SlidePages(std::exchange(currentDotId, page), page));
    ShowDots(page);
    chatTitleA->text = titles.at(static_cast<std::size_t>(page));
}

// Both move as one, by the width of a page.
Routine ChatUI::SlidePages(int from, int to) {
    const Ref<SceneObject> oldPage = chatPackContentHolders.at(static_cast<std::size_t>(from));
    const Ref<SceneObject> newPage = chatPackContentHolders.at(static_cast<std::size_t>(to));
    // Also hides a page left over from a slide that was stopped before its last line.
    for (const Ref<SceneObject>& page : chatPackContentHolders)
        page->SetActive(page == oldPage || page == newPage);
    messageScrollHolderA->content = newPage;
    // Going from page 0 to 1 with a width of 700, this is -700: the old page moves from 0 to -700
    // and the new one from 700 to 0. Going back, the sign turns and both move right. Only x
    // changes, so each page keeps its height offset.
    const float way = std::copysign(oldPage->Size().x, static_cast<float>(from - to));
    const auto move = [=](float part) {
        oldPage->SetOffset({way * part, oldPage->Offset().y});
        newPage->SetOffset({way * (part - 1), newPage->Offset().y});
    };
    co_await Tween::Number(*this, move, 0, 1, slideSeconds).With(Ease::Linear);
    // The two pages must differ, or the visible one would be hidden here. OnDotClick sees to that.
    oldPage->SetActive(false);
}

void ChatUI::PushNextMessage(const ChatMessage& message) const {
    PlayersUIContainer->ProcessMessage(message);
}
