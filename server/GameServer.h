#pragma once
#include "engine/net/WebServer.h"
#include "server/Allowances.h"
#include "server/GuestLog.h"
#include "server/Homes.h"
#include "server/LocalRooms.h"
#include "server/MenuRequests.h"
#include "server/Mischief.h"
#include "server/SignIns.h"

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct GameServerSettings {
    std::filesystem::path data; // where accounts and running tables are kept
    int port = 0;               // 0 takes a free one
    std::string address = "127.0.0.1";
    bool isForDevelopers = false; // players may take test accounts, and give themselves what they need
    std::string relay = {}; // the header in which a relay names the address of who asks, if there is one
    std::string publicAddress = {}; // where games find it, if that is not here: "https://play.example"
};

// The small server that comes with the game: with it the game can be played with nothing else. It lives on
// the frame's loop, so that a test can run it and several games in one process, on one clock.
class GameServer : public Host {
public:
    explicit GameServer(const GameServerSettings& settings); // throws if the port is taken

    int Port() const { return web.Port(); }
    std::string Address() const { return web.Address("http"); }

    // Whether games could find a server there: "https://play.example".
    static bool IsAddress(const std::string& text);

    // Seconds since somebody was there.
    double IdleTime() const;

    // --- For tests

    Mischief menuMischief;
    Mischief tableMischief;
    void SetMaintenance(bool isOn);  // and tells everybody, those at the tables after their matches
    void SetWithinReach(bool isNow); // if not, all lines are cut, and searches and matches go on
    // All lines of a player, to say something unasked, close or cut them.
    std::vector<GuestLine*> LinesOf(std::string_view accountId) const;
    const PlayerAccount* AccountOf(std::string_view id) const; // null if there is none
    // At a table whose match goes on, or in a tournament.
    bool HasSeat(std::string_view accountId) const { return matchmaker.IsPlaying(accountId); }

private:
    template<WebAnswer (GameServer::*operation)(const WebRequest&)>
    AsyncResult<WebAnswer> Answer(const WebRequest& request);
    WebAnswer TellSettings(const WebRequest& request);
    WebAnswer TellVersion(const WebRequest& request);
    AsyncResult<WebAnswer> SignIn(const WebRequest& request);
    Routine SignInOnceAllowed(WebRequest request, AsyncResult<WebAnswer> answer);
    std::string AddressFor(const WebRequest& request);
    WebAnswer TellPeople(const WebRequest& request);
    WebAnswer StartLocalRoom(const WebRequest& request);
    WebAnswer SaveLocalResult(const WebRequest& request);

    void Welcome(WebGuest& guest);
    int FindRefusal(const std::string& address, const std::string& home);
    void WelcomeToMenu(GuestLine& line, const Json& signIn);
    void WelcomeToTable(GuestLine& line, const Json& place);
    void Forget(GuestLine& line);
    void NoteSettled(const PlayerAccount& account);
    Routine TellSettled(std::string id);

    const Homes homes;
    const std::string publicAddress;
    ServerStore store;
    Accounts accounts;
    People people;
    SignIns signIns;
    Allowances registrations; // by homes
    GuestLog guestLog;
    LocalRooms localRooms;
    Lobby lobby;
    Lobby atTables; // the other line of those who play
    Tables tables;
    Tournaments tournaments;
    Matchmaker matchmaker;
    MenuRequests menu;
    std::vector<Own<GuestLine>> lines;
    std::map<std::string, std::size_t> linesOfHomes; // how many
    const std::size_t mostLinesOfHome;
    WebServer web;
    double lastVisit;
    bool isMaintenance = false;
    bool isWithinReach = true;
};
