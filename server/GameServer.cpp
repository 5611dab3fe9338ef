#include "server/GameServer.h"

#include "engine/net/Url.h"
#include "engine/text/Log.h"
#include "server/Profile.h"

#include <algorithm>

namespace {

constexpr int signInAgain = 102;
constexpr int roomNotFound = 130;
constexpr std::size_t longestName = 40;

std::string AskedHost(const WebRequest& request, const std::string& fallback) {
    const std::string_view host = HeaderValue(request.headers, "Host");
    return host.empty() ? fallback : "http://" + std::string(host);
}

}

GameServer::GameServer(const GameServerSettings& settings)
    : store(settings.data),
      accounts(store.accounts),
      tables(store, accounts),
      matchmaker(lobby, tables, accounts),
      menu(accounts, lobby, matchmaker),
      web({.port = settings.port, .address = settings.address}) {
    web.Answer("/init", this, &GameServer::TellSettings);
    web.Answer("/version", this, &GameServer::TellVersion);
    web.Answer("/user/", this, &GameServer::SignIn);
    web.OnGuest.Add(this, &GameServer::Welcome);
}

WebAnswer GameServer::TellSettings(const WebRequest& request) {
    const std::string address = AskedHost(request, Address());
    return {Json::Object()
                .Add("server", address)
                .Add("assetsUrl", address + "/assets")
                .Add("env", "dev")
                .Add("isMaintenance", false)
                .Add("forceUpdate", false)
                .Print()};
}

WebAnswer GameServer::TellVersion(const WebRequest&) {
    return {"1.0.0"};
}

WebAnswer GameServer::SignIn(const WebRequest& request) {
    PlayerAccount& account = accounts.Register();
    account.firstName = request.Query("userName").substr(0, longestName);
    account.avatar = request.Query("avatarId").substr(0, longestName);
    if (!account.avatar.empty()) account.avatars = {account.avatar};
    const std::string token = accounts.SignIn(account);
    return {Profile::Own(account, token).Add("newUser", true).Print()};
}

void GameServer::Welcome(WebGuest& guest) {
    const Headers& headers = guest.request.headers;
    lines.push_back(Make<GuestLine>(guest.socket));
    GuestLine& line = *lines.back();
    line.OnEnd.Add(this, &GameServer::Forget);
    line.host = Url::Parse(AskedHost(guest.request, Address())).host;
    line.port = Port();
    if (const std::string_view signIn = HeaderValue(headers, "auth"); !signIn.empty()) {
        WelcomeToMenu(line, Json::Parse(signIn));
    } else {
        WelcomeToTable(line, Json::Parse(HeaderValue(headers, "game")));
    }
}

void GameServer::WelcomeToMenu(GuestLine& line, const Json& signIn) {
    const PlayerAccount* account = accounts.FindByToken(signIn["token"].Text());
    if (!account) return line.Send(Json::Object().Add("code", signInAgain));
    line.accountId = account->id;
    menu.Welcome(line);
}

void GameServer::WelcomeToTable(GuestLine& line, const Json& place) {
    line.accountId = place["userId"].Text();
    GameTable* table = tables.Find(place["roomId"].Text());
    if (table && table->HasPlayer(line.accountId)) {
        table->Welcome(line);
    } else {
        line.Send(Json::Object().Add("code", roomNotFound));
    }
}

void GameServer::Forget(GuestLine& line) {
    std::erase_if(lines, [&](const Own<GuestLine>& other) { return other.get() == &line; });
}
