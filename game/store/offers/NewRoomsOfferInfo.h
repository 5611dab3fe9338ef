#pragma once
#include "game/basics/PlayerPrefsData.h"
#include "game/data/rooms/SceneType.h"

#include <optional>

// Which new rooms are offered, as the server writes it and the phone keeps it.
class NewRoomsOfferInfo : public PlayerPrefsData {
public:
    static constexpr std::string_view key = "newRoomsOfferInfo";

    // None, with a line in the log, if this is no such offer.
    static std::optional<NewRoomsOfferInfo> Read(std::string_view json);

    int PlayerCount() const { return playerCount; }
    ::SceneType SceneType() const { return sceneTypeEnum; }

    std::string_view PlayerPrefsKey() const override { return key; }
    void Init() override;

    void Fields(FieldList& f) override;

private:
    int playerCount = 0;
    std::string sceneType;
    ::SceneType sceneTypeEnum = SceneType::PrivateLibrary;
};
