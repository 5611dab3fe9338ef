/*
 * Builds a row from the active children of the scrolled content and decides which block stands in
 * the middle. Init has FillContent make the list that clamping, visibility and centring work on,
 * so it comes before any scrolling. The main scroll leaves out two games for players outside the
 * test, and goes back to the saved block when it is created and when its screen is switched to.
 */
#include "game/menu/cards/BigBlocksGrid.h"

#include "game/data/IDataService.h"
#include "game/data/MainMenuBlockType.h"
#include "game/data/PromotionData.h"
#include "game/data/conditions/PW1930.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/services/Services.h"

#include <algorithm>

namespace {

constexpr float usualHeight = 1080; // of the screen, in units
constexpr float greatestScale = 1.2f;
constexpr float besideScreen = 0.1f; // of its width: blocks whose middle is so near to it can be seen

// A game's place among the blocks, in the order of MainMenuBlockType.
constexpr int IndexOfBlock(MainMenuBlockType game) {
    return static_cast<int>(game) - 1;
}

// Draw and Block are no games of their own for all players.
bool HasDrawAndBlock() {
    return PW1930_AbTestCondition(Services::Get<IDataService>()->RemoteConfig()).Condition();
}

}

void BigBlocksGrid::Fields(FieldList& f) {
    ScrollableMenu::Fields(f);
    f("windowType", windowType);
    f("isRoomSelectWindow", isRoomSelectWindow);
    f("isMainScroll", isMainScroll);
    f("playerCount", playerCount);
}

void BigBlocksGrid::Created() {
    ScreenSwitcherMainMenu::OnScreenSwitched.Add(this, &BigBlocksGrid::OnScreenSwitchedHandler);
    Init();
    if (isMainScroll) ScrollToSavedElement();
}

// On a tall screen the blocks are larger, so that they do not look lost.
void BigBlocksGrid::RectangleChanged() {
    // A height of 1080 or less keeps the scale at 1, 1200 gives about 1.11, and from 1296 on it
    // stays at 1.2.
    const float scale = std::clamp(Object().Size().y / usualHeight, 1.0f, greatestScale);
    rectCenter->Object().SetScale(scale);
}

void BigBlocksGrid::FillContent() {
    allContents.clear();
    for (const SceneObject* child : rectCenter->content->Children()) {
        if (child->IsActive()) allContents.push_back(child->Get<BigBlockBehavior>());
    }
    if (!isMainScroll || HasDrawAndBlock()) return;
    // Erasing moves the later blocks one place to the left, so the game further right has to go
    // first, or the index of the other would miss its block.
    for (const MainMenuBlockType game : {MainMenuBlockType::Block, MainMenuBlockType::Draw}) {
        const auto block = allContents.begin() + IndexOfBlock(game);
        (*block)->Object().SetActive(false);
        allContents.erase(block);
    }
}

void BigBlocksGrid::OnScreenSwitchedHandler(::WindowType type) {
    if (isMainScroll && type == ::WindowType::MainMenuScroll) ScrollToSavedElement();
}

void BigBlocksGrid::ScrollToSavedElement() {
    const int saved = Services::Get<IDataService>()->Promotions().GetCenteredBlock();
    constexpr int withoutDrawAndBlock = 2;
    // The saved number counts the full row: without the two games 5 becomes 3, and 0 to 2 all lead
    // to the first block.
    SetScrollToElement(HasDrawAndBlock() ? saved : std::max(saved - withoutDrawAndBlock, 0));
}

void BigBlocksGrid::SetScrollToElement(int index) {
    if (allContents.empty()) return;
    const int last = static_cast<int>(allContents.size()) - 1;
    ScrollToElement(allContents[static_cast<std::size_t>(std::clamp(index, 0, last))], true);
}

float BigBlocksGrid::ScrollSpeed() const {
    return std::abs(rectCenter->Speed().x);
}

std::vector<Ref<BlockBehavior>> BigBlocksGrid::GetItems() const {
    return {allContents.begin(), allContents.end()};
}

std::vector<Ref<BlockBehavior>> BigBlocksGrid::GetVisibleItems() const {
    std::vector<Ref<BlockBehavior>> visible;
    for (const Ref<BigBlockBehavior>& block : allContents) {
        const float x = block->GetScreenPosition().x;
        // The position is a share of the screen's width, so a middle at 1.05 still counts and one
        // at 1.2 does not.
        if (x > -besideScreen && x < 1 + besideScreen) visible.push_back(block);
    }
    return visible;
}

void BigBlocksGrid::SetScrollActive(bool isNow) {
    // Set before the scrolling below, because ResetPosition leaves the sizes alone while the row
    // is inactive.
    isActive = isNow;
    rectCenter->SetSpeed({0, 0});
    if (!isNow || allContents.empty()) return;
    const Ref<BigBlockBehavior> middle = CurrentCenteredElement();
    // Also done for a block that is in the middle already, since this is what calls its
    // StartedScrollingToCenter. FindClosest steps in while no block has been centred yet.
    ScrollToElement(middle ? middle : FindClosest(), true);
}
