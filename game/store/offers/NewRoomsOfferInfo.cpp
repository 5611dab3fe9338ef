#include "game/store/offers/NewRoomsOfferInfo.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Names.h"
#include "game/data/LogProvider.h"
#include "game/data/PlayerPrefsUtility.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("NewRoomsOfferManager");

// The first theme if there is none of this name.
SceneType TypeOf(std::string_view name) {
    using Names = EnumNames<SceneType>;
    for (int i = 0; !Names::Of(SceneType(i)).empty(); ++i) {
        if (IsSameName(Names::Of(SceneType(i)), name)) return SceneType(i);
    }
    return SceneType::ZezedaRirav;
}

}

std::optional<NewRoomsOfferInfo> NewRoomsOfferInfo::Read(std::string_view json) {
    NewRoomsOfferInfo info;
    const bool isRead = Json::Parse(json).ToStrictly(info);
    if (!isRead || (info.playerCount != 2 && info.playerCount != 4)) {
        logger.Error("This is no offer of new rooms: {}", json);
        return std::nullopt;
    }
    info.Init();
    return info;
}

void NewRoomsOfferInfo::Init() {
    sceneTypeEnum = TypeOf(sceneType);
    logger.Info("[NewRoomsOfferInfo:Init] scene={}", EnumNames<::SceneType>::Of(sceneTypeEnum));
}

void NewRoomsOfferInfo::Save() const {
    PlayerPrefsUtility::SetObjectToJsonString(PlayerPrefsKey, *this);
}

void NewRoomsOfferInfo::Delete() {
    Preferences::Remove(PlayerPrefsKey);
}

void NewRoomsOfferInfo::Fields(FieldList& f) {
    f("playerCount", playerCount);
    f("sceneType", sceneType);
}
