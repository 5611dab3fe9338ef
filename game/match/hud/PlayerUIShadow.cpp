// What a player's panel does over the dark shadow: it says something that halts the game, or tells who he is.
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/text/Letters.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/PlayerInfoGame.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tutorial/TutorialGame.h"
#include "game/table/MatchData.h"
#include "game/ui/chat/ChatMessage.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float messageSeconds = 3, secondsACharacter = 0.05f;
constexpr float secondsUntilHalt = 0.5f;
constexpr float bubbleSeconds = 0.2f, smallAtFirst = 0.6f;
constexpr float infoSeconds = 0.3f;

}

// The parent itself is the state, so no flag has to be kept in step with it.
bool PlayerUI::IsUncovered() const {
    return Object().Parent() == UncoveredContainer.Get();
}

// The panel keeps its place on the screen.
void PlayerUI::SetUncovered(bool isNow) {
    Object().SetParent(isNow ? UncoveredContainer : OriginalContainer, false);
    Level::I->DynamicElementScript->SetShadow(isNow);
}

// --- What he says

void PlayerUI::ShowTheMessage(const ChatMessage& newMessage, bool block, bool forever) {
    SoundManager::PlayOneShot(SoundEffectType::GameSendMessage);
    HideBubbles();
    if (newMessage.chatSmiley) {
        MessageSmiley->picture = newMessage.chatSmiley;
        message = Start(ShowBubble(MessageSmileCloud, messageSeconds, block, forever));
    } else {
        messageTextA->text = newMessage.messageContent;
        const auto length = static_cast<float>(Letters::Count(newMessage.messageContent));
        // A text of 40 characters stays for 3 + 40 * 0.05 = 5 seconds; a smiley gets the plain 3.
        const float seconds = messageSeconds + secondsACharacter * length;
        message = Start(ShowBubble(messageTextCloudA, seconds, block, forever));
    }
}

Routine PlayerUI::ShowBubble(Ref<SceneObject> bubble, float seconds, bool block, bool forever) {
    if (block) SetUncovered(true);
    bubble->SetActive(true);
    bubble->SetScale(smallAtFirst);
    Tween::Scale(*bubble, 1, bubbleSeconds).With(Ease::OutBack);
    if (block) {
        // The bubble needs 0.2 seconds to grow, so it has its full size before the clock stops.
        // After that this routine no longer hides it, whatever seconds and forever say; HideShadow
        // does.
        co_await Seconds(secondsUntilHalt);
        Clock::SetScale(0);
        // HideShadow turns back while this flag is set, so it must be clear for the halt to be
        // ended there.
        TutorialGame::hasHaltedGame = false;
        co_return;
    }
    if (forever) co_return;
    co_await Seconds(seconds);
    bubble->SetActive(false);
}

void PlayerUI::HideBubbles() {
    // A routine left running would later hide a newer bubble, or halt the game for a message that
    // is gone.
    Stop(message);
    MessageSmileCloud->SetActive(false);
    messageTextCloudA->SetActive(false);
}

void PlayerUI::HideShadow() {
    if (TutorialGame::hasHaltedGame) return;
    HideBubbles();
    // An open info block still has to fade; FadeInfoOut then ends in CloseInfo, which puts the
    // panel back.
    if (IsUncovered() && !infoBlock->Object().IsActive()) SetUncovered(false);
    for (const Ref<PlayerBehavior>& player : Level::I->Players) player->UIData->HidePlayerInfo(false);
    Clock::SetScale(1);
}

// --- Who he is

void PlayerUI::RevealInfoBlock() {
    if (dataService->Match().isTutorial) {
        if (IsUncovered()) Level::I->DynamicElementScript->ClosePanels(); // a tap anywhere goes on, here too
        return;
    }
    if (isInfoBlocked || !IsInitFullInfo || dataService->OfflineRoom().IsRobot) return;
    if (isInfoBlockShown) return HidePlayerInfo(false);
    isInfoBlockShown = true;
    // A fade-out still running would end in CloseInfo and shut the block just opened.
    Stop(infoFade);
    SetUncovered(true);
    infoBlock->Object().SetActive(true);
    GroupOpacity& group = GroupOpacity::Of(infoBlock->Object());
    group.opacity = 0;
    Tween::Field(group, &GroupOpacity::opacity, 1, infoSeconds);
}

void PlayerUI::HidePlayerInfo(bool force) {
    // HideShadow calls this for all players, open or not, so a closed block must be left alone;
    // CloseInfo would otherwise take the shadow away.
    if (!infoBlock->Object().IsActive()) return;
    // Cleared as the fade starts, so a tap during it opens the block again.
    isInfoBlockShown = false;
    Stop(infoFade);
    if (force) return CloseInfo();
    infoFade = Start(FadeInfoOut());
}

Routine PlayerUI::FadeInfoOut() {
    GroupOpacity& group = GroupOpacity::Of(infoBlock->Object());
    // A fade-in still running would pull the opacity the other way.
    Tween::StopAll(group);
    co_await Tween::Field(group, &GroupOpacity::opacity, 0, infoSeconds);
    CloseInfo();
}

void PlayerUI::CloseInfo() {
    infoBlock->Object().SetActive(false);
    SetUncovered(false);
}

void PlayerUI::BlockInfoButton() {
    // Lasts until the next InitData.
    isInfoBlocked = true;
}
