#pragma once
#include "engine/text/Json.h"
#include "server/GuestLine.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

// Who is online, and how to reach him.
class Lobby {
public:
    void Enter(GuestLine& line) { lines[line.accountId] = &line; }
    // Null if he is not there.
    GuestLine* Find(std::string_view accountId) const;
    std::vector<std::string> Everybody() const;
    void Tell(std::string_view accountId, const Json& message) const;

private:
    std::map<std::string, Ref<GuestLine>, std::less<>> lines; // the last one of each
};
