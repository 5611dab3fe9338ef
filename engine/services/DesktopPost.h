#pragma once
#include "engine/services/DesktopService.h"

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// A service that brings something from elsewhere. On a desktop a data folder is a phone: what is laid into it
// reaches the game that runs with it within a second, or else the next one.
class DesktopPost : public DesktopService {
public:
    static bool Lay(std::string_view kind, std::string_view text);

protected:
    explicit DesktopPost(std::string_view kind);

    virtual bool IsAwaited() const = 0; // until then it stays where it lies
    virtual void Deliver(const std::string& text) = 0;

private:
    Routine LookForMore();
    std::vector<std::string> TakeAll() const; // the oldest first

    std::filesystem::path folder;
};
