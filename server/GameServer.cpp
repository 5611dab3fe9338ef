#include "server/GameServer.h"

#include "engine/net/Url.h"
#include "engine/scene/Clock.h"
#include "game/net/messages/NetworkCodes.h"
#include "server/TableMessages.h"

#include <algorithm>
#include <arpa/inet.h>

namespace {

constexpr std::size_t longestMessage = 64 << 10;

// A game sends one each 0.2 seconds.
constexpr double messagesAtOnce = 50, messagesASecond = 10;

// From one network: all phones of a home or a school have one address.
constexpr double guestsAtOnce = 100, guestsASecond = 1;
constexpr double longestWait = 8; // games ask for 10 seconds
constexpr int tooMany = 429;

// With version 6 a home has very many addresses, which begin alike.
std::string NetworkOf(std::string address) {
    in6_addr number;
    if (inet_pton(AF_INET6, address.c_str(), &number) != 1) return address;
    constexpr std::size_t beginning = 8;
    return {reinterpret_cast<const char*>(number.s6_addr), beginning};
}

}

GameServer::GameServer(const GameServerSettings& settings)
    : relay(settings.relay),
      publicAddress(settings.publicAddress),
      store(settings.data),
      accounts(store.accounts),
      people(settings.isForDevelopers),
      signIns(accounts, people),
      registrations(guestsAtOnce, guestsASecond),
      localRooms(store, accounts),
      tables(store, accounts),
      tournaments(store, lobby, accounts),
      matchmaker(store, lobby, tables, tournaments, accounts),
      menu(accounts, lobby, matchmaker, tournaments, people, settings.isForDevelopers),
      web({.port = settings.port,
           .address = settings.address,
           .limits = {.pingInterval = 0,
                      .silence = 30,
                      .message = longestMessage,
                      .messagesAtOnce = messagesAtOnce,
                      .messagesASecond = messagesASecond},
           .body = 0}), // what games ask stands in the address
      lastVisit(Clock::RealTime()) {
    web.Answer("/init", this, &GameServer::Answer<&GameServer::TellSettings>);
    web.Answer("/version", this, &GameServer::Answer<&GameServer::TellVersion>);
    web.Answer("/user/", this, &GameServer::SignIn);
    web.Answer("/people", this, &GameServer::Answer<&GameServer::TellPeople>);
    web.Answer("/v1/start-room", this, &GameServer::Answer<&GameServer::StartLocalRoom>);
    web.Answer("/v1/save-room-result", this, &GameServer::Answer<&GameServer::SaveLocalResult>);
    web.OnGuest.Add(this, &GameServer::Welcome);
}

double GameServer::IdleTime() const {
    return lines.empty() ? Clock::RealTime() - lastVisit : 0;
}

void GameServer::SetMaintenance(bool isOn) {
    isMaintenance = isOn;
    tables.SetMaintenance(isOn);
    menu.SetMaintenance(isOn);
}

void GameServer::SetWithinReach(bool isNow) {
    isWithinReach = isNow;
    if (isNow) return;
    for (const Own<GuestLine>& line : lines) line->Cut();
}

std::vector<GuestLine*> GameServer::LinesOf(std::string_view accountId) const {
    std::vector<GuestLine*> found;
    for (const Own<GuestLine>& line : lines) {
        if (line->accountId == accountId) found.push_back(line.get());
    }
    return found;
}

const PlayerAccount* GameServer::AccountOf(std::string_view id) const {
    const auto found = accounts.All().find(id);
    return found == accounts.All().end() ? nullptr : &found->second;
}

template<WebAnswer (GameServer::*operation)(const WebRequest&)>
AsyncResult<WebAnswer> GameServer::Answer(const WebRequest& request) {
    AsyncResult<WebAnswer> answer;
    isWithinReach ? answer.Complete((this->*operation)(request)) : answer.Cancel();
    return answer;
}

WebAnswer GameServer::TellSettings(const WebRequest& request) {
    lastVisit = Clock::RealTime();
    const std::string address = AddressFor(request);
    return {Json::Object()
                .Add("server", address)
                .Add("assetsUrl", address + "/assets")
                .Add("env", "dev")
                .Add("isMaintenance", isMaintenance)
                .Add("forceUpdate", false)
                .Print()};
}

WebAnswer GameServer::TellVersion(const WebRequest&) {
    return {"1.0.0"};
}

AsyncResult<WebAnswer> GameServer::SignIn(const WebRequest& request) {
    const AsyncResult<WebAnswer> answer;
    Start(SignInOnceAllowed(request, answer));
    return answer;
}

Routine GameServer::SignInOnceAllowed(WebRequest request, AsyncResult<WebAnswer> answer) {
    if (SignIns::IsRegistration(request)) {
        Allowance& allowance = registrations.Of(NetworkOf(AddressOf(request)));
        const double wait = allowance.Wait();
        if (wait > longestWait) co_return answer.Complete({.status = tooMany});
        allowance.Take();
        if (wait > 0) co_await RealSeconds(wait);
    }
    isWithinReach ? answer.Complete(signIns.Answer(request)) : answer.Cancel();
}

// A relay adds it to what others before it may have named.
std::string GameServer::AddressOf(const WebRequest& request) const {
    if (relay.empty()) return request.address;
    std::string_view named = HeaderValue(request.headers, relay);
    named.remove_prefix(named.rfind(',') + 1);
    named.remove_prefix(std::min(named.find_first_not_of(' '), named.size()));
    return std::string(named);
}

// Without another one, by the name that the game knows, so that it works from other computers too.
std::string GameServer::AddressFor(const WebRequest& request) const {
    if (!publicAddress.empty()) return publicAddress;
    const std::string_view host = HeaderValue(request.headers, "Host");
    return host.empty() ? Address() : "http://" + std::string(host);
}

// For the card that lets a player choose who he is.
WebAnswer GameServer::TellPeople(const WebRequest&) {
    Json list = Json::List();
    for (const Person& person : people.All()) {
        list.Add(Json::Object().Add("id", person.id).Add("token", person.token).Add("name", person.name));
    }
    return {Json::Object().Add("people", list).Print()};
}

WebAnswer GameServer::StartLocalRoom(const WebRequest& request) {
    return localRooms.StartRoom(request);
}

WebAnswer GameServer::SaveLocalResult(const WebRequest& request) {
    return localRooms.SaveResult(request);
}

void GameServer::Welcome(WebGuest& guest) {
    if (!isWithinReach) {
        guest.refusal = 503;
        return;
    }
    const Url address = Url::Parse(AddressFor(guest.request)); // throws if it is none
    const std::string_view signIn = HeaderValue(guest.request.headers, "auth");
    lines.push_back(Make<GuestLine>(guest.socket, signIn.empty() ? tableMischief : menuMischief));
    GuestLine& line = *lines.back();
    line.address = address;
    if (signIn.empty()) {
        WelcomeToTable(line, Json::Parse(HeaderValue(guest.request.headers, "game")));
    } else {
        WelcomeToMenu(line, Json::Parse(signIn));
    }
    line.OnEnd.Add(this, &GameServer::Forget); // after all others
}

void GameServer::WelcomeToMenu(GuestLine& line, const Json& signIn) {
    const PlayerAccount* account = accounts.FindByToken(signIn["token"].Text());
    if (!account) return line.Send(Json::Object().Add("code", NetworkCodes::reloginNeeded));
    line.accountId = account->id;
    line.phone = signIn["deviceHash"].Text();
    menu.Welcome(line);
}

void GameServer::WelcomeToTable(GuestLine& line, const Json& place) {
    const std::string roomId = place["roomId"].Text();
    line.accountId = place["userId"].Text();
    GameTable* table = tables.Find(roomId);
    Tournament* tournament = tournaments.Find(roomId);
    if (table && table->HasPlayer(line.accountId)) {
        table->Welcome(line);
    } else if (tournament && tournament->HasPlayer(line.accountId)) {
        tournament->Welcome(line);
    } else {
        line.Send(TableMessages::RoomNotFound());
    }
}

void GameServer::Forget(GuestLine& line) {
    lastVisit = Clock::RealTime();
    std::erase_if(lines, [&](const Own<GuestLine>& other) { return other.get() == &line; });
}
