#pragma once
#include "engine/scene/Ref.h"
#include "game/basics/IStringParser.h"

class NetworkService;

// Whether the server has taken over the result of a match against bots. If it did so just now, the player's
// profile has changed.
class SaveRoomHttpStringParser : public IStringParser {
public:
    explicit SaveRoomHttpStringParser(Ref<NetworkService> networkService) : networkService(networkService) {}

    bool TryParse(std::string_view response) override;

private:
    Ref<NetworkService> networkService;
};
