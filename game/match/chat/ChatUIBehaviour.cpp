#include "game/match/chat/ChatUIBehaviour.h"

#include "engine/scene/Animator.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/chat/ColorUIChatButton.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::string_view showChatTrigger = "ShowWindow", hideChatTrigger = "HideWindow";
constexpr std::string_view showBackgroundTrigger = "Show", hideBackgroundTrigger = "Hide";

// The panel's room, from the upper edge and from the lower one.
constexpr float belowSeats = 168, belowBubbles = 344, aboveHand = 272;
constexpr float tallest = 640, tallestWide = 464; // with four rows, and with two
constexpr float narrow = 744, wide = 1136;

}

void ChatUIBehaviour::Fields(FieldList& f) {
    f("blackCover", blackCover);
    f("chatButton", chatButton);
    f("place", place);
    f.Action("ButtonPressed", &ChatUIBehaviour::ButtonPressed);
    f.Action("HideChat", &ChatUIBehaviour::HideChat);
}

void ChatUIBehaviour::Created() {
    dataService = Services::Get<IDataService>();
    animator = Object().Get<Animator>();
}

// Who has to draw needs the whole table.
void ChatUIBehaviour::Frame() {
    const bool isNow = Level::I && Level::I->BoneyardScript->IsOnTable();
    if (isNow == std::exchange(isBoneyardOnTable, isNow)) return;
    if (isNow) HideChat();
    if (IsAvailable()) isNow ? DisableChatConstantly() : EnableChatConstantly();
}

// With the match's interface. The next match begins with a closed panel.
void ChatUIBehaviour::Disabled() {
    IsShown = false;
    if (chatButton) chatButton->MarkOpen(false);
}

bool ChatUIBehaviour::IsAvailable() const {
    return !dataService->Player().chatpacks.empty() && !dataService->Match().isTutorial;
}

void ChatUIBehaviour::ButtonPressed() {
    if (!IsAvailable()) return;
    SoundManager::PlayOneShot(SoundEffectType::GameChatOpenClose);
    AnimateChat();
}

void ChatUIBehaviour::Show(bool isNow) {
    if (isNow == std::exchange(IsShown, isNow)) return;
    if (isNow) MakeRoom();
    chatButton->MarkOpen(isNow);
    if (animator) animator->Set(isNow ? showChatTrigger : hideChatTrigger, true);
    if (blackCover) blackCover->Set(isNow ? showBackgroundTrigger : hideBackgroundTrigger, true);
    if (Level::I) Level::I->CameraMovement().ZoomOutAndCenter(*Level::I->TableScript);
}

// Several opponents sit above the panel, and what they say hangs there too. What it lacks in height then, it
// has in width.
void ChatUIBehaviour::MakeRoom() const {
    const bool isLow = dataService->Match().players.size() > 2;
    const float top = isLow ? belowBubbles : belowSeats;
    const float height = std::min(isLow ? tallestWide : tallest, Object().Size().y - top - aboveHand);
    place->SetOffset({place->Offset().x, -top});
    place->SetSize({isLow ? wide : narrow, height});
}

void ChatUIBehaviour::EnableChatConstantly() {
    chatButton->EnableConstantly();
}

void ChatUIBehaviour::DisableChatConstantly() {
    chatButton->DisableConstantly();
}
