#include "server/Lobby.h"

void Lobby::Enter(GuestLine& line) {
    lines[line.accountId] = &line;
    line.OnEnd.Add(this, &Lobby::Leave);
}

void Lobby::Leave(GuestLine& line) {
    const auto last = lines.find(line.accountId);
    if (last != lines.end() && last->second.Get() == &line) lines.erase(last);
}

GuestLine* Lobby::Find(std::string_view accountId) const {
    const auto line = lines.find(accountId);
    return line == lines.end() ? nullptr : line->second.Get();
}

void Lobby::Tell(std::string_view accountId, const Json& message) const {
    if (GuestLine* line = Find(accountId)) line->Send(message);
}
