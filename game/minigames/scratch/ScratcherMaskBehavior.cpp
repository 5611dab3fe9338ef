/*
 * Makes the scratch ticket, follows the finger over it and tells when it is won or lost.
 * PrepareGame draws a prize and fills the cells; a touch on the cover then raises OnMaskClicked,
 * and the listener answers with SetGameStarted. From there each scratch runs through CheckBlock,
 * which opens cells, to CheckWin, which raises OnWin or OnLose. The result is not remembered here,
 * so the listener has to call SetGameFinished, and PrepareGame must run before a touch can raise
 * OnMaskClicked again.
 */
#include "game/minigames/scratch/ScratcherMaskBehavior.h"

#include "engine/scene/Clock.h"
#include "engine/text/Log.h"
#include "engine/ui/Canvas.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/minigames/scratch/ScratcherTutorialBlock.h"
#include "game/services/Services.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

namespace {

constexpr int alikeToWin = 3;
constexpr float scratchedToOpen = 0.8f; // of the place of a cell's amount

constexpr double minSwipeTime = 0.05; // without a sound
constexpr double soundInterval = 0.3;
constexpr float minMovement = 1; // pixels

}

void ScratcherMaskBehavior::Fields(FieldList& f) {
    f("ScratcherBlocks", ScratcherBlocks);
    f("gridSize", gridSize);
    f("prizes", prizes);
    f("tutorial", tutorial);
    f("area", area);
    f("mask", mask);
    f("maskSprites", maskSprites);
    f("scratchSounds", scratchSounds);
    f.Action("HideTutorial", &ScratcherMaskBehavior::HideTutorial);
}

// The cover starts locked, so nothing can be scratched before SetGameStarted. Both the press and
// the stroke of the area lead to LookForClick.
void ScratcherMaskBehavior::Created() {
    SetGameFinished();
    SetMaskRandomImage();
    area->OnPressed.Add(this, &ScratcherMaskBehavior::OnPointerDown);
    area->OnStroke.Add(this, &ScratcherMaskBehavior::LookForClick);
    mask->OnScratched.Add(this, &ScratcherMaskBehavior::CheckBlock);
}

// The upper bound is the size itself, as Range leaves it out. There must be at least one sprite.
void ScratcherMaskBehavior::SetMaskRandomImage() {
    mask->picture =
        maskSprites[static_cast<std::size_t>(Random::Range(0, static_cast<int>(maskSprites.size())))];
}

// --- The ticket

void ScratcherMaskBehavior::PrepareGame() {
    // Lets LookForClick report a touch again. Whether the cover can be scratched is not changed
    // here: a game still running has to be ended with SetGameFinished.
    isScratched = false;
    mask->Clear();
    Init();
}

void ScratcherMaskBehavior::Init() {
    // The check for an empty list comes first, so that GetRandom never draws from nothing.
    const std::vector<ScratcherPrizeData> cells = prizes.empty() ? prizes : FillCells(GetRandom());
    // Each block needs a cell of its own. If the number differs, the blocks keep what they had and
    // HasTicket tells the window not to start.
    hasTicket = !cells.empty() && cells.size() == ScratcherBlocks.size();
    if (!hasTicket) return Log::Error("{} prizes are too few for a scratch card", prizes.size());
    for (std::size_t i = 0; i < cells.size(); ++i) ScratcherBlocks[i]->Init(cells[i]);
    if (!Services::Get<IDataService>()->Tutorial().Tutorial[TutorialType::ScratcherHowToPlay]) ShowTutorial();
}

// Too few of them if there are too few prizes.
std::vector<ScratcherPrizeData> ScratcherMaskBehavior::FillCells(const ScratcherPrizeData& won) const {
    std::vector<ScratcherPrizeData> cells;
    // Every other paying prize goes in twice, so none of them can reach three. Twelve cells
    // therefore need at least six such prizes besides the drawn one.
    for (const ScratcherPrizeData& prize : prizes) {
        if (prize._id != won._id && prize.type != MiniGamePrizeType::None)
            cells.insert(cells.end(), 2, prize);
    }
    // Shuffled before the cut, so that chance decides which prizes are left out when there are
    // more than the grid holds.
    Random::Shuffle(cells);
    // Only ever shrinks: a list that is too short stays short, and Init refuses it.
    cells.resize(std::min(cells.size(), ScratcherBlocks.size()));
    // The drawn prize takes the first three places, which can only lower the count of the others.
    // A draw of type None leaves the pairs alone, and the ticket loses. The size check keeps
    // fill_n inside the list.
    if (won.type != MiniGamePrizeType::None && cells.size() >= alikeToWin)
        std::fill_n(cells.begin(), alikeToWin, won);
    // Scatters the three winning cells, which stand side by side until now.
    Random::Shuffle(cells);
    return cells;
}

std::optional<ScratcherPrizeData> ScratcherMaskBehavior::GetPrize() const {
    for (const Ref<ScratcherBlockInfo>& block : ScratcherBlocks) {
        // A block is counted against itself too, so three means this one and two others. Opened()
        // is not asked, hence the result is known while everything is still covered.
        const auto isEqual = [&](const auto& other) { return other->EqualPrize(block->PrizeData()); };
        if (std::ranges::count_if(ScratcherBlocks, isEqual) >= alikeToWin) return block->PrizeData();
    }
    return std::nullopt;
}

int ScratcherMaskBehavior::HighestAmount() const {
    int highest = 0;
    for (const ScratcherPrizeData& prize : prizes) highest = std::max(highest, prize.amount);
    return highest;
}

// --- Scratching

void ScratcherMaskBehavior::SetGameStarted() {
    // Stays set after the game is over, so a finished ticket can't be begun a second time.
    isScratched = true;
    mask->isScratchable = true;
}

// A new finger may ask again, even if the last one was turned down for want of a token. A press
// right on the cover counts without any stroke, hence the direct call.
void ScratcherMaskBehavior::OnPointerDown(const PointerEvent& event) {
    touchStartTime = Clock::Time();
    touchStartPos = event.position;
    isMaskClicked = false;
    LookForClick(event);
}

// The finger may come down beside the cover and then move over it.
void ScratcherMaskBehavior::LookForClick(const PointerEvent& event) {
    if (isScratched || isMaskClicked || tutorial->IsShown()) return;
    const SceneObject& cover = mask->Object();
    // The event's position is turned into the cover's own coordinates, in which its rectangle is
    // given.
    if (!cover.Rectangle().Contains(Canvas::OwnPoint(cover, event.position))) return;
    // Set before the event, so one finger raises it once, whether or not a game comes of it.
    isMaskClicked = true;
    OnMaskClicked.Raise();
}

void ScratcherMaskBehavior::Frame() {
    if (GameInProgress() && area->IsPressed()) HandleTouchMovement(area->Place());
}

// No two sounds in a row are the same.
void ScratcherMaskBehavior::HandleTouchMovement(glm::vec2 position) {
    const double now = Clock::Time();
    // The time of the last sound is kept from one touch to the next, so quick short strokes can't
    // crowd the sounds either.
    if (now - touchStartTime < minSwipeTime || now - lastSoundPlayTime < soundInterval) return;
    if (glm::distance(position, touchStartPos) < minMovement) return;
    const int count = static_cast<int>(scratchSounds.size());
    // The step is at least 1 and less than count, so it never comes round to the same index. With
    // four sounds, 2 and a step of 3 give 5 % 4 = 1.
    lastScratchSoundIndex = (lastScratchSoundIndex + Random::Range(1, count)) % count;
    lastSoundPlayTime = now;
    SoundManager::PlayOneShot(scratchSounds[static_cast<std::size_t>(lastScratchSoundIndex)]);
}

// --- What is uncovered

void ScratcherMaskBehavior::CheckBlock(const Rect& touched) {
    for (std::size_t i = 0; i < ScratcherBlocks.size(); ++i) {
        ScratcherBlockInfo& block = *ScratcherBlocks[i];
        const Rect amount = AmountPlace(i);
        // The cheap overlap test goes first, so only cells under this stroke have their scratched
        // share measured.
        if (!block.Opened() && ScratchCover::Overlap(amount, touched) &&
            mask->Scratched(amount) > scratchedToOpen)
            block.Open();
    }
    CheckWin();
}

// The middle of its cell, half as high.
Rect ScratcherMaskBehavior::AmountPlace(std::size_t block) const {
    // Rows are counted from the top while y grows upwards. On a 400 by 300 cover at the origin
    // with 4 by 3 cells, block 5 is column 1, row 1: x starts at 100, y at 300 - 1.75 * 100 = 125,
    // and the height is 50, the middle of a row from 100 to 200.
    const Rect all = mask->Object().Rectangle();
    const glm::vec2 cell = all.size / gridSize;
    const std::size_t columns = static_cast<std::size_t>(gridSize.x);
    const auto column = static_cast<float>(block % columns), row = static_cast<float>(block / columns);
    return {{all.min.x + column * cell.x, all.Max().y - (row + 0.75f) * cell.y}, {cell.x, cell.y / 2}};
}

int ScratcherMaskBehavior::CountOpened(const ScratcherPrizeData& prize) const {
    return static_cast<int>(std::ranges::count_if(
        ScratcherBlocks, [&](const auto& block) { return block->Opened() && block->EqualPrize(prize); }));
}

void ScratcherMaskBehavior::CheckWin() {
    int most = 0; // alike
    for (const ScratcherPrizeData& prize : prizes) {
        const int opened = CountOpened(prize);
        // Three open ones are enough; the remaining cells needn't be scratched.
        if (opened >= alikeToWin) return Win(prize);
        most = std::max(most, opened);
    }
    const auto covered =
        std::ranges::count(ScratcherBlocks, false, [](const auto& block) { return block->Opened(); });
    // One covered cell can still win if two alike are open. If all open ones differ, it could only
    // make a pair, so the game is lost before it is scratched.
    if (covered == 0 || (covered == 1 && most == 1)) Lose();
}

void ScratcherMaskBehavior::Win(const ScratcherPrizeData& prize) {
    for (const Ref<ScratcherBlockInfo>& block : ScratcherBlocks) {
        block->EqualPrize(prize) ? block->Select() : block->Unselect();
    }
    // Ended before the event, so the listeners of OnWin already find no game in progress.
    Services::Get<IDataService>()->MiniGames().StopMiniGamesProgress();
    OnWin.Raise(prize);
}

void ScratcherMaskBehavior::Lose() {
    Services::Get<IDataService>()->MiniGames().StopMiniGamesProgress();
    OnLose.Raise();
}

// --- How it is played

void ScratcherMaskBehavior::ShowTutorial() {
    tutorial->ShowTutorial();
}

void ScratcherMaskBehavior::HideTutorial() {
    // The block's own HideTutorial doesn't check whether it is shown, so it is checked here.
    if (tutorial->IsShown()) tutorial->HideTutorial();
}
