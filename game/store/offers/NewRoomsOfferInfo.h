#pragma once
#include "game/table/SceneType.h"

#include <optional>
#include <string>
#include <string_view>

class FieldList;

// Which new rooms are offered, as the server writes it and the phone keeps it.
class NewRoomsOfferInfo {
public:
    static constexpr std::string_view PlayerPrefsKey = "newRoomsOfferInfo";

    // None, with a line in the log, if this is no such offer.
    static std::optional<NewRoomsOfferInfo> Read(std::string_view json);

    int PlayerCount() const { return playerCount; }
    ::SceneType SceneType() const { return sceneTypeEnum; }

    void Save() const;
    static void Delete();

    void Fields(FieldList& f);

private:
    void Init();

    int playerCount = 0;
    std::string sceneType;
    ::SceneType sceneTypeEnum = SceneType::PrivateLibrary;
};
