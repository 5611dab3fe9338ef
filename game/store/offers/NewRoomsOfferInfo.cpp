/*
 * Reads an offer of new rooms from JSON and refuses what does not fit the game.
 */
#include "game/store/offers/NewRoomsOfferInfo.h"

#include "engine/scene/EnumNames.h"
#include "game/basics/LogProvider.h"
#include "game/data/rooms/RoomPromotionInfo.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("NewRoomsOfferManager");

}

std::optional<NewRoomsOfferInfo> NewRoomsOfferInfo::Read(std::string_view json) {
    NewRoomsOfferInfo info;
    const bool isRead = Json::Parse(json).ToStrictly(info);
    // Only tables for two or four are accepted; a playerCount of 3, or the 0 it starts with, gives
    // no offer.
    if (!isRead || (info.playerCount != 2 && info.playerCount != 4)) {
        logger.Error("This is no offer of new rooms: {}", json);
        return std::nullopt;
    }
    info.Init();
    return info;
}

void NewRoomsOfferInfo::Init() {
    // The enum is not among the Fields, so it has to be derived anew after each reading.
    sceneTypeEnum = RoomPromotionInfo::SceneTypeOf(sceneType);
    logger.Info("[NewRoomsOfferInfo:Init] scene={}", EnumNames<::SceneType>::Of(sceneTypeEnum));
}

void NewRoomsOfferInfo::Fields(FieldList& f) {
    f("playerCount", playerCount);
    f("sceneType", sceneType);
}
