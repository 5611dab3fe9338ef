/*
 * Runs a scripted match: it deals fixed hands, plays the opponent's tiles from the front of his
 * hand, steers what the boneyard gives and lets him comment on the moves. Two counters carry the
 * state: turnNumber, raised by NextMove, decides what ExplainMove says, and phraseNumber picks the
 * next text. What he says goes through Say, which also sets hasHaltedGame; GoOn clears it when a
 * dialog is shown.
 */
#include "game/match/tutorial/TutorialGame.h"

#include "engine/scene/SceneObject.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/match/bots/AILogic.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/scenery/UVModifier.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/chat/ChatMessage.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/texts/StringIdList.h"

#include <algorithm>

namespace {

constexpr std::size_t opponent = 1; // his seat

// The player's tiles, and the opponent's.
const std::vector<Bone> initialBones[] = {
    {{6, 6}, {3, 4}, {1, 1}, {0, 5}, {5, 5}, {2, 5}, {0, 0}},
    {{4, 6}, {1, 6}, {1, 3}, {1, 4}, {5, 6}, {0, 6}, {3, 5}},
};
const Bone firstDrawn{3, 3}, laterDrawn{2, 6};
const Bone wrongBone{0, 5}; // the last move, 5-5, brings twice as much

constexpr int lastTurn = 5;

// What the team counts, beside the phrases.
constexpr int wrongMoveStep = 10, goodMoveStep = 11, endStep = 12;

constexpr float secondsAfterHalt = 1; // of the game, half of them after the tap
constexpr float secondsBeforeEnd = 1;

}

void TutorialGame::Created() {
    dataService = Services::Get<IDataService>();
    DialogManager::OnShown.Add(this, &TutorialGame::GoOn);
}

// However it ends.
void TutorialGame::Destroyed() {
    // The flag is static and outlives this component, so a halt left over here would still be set
    // in the next match.
    hasHaltedGame = false;
}

void TutorialGame::Deal(MatchData& match) const {
    for (std::size_t seat = 0; seat < std::size(initialBones); ++seat) {
        match.players.at(seat).SetBones(initialBones[seat]);
    }
    match.boneyard.clear();
    for (int bottom = 0; bottom <= Bone::highestHalf; ++bottom) {
        // The top half never exceeds the bottom one, so each tile is tried once: 2-6 comes up at
        // bottom 6, and 6-2 never does. The hands above are written smaller half first as well,
        // which lets the comparison find them.
        for (int top = 0; top <= bottom; ++top) {
            const auto holds = [=](const SimplePlayerInfo& player) {
                return std::ranges::find(player.bones, Bone(top, bottom)) != player.bones.end();
            };
            if (std::ranges::none_of(match.players, holds)) match.boneyard.push_back({top, bottom});
        }
    }
}

// --- What happens at the table

Routine TutorialGame::Welcome() {
    Level& level = *Level::I;
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    co_await While([=] { return dialogs->DialogOfTypeExist(UniversalDialogType::StartTutorialGame); });
    // True only before the first phrase, since NextPhrase raises the number. A later Welcome thus
    // neither subscribes to the timer again nor raises the event twice.
    if (phraseNumber == 0) {
        level.MyPlayer().UIData->AiOpponentIsSlow.Add(this, &TutorialGame::TimerOutPhrase);
        level.OnPhraseOne.Raise();
    }
    NextPhrase(true);
    co_await Seconds(secondsAfterHalt);
    dataService->Match().isNew = true; // the highest double begins
}

void TutorialGame::NextMove() {
    // Counted before the move starts, so that ExplainMove sees 1 for his first turn.
    ++turnNumber;
    const std::vector<Bone>& hand = dataService->Match().CurrentPlayerInfo().bones;
    // With the dealt hand that is 4-6, then 1-6 once 4-6 has left the hand. The hand must not be
    // empty, or at(0) throws.
    Level::I->CurrentPlayer().Object().Get<AILogic>()->StartMove(hand.at(0), 0);
}

// After the opponent's moves only turns 1 and 5 bring a phrase, the first of them without a halt.
// After the player's moves, turns 1 to 4 bring a halting phrase each, and turn 5 the praise. At
// turnNumber 0 nothing is said.
Routine TutorialGame::ExplainMove(int mover) {
    Level& level = *Level::I;
    if (!dataService->Match().IsMyPlayer(mover)) {
        if (turnNumber == 1) NextPhrase(false);
        if (turnNumber == lastTurn) NextPhrase(true);
    } else if (turnNumber == lastTurn) {
        // Read before anything is said, and GoodMovePhrase does not raise it: 10 means that
        // phrases 0 to 9 are behind us.
        if (phraseNumber == 10) level.OnPhraseTen.Raise();
        GoodMovePhrase();
        co_await Seconds(secondsAfterHalt);
    } else if (turnNumber >= 1 && turnNumber < lastTurn) {
        NextPhrase(true);
        // NextPhrase has already raised the number, so 4 means that the phrase at index 3 is the
        // one now showing.
        if (phraseNumber == 4) level.OnPhraseFour.Raise();
    }
}

// All tiles of the boneyard look alike, so the one that is touched can be any.
void TutorialGame::SwapBoneyard(SimpleBone& drawn) {
    // The first draw asks for 3-3, each later one for 2-6.
    const Bone wanted = boneyardStep == 1 ? firstDrawn : laterDrawn;
    boneyardStep = 2;
    const std::vector<Ref<SimpleBone>>& heap = Level::I->BoneyardBones;
    const auto found =
        std::ranges::find(heap, wanted, [](const Ref<SimpleBone>& tile) { return tile->bone; });
    // If the wanted tile is no longer in the heap, or is the very one touched, the draw stays as
    // it is.
    if (found == heap.end() || *found == &drawn) return;
    // The values trade places, not the tiles. If the player touches 0-1 on the first draw, it
    // becomes 3-3 and the former 3-3 becomes 0-1, so the set stays complete. Both then need new
    // textures.
    std::swap((*found)->bone, drawn.bone);
    for (const Ref<SimpleBone>& tile : {*found, Ref<SimpleBone>(&drawn)}) {
        tile->Object().Get<UVModifier>()->SetBoneTexture(tile->bone);
    }
}

bool TutorialGame::Refuses(const Bone& bone) {
    // Just 0-5 is turned down, whatever lies on the table.
    if (bone != wrongBone) return false;
    WrongMovePhrase();
    return true;
}

// Who plays the first match again knows all that.
Routine TutorialGame::Finish() {
    co_await Seconds(secondsBeforeEnd);
    AnalyticsManager::GameTutorialStepEvent(endStep);
    if (!dataService->Tutorial().Tutorial[TutorialType::FirstEnterMainMenuAndGetRewardedChips]) {
        const Ref<DialogManager> dialogs = DialogManager::Instance;
        dialogs->ShowTutorialDialogEnd();
        co_await While([=] { return dialogs->DialogOfTypeExist(UniversalDialogType::EndTutorialGame); });
    }
    Level::I->tutorialGame = nullptr; // the next match can begin at this table
    Destroy();
    MainManager::I->OnTutorialPassed();
}

// --- What he says

void TutorialGame::NextPhrase(bool pause) {
    const auto& phrases = StringIdList::tutorial_phrases;
    // Past the last text nothing happens: no event, no halt, and the number stays.
    if (phraseNumber >= static_cast<int>(phrases.size())) return;
    AnalyticsManager::GameTutorialStepEvent(phraseNumber);
    Say(phrases[static_cast<std::size_t>(phraseNumber)], pause, true);
    ++phraseNumber;
}

void TutorialGame::GoodMovePhrase() {
    AnalyticsManager::GameTutorialStepEvent(goodMoveStep);
    Say(StringIdList::tutorial_correctmove, true, false);
}

void TutorialGame::WrongMovePhrase() {
    AnalyticsManager::GameTutorialStepEvent(wrongMoveStep);
    Say(StringIdList::tutorial_wrongmove, false, false);
}

void TutorialGame::TimerOutPhrase() {
    Say(StringIdList::tutorial_timer, false, false);
}

// A dialog lies over the phrase, and could not move while the game stands still.
void TutorialGame::GoOn() {
    hasHaltedGame = false;
    // Seat 1 has to exist before its shadow can be hidden, and a dialog may be shown before that.
    if (Level::I->Players.size() > opponent) Level::I->Players[opponent]->UIData->HideShadow();
}

// No tap closes a phrase before it has halted the game.
void TutorialGame::Say(std::string_view phrase, bool block, bool forever) {
    // Set for each phrase, so one that does not block also lifts the halt of the phrase before it.
    hasHaltedGame = block;
    const ChatMessage message{.UserId = dataService->Match().players.at(opponent).Id,
                              .messageContent = LocalizationService::I->GetString(phrase)};
    Level::I->Players.at(opponent)->UIData->ShowTheMessage(message, block, forever);
}
