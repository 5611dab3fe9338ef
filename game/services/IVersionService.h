#pragma once
#include <string>
#include <string_view>

// The version of the game with which the player's account was registered. Empty before.
class IVersionService {
public:
    virtual ~IVersionService() = default;

    virtual std::string Version() const = 0;
    virtual void SetVersion(std::string_view version) = 0;
};
