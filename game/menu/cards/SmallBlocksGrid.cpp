/*
 * Runs the appearing and leaving of the small blocks on a board, and tells which of them are on
 * the screen. For its entrance a block is shrunk by PrepareForShowRotation and brought back by
 * ShowBlock, whose coroutine turns the button on near the end. Appearing and leaving share one
 * handle, so that starting either stops the other, and isShowing stays set until the one under way
 * has ended.
 */
#include "game/menu/cards/SmallBlocksGrid.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace {

constexpr float secondsUntilSeen = 0.15f;
constexpr float secondsWithoutButton = 0.5f; // of the state in which it appears, at its end
constexpr float secondsToLeave = 0.4f;
constexpr float besideScreen = 0.25f; // of its width: so far out a block still counts as seen

}

// --- A block

void SmallBlockBehavior::Created() {
    BlockBehavior::Created();
    animator = childBlock->Get<Animator>();
}

void SmallBlockBehavior::Frame() {
    // Neither button state may stay set while the block appears or leaves, so both are cleared
    // anew in each frame of it.
    if (!isShowing || !animator || !childBlock->IsActive()) return;
    animator->Set("Highlighted", false);
    animator->Set("Normal", false);
}

void SmallBlockBehavior::SetInteractable(bool isNow) const {
    childBlock->Get<Button>()->isInteractable = isNow;
}

void SmallBlockBehavior::PrepareForShowRotation() {
    Object().SetScale(0);
    isShowing = true;
}

void SmallBlockBehavior::ShowBlock() {
    Stop(appearance);
    isShowing = true;
    appearance = Start(Show());
}

Routine SmallBlockBehavior::Show() {
    const float seconds = animator ? animator->LengthOf("ShowSmallBlock") : 0;
    if (animator) animator->Set("ShowSmallBlock", true);
    co_await Seconds(secondsUntilSeen);
    Object().SetScale(1);
    // With a state of 1.2 seconds the button works after 0.15 + 0.7 = 0.85 seconds.
    co_await Seconds(seconds - secondsWithoutButton);
    SetInteractable(true);
    isShowing = false;
}

void SmallBlockBehavior::HideBlock() {
    // A Show that is still waiting would otherwise turn the button on again while the block
    // leaves.
    Stop(appearance);
    SetInteractable(false);
    isShowing = true;
    appearance = Start(LeaveScreen());
}

Routine SmallBlockBehavior::LeaveScreen() {
    if (animator) animator->Set("HideSmallBlock", true);
    co_await Seconds(secondsToLeave);
    isShowing = false;
}

glm::vec2 SmallBlockBehavior::GetScreenPosition() const {
    return Canvas::Of(Object())->ToScreen(Object().WorldPosition());
}

// --- The board

void SmallBlocksGrid::Started() {
    initPosition = grid->Position();
}

std::vector<Ref<SmallBlockBehavior>> SmallBlocksGrid::Blocks() const {
    std::vector<Ref<SmallBlockBehavior>> blocks;
    for (const SceneObject* child : grid->Children()) blocks.push_back(child->Get<SmallBlockBehavior>());
    return blocks;
}

std::vector<Ref<BlockBehavior>> SmallBlocksGrid::GetItems() const {
    const std::vector<Ref<SmallBlockBehavior>> blocks = Blocks();
    return {blocks.begin(), blocks.end()};
}

std::vector<Ref<BlockBehavior>> SmallBlocksGrid::GetVisibleItems() const {
    std::vector<Ref<BlockBehavior>> visible;
    for (const Ref<SmallBlockBehavior>& block : Blocks()) {
        const float x = block->GetScreenPosition().x;
        // A block 200 wide has a margin of 50: on a screen 1000 wide it counts with x between -50
        // and 1050, both ends excluded.
        const float margin = besideScreen * block->Object().Size().x;
        if (x > -margin && x < static_cast<float>(Screen::Size().x) + margin) visible.push_back(block);
    }
    return visible;
}

void SmallBlocksGrid::Hide() {
    grid->SetPosition(initPosition);
    // What DisableAll has turned off works again when the board is next opened.
    for (const Ref<SmallBlockBehavior>& block : Blocks()) block->SetInteractable(true);
    Object().SetActive(false);
}

void SmallBlocksGrid::DisableAll() {
    for (const Ref<SmallBlockBehavior>& block : Blocks()) block->SetInteractable(false);
}
