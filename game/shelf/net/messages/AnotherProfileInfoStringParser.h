#pragma once
#include "game/basics/IStringParser.h"

class NetworkService;

// Hands another player's profile on to whoever shows it.
class AnotherProfileInfoStringParser : public IStringParser {
public:
    explicit AnotherProfileInfoStringParser(NetworkService& networkService)
        : networkService(networkService) {}
    bool TryParse(std::string_view response) override;

private:
    NetworkService& networkService;
};
