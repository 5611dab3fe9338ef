#include "game/menu/rooms/RoomBehindCards.h"

#include "game/menu/cards/BigBlocksGrid.h"
#include "game/scenery/RoomLoader.h"
#include "game/scenery/RoomPreviewManager.h"

namespace {

BareHalf HalfBeside(const BigBlockBehavior& card) {
    const auto& cards = card.Object().GetUp<BigBlocksGrid>()->Blocks();
    if (cards.empty()) return BareHalf::None;
    if (cards.front().Get() == &card) return BareHalf::Left;
    return cards.back().Get() == &card ? BareHalf::Right : BareHalf::None;
}

}

void ShowRoomBehind(const BigBlockBehavior& card, const std::string& room) {
    if (!RoomLoader::I) return;
    RoomLoader::I->LoadRoom(room);
    if (RoomPreviewManager::Instance) RoomPreviewManager::Instance->ShowEmblem(HalfBeside(card));
}
