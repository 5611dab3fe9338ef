/*
 * Keeps one line for each account and passes messages on to it. Enter puts a new line in place of
 * the old one and hooks Leave to its end, so that the entry goes when the line does.
 */
#include "server/Lobby.h"

void Lobby::Enter(GuestLine& line) {
    GuestLine* before = Find(line.accountId);
    // Going on would sign him out of his own line.
    if (before == &line) return;
    if (before) {
        // OnLeft is raised for the old line before the new one is in. When the old one's end is
        // told later, Leave finds the newer line and does nothing.
        Leave(*before);
        if (before->phone == line.phone) {
            before->Cut();
        } else {
            before->Send(Json::Object().Add("event", "signedOut"));
            before->Close("signedOut"); // after which that game stays away
        }
    }
    lines[line.accountId] = &line;
    line.OnEnd.Add(this, &Lobby::Leave);
}

void Lobby::Leave(GuestLine& line) {
    const auto last = lines.find(line.accountId);
    if (last == lines.end()) return;
    if (last->second && last->second.Get() != &line) return; // a newer one
    // The entry goes before OnLeft, whose handlers then no longer find him.
    lines.erase(last);
    OnLeft.Raise(line.accountId);
}

GuestLine* Lobby::Find(std::string_view accountId) const {
    const auto line = lines.find(accountId);
    return line == lines.end() ? nullptr : line->second.Get();
}

void Lobby::Tell(std::string_view accountId, const Json& message) const {
    if (GuestLine* line = Find(accountId)) line->Send(message);
}

void Lobby::ShowPlace(std::string_view accountId, const std::string& roomId) const {
    GuestLine* line = Find(accountId);
    if (!line) return;
    line->Send(Json::Object()
                   .Add("event", "roomInfo")
                   .Add("roomId", roomId)
                   .Add("tableIndex", 0)
                   .Add("gameServer", line->GameServerAddress()));
}

void Lobby::CallToTable(std::string_view accountId) const {
    Tell(accountId, Json::Object()
                        .Add("msg", "roomIsReady")
                        .Add("winRate", 0.5)
                        .Add("targetWinRate", 0.5)
                        .Add("botDifficulty", "none"));
}
