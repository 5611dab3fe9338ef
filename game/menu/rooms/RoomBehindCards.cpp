/*
 * Loads a card's room behind its row, and tells the preview which half of the screen the cards
 * leave bare. Nothing is changed if the row's screen is not the current one.
 */
#include "game/menu/rooms/RoomBehindCards.h"

#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/scenery/RoomLoader.h"
#include "game/scenery/RoomPreviewManager.h"

namespace {

bool IsPresent(const BigBlocksGrid& row) {
    // Without a menu manager there is no history to ask, and the row counts as present.
    return !MainMenuManager::I || MainMenuManager::I->menuHistory->CurrentScreen() == &row.Object();
}

BareHalf HalfBeside(const BigBlockBehavior& card, const BigBlocksGrid& row) {
    const auto& cards = row.Blocks();
    if (cards.empty()) return BareHalf::None;
    // A single card is both first and last, and gives Left.
    if (cards.front().Get() == &card) return BareHalf::Left;
    return cards.back().Get() == &card ? BareHalf::Right : BareHalf::None;
}

}

bool ShowRoomBehind(const BigBlockBehavior& card, const std::string& room) {
    const BigBlocksGrid& row = *card.Object().GetUp<BigBlocksGrid>();
    if (!IsPresent(row)) return false;
    if (RoomLoader::I) RoomLoader::I->LoadRoom(room);
    if (RoomPreviewManager::Instance) RoomPreviewManager::Instance->ShowEmblem(HalfBeside(card, row));
    return true;
}
