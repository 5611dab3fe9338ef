/*
 * Counts points towards one checkpoint at a time and keeps the bar, marks, reward and button in
 * step. The index current names the checkpoint being climbed to, and points counts only from the
 * one before it. AddPoint moves both on and then redraws; Press hands out the highest prize
 * reached and starts again from the bottom.
 */
#include "game/minigames/hilo/HiLoBoneProgress.h"

#include "engine/scene/Animator.h"
#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/minigames/hilo/HiLoBonesContainer.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

namespace {

constexpr int fewGuesses = 2; // so near to a prize that the player is told

}

void HiLoBoneProgress::Fields(FieldList& f) {
    f("checkpoints", checkpoints);
    f("container", container);
    f("slider", slider);
    f("reward", reward);
    f("button", button);
    f("fillTime", fillTime);
    f("tipBlockText", tipBlockText);
    f.Action("Press", &HiLoBoneProgress::Press);
}

void HiLoBoneProgress::Created() {
    // The height before any filling is that of the empty bar, to which Reset returns.
    minH = slider->Size().y;
    // The climb relies on this order: current walks through the list and the last entry is the top
    // prize. The list must not be empty.
    std::ranges::sort(checkpoints, {}, &HiLoBoneCheckpoint::amount);
    tipBlockText->text = AmountHelper::GetFullText(checkpoints.back().amount);
    for (const HiLoBoneCheckpoint& checkpoint : checkpoints)
        checkpoint.position->Find("amount")->Get<Text>()->text = AmountHelper::GetFullText(checkpoint.amount);
    Reset();
}

void HiLoBoneProgress::Reset() {
    container->progressMessage->Object().SetActive(false);
    current = 0;
    points = 0;
    for (HiLoBoneCheckpoint& checkpoint : checkpoints) checkpoint.achieved = false;
    reward->text = "0";
    SetButtonInteractable(false);
    ShowMarks();
    FillTo(minH);
}

// --- The way up

void HiLoBoneProgress::AddPoint(int count) {
    points += count;
    HiLoBoneCheckpoint& next = checkpoints[current];
    const bool isReached = points >= next.toAchieve;
    if (isReached) {
        next.achieved = true;
        // Points beyond the goal are dropped: with 2 of 3, adding 2 reaches the prize and the next
        // count starts at 0. At the last checkpoint both values stay, which keeps the index valid
        // and the bar full.
        if (current + 1 < checkpoints.size()) {
            ++current;
            points = 0;
        }
        SoundManager::PlayOneShot(SoundEffectType::HiLoMoneyEnabled);
        reward->text = AmountHelper::GetFullText(Reached().amount);
        container->shareBlock->SetActive(true);
    }
    if (IsAtTop()) HiLoBonesContainer::LastCheckpointAchieved();
    ShowMarks();
    UpdatePosition(isReached);
}

bool HiLoBoneProgress::IsAtTop() const {
    return checkpoints.back().achieved;
}

// Needs at least one prize reached. Below the top it is the checkpoint before current, as AddPoint
// has already moved on.
const HiLoBoneCheckpoint& HiLoBoneProgress::Reached() const {
    return IsAtTop() ? checkpoints.back() : checkpoints[current - 1];
}

void HiLoBoneProgress::Press() {
    container->shareBlock->SetActive(false);
    SoundManager::PlayOneShot(SoundEffectType::Collect);
    // A copy, taken before the listeners run and Reset clears the progress.
    const HiLoBoneCheckpoint reached = Reached();
    Log::Info("You collect {} chips", reached.amount);
    OnPressCollect.Raise(reached);
    Reset();
}

void HiLoBoneProgress::SetButtonInteractable(bool isInteractable) {
    button->isInteractable = isInteractable;
}

// --- How it looks

void HiLoBoneProgress::ShowMarks() const {
    for (std::size_t i = 0; i < checkpoints.size(); ++i) {
        // Achieved is asked first, because at the top current still points to the last checkpoint,
        // which would otherwise look like the next.
        const char* state = checkpoints[i].achieved ? "Reached" : i == current ? "Next" : "Later";
        checkpoints[i].position->Get<Animator>()->Set(state, true);
    }
}

void HiLoBoneProgress::UpdatePosition(bool updatePrize) {
    // Collecting is open only right after a prize is reached; a further point that reaches none
    // closes it again.
    SetButtonInteractable(updatePrize);
    if (updatePrize) {
        container->progressMessage->Object().SetActive(false);
    } else {
        ShowProgressMessage();
    }
    FillTo(TargetHeight());
}

void HiLoBoneProgress::ShowProgressMessage() const {
    const HiLoBoneCheckpoint& next = checkpoints[current];
    const int left = next.toAchieve - points;
    // With 3 of 5 points 2 are left and the message appears; with 2 of 5 nothing is changed.
    if (left > fewGuesses) return;
    Text& message = *container->progressMessage;
    message.text = LocalizationService::I->GetString("menu_mini_game_hi_lo_progress_message", left,
                                                     AmountHelper::GetFullText(next.amount));
    message.Object().SetActive(true);
}

void HiLoBoneProgress::FillTo(float height) {
    // Two tweens would fight over the height, so the old one stops first. The new one starts from
    // the present height, without a jump.
    filling.Stop();
    filling = Tween::Number(*this, &HiLoBoneProgress::SetHeight, slider->Size().y, height, fillTime)
                  .With(Ease::Linear);
}

void HiLoBoneProgress::SetHeight(float height) {
    slider->SetSize({slider->Size().x, height});
}

float HiLoBoneProgress::MarkHeight(std::size_t checkpoint) const {
    // Marks are placed in the world, so their position is brought into the slider's own space
    // before it serves as a height.
    return slider->FromWorld(checkpoints[checkpoint].position->WorldPosition()).y;
}

float HiLoBoneProgress::TargetHeight() const {
    const float lower = current == 0 ? minH : MarkHeight(current - 1);
    // Each stretch between two marks is shared out by its own goal: with marks at 100 and 200 and
    // 1 of 4 points, the bar goes to 125. Just after a prize points is 0, which gives the mark
    // reached. toAchieve must not be 0.
    const float part = static_cast<float>(points) / static_cast<float>(checkpoints[current].toAchieve);
    return lower + (MarkHeight(current) - lower) * part;
}
