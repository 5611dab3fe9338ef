/*
 * Takes the name of a room and its number of players from a link or a push, keeps them as the
 * promoted room and tells the server. Both Handle methods end in Promote; only links are
 * remembered, so a repeated push promotes its room again.
 */
#include "game/social/online/processors/RoomPromotionProcessor.h"

#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/rooms/RoomPromotionInfo.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

#include <algorithm>

using Info = RoomPromotionInfo;

bool RoomPromotionProcessor::IsApplicable(const INotification& notification) const {
    return notification.Has(Info::RoomNameKey) && notification.Has(Info::RoomPlayerCountKey);
}

void RoomPromotionProcessor::Handle(const INotification& notification) {
    Log::Info("[RoomPromotionLinkProcessor] - Received room push notification!");
    Promote(notification.Value(Info::RoomNameKey), notification.Value(Info::RoomPlayerCountKey));
}

void RoomPromotionProcessor::Handle(const Uri& link) {
    if (std::ranges::find(processedLinks, link) != processedLinks.end()) {
        Log::Info("[RoomPromotionLinkProcessor] - link is invalid or is in process right now");
        return;
    }
    Log::Info("[RoomPromotionLinkProcessor] - Received room promotion link: {}", link.Text());
    Promote(link.Value(Info::RoomNameKey), link.Value(Info::RoomPlayerCountKey));
    // Remembered even if Promote has turned the number down, so a bad link is not tried twice.
    processedLinks.push_back(link);
}

void RoomPromotionProcessor::Promote(const std::string& roomName, const std::string& playerCount) {
    Info info;
    // Text that does not parse as an int ends it here, and the room promoted before stays in
    // place.
    if (!FieldTypeOf<int>().parse(&info.playerCount, playerCount)) {
        Log::Warning("[RoomPromotionLinkProcessor] - \"{}\" is no number of players", playerCount);
        return;
    }
    info.sceneType = Info::SceneTypeOf(roomName);
    Services::Get<IDataService>()->Promotions().PromotedRoomInfo = info;
    Services::Get<NetworkService>()->PromoteRoom(info);
}
