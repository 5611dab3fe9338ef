#pragma once
#include "engine/scene/Event.h"
#include "engine/text/Json.h"
#include "server/GuestLine.h"

#include <map>
#include <string>
#include <string_view>

// Who is online, and how to reach him: each player over one line, the last one.
class Lobby : public Host {
public:
    using Lines = std::map<std::string, Ref<GuestLine>, std::less<>>; // by the players' accounts

    Event<const std::string&> OnLeft; // whose line has ended, or has made room for a new one

    // His line until now ends, with all that hangs on it. If it is that of another phone, he is signed out
    // there.
    void Enter(GuestLine& line);
    // Null if he is not there.
    GuestLine* Find(std::string_view accountId) const;
    const Lines& Everybody() const { return lines; }
    void Tell(std::string_view accountId, const Json& message) const;

    // Where his table is, and that his game may come to it.
    void ShowPlace(std::string_view accountId, const std::string& roomId) const;
    void CallToTable(std::string_view accountId) const;

private:
    void Leave(GuestLine& line);

    Lines lines;
};
