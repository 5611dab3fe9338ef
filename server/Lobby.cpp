#include "server/Lobby.h"

GuestLine* Lobby::Find(std::string_view accountId) const {
    const auto line = lines.find(accountId);
    return line == lines.end() ? nullptr : line->second.Get();
}

std::vector<std::string> Lobby::Everybody() const {
    std::vector<std::string> accountIds;
    for (const auto& [accountId, line] : lines) {
        if (line) accountIds.push_back(accountId);
    }
    return accountIds;
}

void Lobby::Tell(std::string_view accountId, const Json& message) const {
    if (GuestLine* line = Find(accountId)) line->Send(message);
}
