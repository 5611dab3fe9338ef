/*
 * Runs Higher or Lower as one endless coroutine, PlayRounds, which deals the tiles, waits for an
 * answer, turns the ring and judges the answer. The button handlers don't drive the animation
 * themselves: they set state or canContinue, which the coroutine polls, and so let it go on. The
 * tile in slot 0 of the ring is copied to the player, and the answer is judged against that copy.
 * A prize that may be collected is held at the network service under the id in heldPrize, until
 * the player collects it, stakes it again or leaves.
 */
#include "game/minigames/hilo/HiLoBonesContainer.h"

#include "engine/scene/Random.h"
#include "engine/scene/Tween.h"
#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Particles.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/bars/InfoSquareButton.h"
#include "game/minigames/hilo/HiLoBone.h"
#include "game/minigames/hilo/HiLoBoneButtons.h"
#include "game/minigames/hilo/HiLoBoneProgress.h"
#include "game/minigames/hilo/HiLoRing.h"
#include "game/minigames/hilo/HiLoTutorialBlock.h"
#include "game/net/NetworkService.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/services/Services.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float smallest = 0.01f; // a tile that comes or goes
constexpr float growSeconds = 0.4f;
constexpr float lookSeconds = 0.4f; // at the player's new tile
constexpr float placeSeconds = 0.5f;
constexpr float turnsOfNewTile = 2;
constexpr int flyingChips = 8;

std::string Say(std::string_view key) {
    return LocalizationService::I->GetString(key);
}

}

void HiLoBonesContainer::Fields(FieldList& f) {
    f("MaxPips", MaxPips);
    f("bannedBone", bannedBone);
    f("normalColor", normalColor);
    f("loseColor", loseColor);
    f("ring", ring);
    f("prevBone", prevBone);
    f("pipsCount", pipsCount);
    f("pipsUnit", pipsUnit);
    f("progress", progress);
    f("buttons", buttons);
    f("tutorialBlock", tutorialBlock);
    f("prevBoneBlock", prevBoneBlock);
    f("tipBlock", tipBlock);
    f("tryGameBlock", tryGameBlock);
    f("shareBlock", shareBlock);
    f("middleText", middleText);
    f("progressMessage", progressMessage);
    f("playButtonText", playButtonText);
    f("crossButton", crossButton);
    f("stars", stars);
    f("flight", flight);
    f.Action("PressHigher", &HiLoBonesContainer::PressHigher);
    f.Action("PressLower", &HiLoBonesContainer::PressLower);
    f.Action("BuyToken", &HiLoBonesContainer::BuyToken);
    f.Action("PressCrossButton", &HiLoBonesContainer::PressCrossButton);
}

void HiLoBonesContainer::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    // Taken before a round can shrink or replace this tile. Each later tile of the player grows to
    // this scale.
    yourScale = prevBone->Object().Scale();
    progress->OnPressCollect.Add(this, &HiLoBonesContainer::OnPressCollectHandler);
    buttons->OnPlayPressed.Add(this, &HiLoBonesContainer::OnPlayPressed);
    dataService->User().OnUpdated.Add(this, &HiLoBonesContainer::TakeProfile);
    dataService->MiniGames().OnGivenUp.Add(this, &HiLoBonesContainer::GiveUpPrize);
}

// --- What the screen is laid out for

void HiLoBonesContainer::PrepareToStart() {
    // The answer buttons stay off until PlayRounds has dealt a round and waits for an answer.
    buttons->ChangeMode(false);
    buttons->DeactivateHiLoButton();
    UpdateWindow(HiLoWindowType::Token);
}

void HiLoBonesContainer::UpdateWindow(HiLoWindowType type) {
    windowType = type;
    const bool isBefore = type == HiLoWindowType::Token;
    // False for the Play layout however many tokens he has, so there neither the play button nor
    // the one for buying is shown by this method, the tutorial goes, and the button's text becomes
    // the one for continuing.
    const bool canPlay =
        isBefore && (dataService->User().HasAnyToken() || networkService->HasPaidForNextTime());
    prevBoneBlock->SetActive(!isBefore);
    tipBlock->SetActive(isBefore);
    buttons->playButton->SetActive(canPlay);
    buttons->buyTokensButton->Object().SetActive(isBefore && !canPlay);
    if (isBefore) {
        progress->button->Object().SetActive(false);
        tryGameBlock->SetActive(false);
        middleText->text.clear();
    }
    if (canPlay) {
        tutorialBlock->ShowTutorial();
        playButtonText->text = LocalizationService::I->GetString("menu_mini_game_hi_lo_play_now", true);
    } else {
        tutorialBlock->HideTutorial();
        playButtonText->text = Say("menu_mini_game_hi_lo_continue");
    }
}

// A token may have come while he had none.
void HiLoBonesContainer::TakeProfile(const UserData&) {
    if (windowType == HiLoWindowType::Token && !gameInProgress) UpdateWindow(windowType);
}

void HiLoBonesContainer::BuyToken() {
    MainMenuManager::I->info->OpenStore(StoreSubPageBehavior::SubPageType::Tokens, WindowType::HiLoMinigame);
}

void HiLoBonesContainer::PressCrossButton() {
    crossButton->Press();
}

// --- A game begins, goes on, and is paid

void HiLoBonesContainer::ShowBoneBeforGame() {
    Start(PlayRounds());
}

// The ring without a game first makes way.
void HiLoBonesContainer::OnPlayPressed() {
    // During the demo the flag is enough: PlayRounds sees it in HideBone and then calls GoOn
    // itself. Later the layout changes here at once, while the coroutine is still clearing the
    // ring.
    canContinue = true;
    if (!demo) GoOn();
}

void HiLoBonesContainer::GoOn() {
    GiveUpPrize(); // it is at stake again
    UpdateWindow(HiLoWindowType::Play);
    tryGameBlock->SetActive(false);
    progress->SetButtonInteractable(false);
    buttons->ChangeMode(true);
}

// It waits until he collects it. Whatever takes him away from here, it is his.
void HiLoBonesContainer::HoldPrize() {
    const HiLoBoneCheckpoint& prize = progress->Reached();
    heldPrize =
        networkService->HoldPrize({MiniGameType::HiLo, buttons->UsedTokenType(), prize.type, prize.amount});
}

void HiLoBonesContainer::GiveUpPrize() {
    // The exchange empties heldPrize as it hands over the id, so a second call, or Destroyed later
    // on, finds nothing to give up or take.
    if (!heldPrize.empty()) networkService->GiveUpPrize(std::exchange(heldPrize, {}));
}

// The ring isn't touched here. PlayRounds still waits in HideBone, and the next press of Play lets
// it clear the ring and deal again. The id of the held prize goes along with the request and is
// emptied, so Destroyed won't take the same prize again.
void HiLoBonesContainer::OnPressCollectHandler(const HiLoBoneCheckpoint& checkpoint) {
    buttons->hiloplayButton->isInteractable = true;
    gameInProgress = false;
    networkService->GetMiniGameReward(MiniGameType::HiLo, buttons->UsedTokenType(), checkpoint.type,
                                      checkpoint.amount, std::exchange(heldPrize, {}));
    flight->Move(flyingChips, MiniGamesWinData{.PrizeType = checkpoint.type}.WinType());
    UpdateWindow(HiLoWindowType::Token);
    dataService->MiniGames().StopMiniGamesProgress();
}

// --- One round after the other

Routine HiLoBonesContainer::PlayRounds() {
    // This first deal is only for show: nobody is asked for an answer, and the ring closes toward
    // slot 0 once Play is pressed. The demo flag must be cleared before the loop, or OnPlayPressed
    // would go on leaving GoOn to this coroutine.
    DealBones();
    co_await ring->ShowBones();
    co_await HideBone(0);
    demo = false;
    GoOn();
    for (;;) {
        co_await CreateBonesAtStart();
        // Set only after the player's tile and the whole ring are on view, as Press ignores
        // answers in other states.
        state = State::Waiting;
        buttons->ActivateHiLoButton();
        // Press ends this wait by setting Rotation. The slot to stop at was already drawn when the
        // ring was dealt, so the answer has no influence on it.
        co_await While([this] { return state == State::Waiting; });
        const int target = ring->Target();
        co_await ring->RotateTo(target);
        co_await ring->PutInFront(target);
        OnRotationFinished(ring->BoneIn(target));
        co_await HideBone(target);
    }
}

void HiLoBonesContainer::DealBones() {
    // Filled once, and only shuffled afterwards, so each deal has as many tiles as the ring
    // created. Since top never exceeds bottom, each pair appears once: a MaxPips of 2 gives 1 + 2
    // + 3 = 6 tiles.
    if (freeBones.empty()) {
        for (int bottom = 0; bottom <= MaxPips; ++bottom) {
            for (int top = 0; top <= bottom; ++top) freeBones.emplace_back(top, bottom);
        }
    }
    Random::Shuffle(freeBones);
    const auto isAllowed = [this](const Bone& bone) {
        return std::ranges::none_of(bannedBone, [&](const Bone& banned) { return banned.IsEqual(bone); });
    };
    const auto first = std::ranges::find_if(freeBones, isAllowed);
    // Moves the first allowed tile to slot 0 and shifts those before it back by one. If a and b
    // are banned, a b c d becomes c a b d. Banned tiles stay in the ring; they just can't be the
    // player's.
    std::rotate(freeBones.begin(), first, first + 1);
    ring->SetFrame(normalColor);
    ring->Deal(freeBones);
}

Routine HiLoBonesContainer::CreateBonesAtStart() {
    // The deal must come first, because ShowYourBone reads the player's tile from slot 0.
    DealBones();
    co_await ShowYourBone();
    co_await ring->ShowBones();
}

// It is the same as the first of the ring, and comes from the middle.
Routine HiLoBonesContainer::ShowYourBone() {
    SoundManager::PlayOneShot(SoundEffectType::HiloCircleHiglited);
    SceneObject& old = prevBone->Object();
    // For a while there are two tiles: the old one stays as prevBone and marks the place, while
    // its copy, currentBone, grows in the middle.
    SceneObject& next = old.Copy(old.Parent());
    currentBone = next.Get<HiLoBone>();
    currentBone->Show(ring->BoneIn(0));
    currentBone->HideHalo();
    next.SetOffset({0, 0});
    next.SetScale(smallest);
    next.SetActive(true);
    pipsCount->Print("{}", currentBone->bone.GetSumValue());
    pipsUnit->CountAs(currentBone->bone.GetSumValue());

    // The shrinking and the spin of 720 degrees aren't awaited. They run beside the growth below,
    // which takes equally long.
    Tween::Scale(old, smallest, growSeconds).With(Ease::Linear);
    Tween::Spin(next, {0, 360 * turnsOfNewTile, 0}, growSeconds).With(Ease::Linear);
    co_await Tween::Scale(next, yourScale, growSeconds).With(Ease::Linear);
    co_await Seconds(lookSeconds);
    // The old tile has only shrunk, not moved, so its position is still where the new one belongs.
    co_await Tween::Move(currentBone->Object(), prevBone->Object().Position(), placeSeconds)
        .With(Ease::OutSine);
    PlaceYourBone();
}

// Also called by HideWindow with the animation cut short, so it sets the final place, angle and
// scale itself. Tweens are stopped first, or they could overwrite these values, and the old tile
// is destroyed only after its offset has been read. Afterwards currentBone equals prevBone, which
// means that no tile is under way.
void HiLoBonesContainer::PlaceYourBone() {
    SceneObject& placed = currentBone->Object();
    Tween::StopAll(placed);
    placed.SetOffset(prevBone->Object().Offset());
    placed.SetAngles({0, 0, 0});
    placed.SetScale(yourScale);
    prevBone->Object().Destroy();
    prevBone = currentBone;
    SoundManager::PlayOneShot(SoundEffectType::HiLoCircleUp);
}

void HiLoBonesContainer::Press(bool higher) {
    buttons->DeactivateHiLoButton();
    // Counts only while PlayRounds waits and a game is running. The new state set at the end wakes
    // the coroutine and makes a second press in the same round void.
    if (state != State::Waiting || !gameInProgress) return;
    isHigher = higher;
    const std::string answer =
        Say(higher ? "menu_mini_game_hi_lo_higher_button" : "menu_mini_game_hi_lo_lower_button");
    middleText->text = LocalizationService::I->GetString("menu_mini_game_hi_lo_choice_message", answer);
    state = State::Rotation;
}

void HiLoBonesContainer::OnRotationFinished(const Bone& target) {
    Log::Info("Event triggered!");
    state = State::Showing;
    // Cleared before HideBone begins to wait, so that the press that started this round doesn't
    // close the result at once.
    canContinue = false;
    const int sum = target.GetSumValue();
    // Right if both sides agree: 7 against 5 with Higher is true and true, 3 against 5 with Lower
    // is false and false. Equal sums would count as lower, but the ring never draws a target with
    // the sum of slot 0.
    const bool isRight = (sum > prevBone->bone.GetSumValue()) == isHigher;
    const Color& color = isRight ? normalColor : loseColor;
    ring->SetFrame(color);
    prevBone->ShowHalo(color);
    middleText->text = LocalizationService::I->GetString(
        isRight ? "menu_mini_game_hi_lo_victory_message" : "menu_mini_game_hi_lo_loss_message", sum);
    buttons->ChangeMode(false);
    progress->button->Object().SetActive(isRight);
    tryGameBlock->SetActive(!isRight);
    isRight ? ShowRight() : ShowWrong();
}

void HiLoBonesContainer::ShowRight() {
    Log::Info("You Are Right!");
    SoundManager::PlayOneShot(SoundEffectType::MiniGameWin);
    stars->Play();
    progress->AddPoint(1);
    // GoOn switched the collect button off for this round, so a prize is held only if the button
    // has been switched on since.
    if (progress->button->isInteractable) HoldPrize();
}

// The layout stays at Play, so TakeProfile leaves the result on view even if the profile changes
// meanwhile.
void HiLoBonesContainer::ShowWrong() {
    Log::Info("You Are Wrong!");
    SoundManager::PlayOneShot(SoundEffectType::MiniGameLose);
    playButtonText->text = Say("menu_mini_game_hi_lo_play_again");
    progress->Reset();
    gameInProgress = false;
    dataService->MiniGames().StopMiniGamesProgress();
}

// Once the player goes on. The first time he has hardly come, and hears nothing.
Routine HiLoBonesContainer::HideBone(int slot) {
    co_await Until([this] { return canContinue; });
    prevBone->HideHalo();
    if (!demo) SoundManager::PlayOneShot(SoundEffectType::HiLoCircleClose);
    co_await ring->HideBones(slot);
}

// --- He leaves

void HiLoBonesContainer::HideWindow() {
    StopAllRoutines();
    // If the routine was stopped while the new tile was on its way, both tiles still exist. This
    // finishes the exchange.
    if (currentBone && currentBone != prevBone) PlaceYourBone();
}

void HiLoBonesContainer::Destroyed() {
    dataService->MiniGames().StopMiniGamesProgress();
    // The id is empty if he collected the prize or staked it again, so only a prize still waiting
    // is taken for him here.
    if (!heldPrize.empty()) networkService->TakePrize(heldPrize);
}
