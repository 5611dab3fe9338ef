/*
 * Plays the player's seat with a simulated finger. Play waits until there is something to do,
 * pauses, looks again and then presses a window's button, draws or lays a tile. Each action finds
 * its target on the screen and goes through Press, Glide and Release, which share the finger's
 * last position. The match can change during any wait, so conditions are tested again after it.
 */
#include "game/match/SelfPlayer.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/daily/DailyMissionsView.h"
#include "game/daily/EarnedLiveOpsView.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/results/rounds/RoundSummaryView.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalDialog.h"

#include <algorithm>
#include <vector>

namespace {

constexpr float thoughtSeconds = 0.2f;
constexpr float tapSeconds = 0.06f;
constexpr float pickUpSeconds = 0.1f, dragSeconds = 0.25f, restSeconds = 0.1f;
constexpr float throwSeconds = 0.08f;
constexpr float secondsUntilNextTry = 1; // when nothing has come of a move
constexpr float aboveHand = 0.3f;        // of the screen's height
constexpr float swipe = 0.2f;            // of the screen's width

glm::vec2 OnScreen(const SceneObject& object) {
    return glm::vec2(Level::I->CameraMain->WorldToScreen(object.WorldPosition()));
}

// Asks what lies under the tile's centre. A tile that is covered there by something else does not
// count.
bool CanBeTouched(const SimpleBone& tile) {
    return Pointer::ObjectAt(OnScreen(tile.Object())) == &tile.Object();
}

bool IsAtTable() {
    return Level::I && Level::I->CanGetMyPlayer() && Situation::PresentState() == GameState::Game;
}

bool HasToDraw() {
    return IsAtTable() && Level::I->BoneyardScript->IsOnTable() && Level::I->BoneyardScript->CanDraw();
}

// Tests the reference first, so that it can be asked about a tile again after a wait.
bool CanLay(const Ref<SimpleBone>& tile) {
    return tile && tile->IsInHand() && tile->isAcceptable;
}

std::vector<Ref<SimpleBone>> PlayableTiles() {
    std::vector<Ref<SimpleBone>> playable;
    if (!IsAtTable() || !Services::Get<IDataService>()->Match().IsMyTurn()) return playable;
    // Places on the screen would be out of date before the finger got there.
    if (Level::I->IsHandMoving()) return playable;
    std::ranges::copy_if(Level::I->MyPlayer().simpleBones, std::back_inserter(playable), &CanLay);
    return playable;
}

// Who comes back to a match reads that he has missed a move.
Ref<Window> NoteOfMissedMove() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    // Dialogs of several types share this class, so the type is checked before one is looked up.
    const bool isOpen = dialogs && dialogs->DialogOfTypeExist(UniversalDialogType::MissMove);
    return isOpen ? Scenes::Find<UniversalDialog>() : nullptr;
}

// Between two rounds there is a summary. After the match he hears of missions that it has helped, and of what
// the day's bonus has added.
Ref<Window> WindowOverTable() {
    if (Situation::PresentState() == GameState::Game) return NoteOfMissedMove();
    if (Situation::PresentState() == GameState::WaitRound) return Scenes::Find<RoundSummaryView>();
    if (Situation::PresentState() != GameState::Victory) return nullptr;
    // If both are open, the missions come first.
    if (const Ref<DailyMissionsView> missions = Scenes::Find<DailyMissionsView>()) return missions;
    return Scenes::Find<EarnedLiveOpsView>();
}

// Which leads on from there, once it can be pressed.
Ref<Button> WindowButton() {
    const Ref<Window> window = WindowOverTable();
    if (!window || !window->IsShown()) return nullptr;
    const Ref<Button> button = window->Object().GetDown<Button>();
    // A button that does not react yet counts as none, and Play goes on waiting.
    return button && button->Reacts() ? button : nullptr;
}

// The list must not be empty; the callers see to that. The upper bound is not drawn itself, so it
// can be the size.
template<class T>
T AnyOf(const std::vector<T>& list) {
    return list[static_cast<std::size_t>(Random::Range(0, static_cast<int>(list.size())))];
}

}

Routine SelfPlayer::Play() {
    while (true) {
        co_await Until([] { return HasToDraw() || !PlayableTiles().empty() || WindowButton(); });
        // Also spaces out the tries: Draw ends at once when no tile can be touched, and without a
        // pause the loop would turn without rest.
        co_await Seconds(thoughtSeconds);
        // Goes before the moves, as a window may lie over the tiles.
        if (const Ref<Button> button = WindowButton()) {
            co_await Tap(Canvas::Of(button->Object())->ToScreen(button->Object().WorldPosition()));
            // Gives the window time to react, so that it is not tapped again at once.
            co_await Seconds(secondsUntilNextTry);
        } else if (HasToDraw()) {
            co_await Draw();
        } else if (!PlayableTiles().empty()) {
            co_await Lay();
        }
    }
}

Routine SelfPlayer::Draw() {
    // A copy, so the level's own list stays whole when the covered tiles are taken out.
    std::vector<Ref<SimpleBone>> heap = Level::I->BoneyardBones;
    std::erase_if(heap, [](const Ref<SimpleBone>& tile) { return !CanBeTouched(*tile); });
    if (!heap.empty()) co_await Tap(OnScreen(AnyOf(heap)->Object()));
}

Routine SelfPlayer::Lay() {
    const Ref<SimpleBone> tile = AnyOf(PlayableTiles());
    co_await BringIntoReach(tile);
    // Scrolling takes time and may fail, so the tile may have become unplayable or still be out of
    // reach. Play then tries again, perhaps with another tile.
    if (!CanLay(tile) || !CanBeTouched(*tile)) co_return;
    // Draws 0, 1 or 2, so the three ways are equally likely.
    switch (Random::Range(0, 3)) {
    case 0: co_await LayByTap(tile); break;
    case 1: co_await LayByDrag(tile); break;
    default: co_await LayByThrow(tile); break;
    }
    // Waits for the move to take effect, or the next round of Play could move the same tile again.
    // The limit keeps a move that came to nothing from holding up the game.
    const double end = Clock::Time() + secondsUntilNextTry;
    co_await Until([=] { return !CanLay(tile) || Clock::Time() > end; });
}

// Where there is a choice, the places wait for a second tap.
Routine SelfPlayer::LayByTap(Ref<SimpleBone> tile) {
    co_await Tap(OnScreen(tile->Object()));
    co_await Seconds(secondsUntilNextTry);
    // If the first tap has laid the tile, there is nothing left to choose.
    if (!CanLay(tile) || Level::I->TableScript->halos.empty()) co_return;
    co_await Tap(OnScreen(AnyOf(Level::I->TableScript->halos)->Object()));
}

Routine SelfPlayer::LayByDrag(Ref<SimpleBone> tile) {
    Press(OnScreen(tile->Object()));
    // Lifts the tile out of the hand: on a screen 1000 high, by 300.
    co_await Glide(finger + glm::vec2(0, aboveHand * static_cast<float>(Screen::Size().y)), pickUpSeconds);
    co_await NextFrame();
    // The turn may have ended while the tile was lifted.
    if (IsAtTable() && !Level::I->TableScript->halos.empty()) {
        const Ref<HaloScript> place = AnyOf(Level::I->TableScript->halos);
        co_await Glide(OnScreen(place->Object()), dragSeconds);
        // The camera has gone on to where all places are seen.
        for (int i = 0; i < 2 && place; ++i) co_await Glide(OnScreen(place->Object()), restSeconds);
    }
    // Reached without a place too, so that the finger does not stay down.
    Release();
}

Routine SelfPlayer::LayByThrow(Ref<SimpleBone> tile) {
    Press(OnScreen(tile->Object()));
    co_await NextFrame();
    // Goes four fifths of the way to the middle and lets go in full motion. From 100 to a middle
    // at 500 that is 320 in 0.08 seconds.
    co_await Glide(glm::mix(finger, glm::vec2(Screen::Size()) / 2.0f, 0.8f), throwSeconds);
    Release();
}

// A long hand is scrolled by a swipe along it.
Routine SelfPlayer::BringIntoReach(Ref<SimpleBone> tile) {
    // Ten swipes at most, so a tile that never comes free cannot hold up the game.
    for (int i = 0; i < 10 && CanLay(tile) && !CanBeTouched(*tile); ++i) {
        std::vector<Ref<SimpleBone>> seen = Level::I->MyPlayer().simpleBones;
        std::erase_if(seen, [](const Ref<SimpleBone>& other) { return !CanBeTouched(*other); });
        // There is nothing to take hold of; Lay notices that the tile is still out of reach.
        if (seen.empty()) co_return;
        const float width = static_cast<float>(Screen::Size().x);
        const bool isLeft = OnScreen(tile->Object()).x < width / 2;
        Press(OnScreen(AnyOf(seen)->Object()));
        // A tile on the left is pulled to the right and the other way round, by 200 on a screen
        // 1000 wide.
        co_await Glide(finger + glm::vec2(isLeft ? swipe : -swipe, 0) * width, dragSeconds);
        Release();
        co_await NextFrame();
    }
}

// --- The finger

void SelfPlayer::Press(glm::vec2 position) {
    // Remembered as the start of the next Glide and as the place where Release lets go.
    finger = position;
    Pointer::Press(0, finger);
}

void SelfPlayer::Release() {
    Pointer::Release(0, finger);
}

Routine SelfPlayer::Tap(glm::vec2 position) {
    Press(position);
    co_await Seconds(tapSeconds);
    Release();
}

// The target is fixed at the start, so a caller whose target moves has to glide again. The
// duration must be above zero.
Routine SelfPlayer::Glide(glm::vec2 target, float seconds) {
    const glm::vec2 start = finger;
    for (float t = 0; t < 1;) {
        co_await NextFrame();
        // Cut off at 1, so the finger ends exactly on the target. With frames of 0.04 seconds and
        // a glide of 0.1, t goes 0.4, 0.8, 1.
        t = std::min(t + Clock::Delta() / seconds, 1.0f);
        finger = glm::mix(start, target, t);
        Pointer::Move(0, finger);
    }
}
