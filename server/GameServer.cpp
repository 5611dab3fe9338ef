/*
 * Answers the games' web requests and takes in their lasting lines, which it hands to the menu, a
 * table or a tournament. A line with an "auth" header goes to the menu, one without it to the
 * place that its "game" header names. The server owns all lines and counts them by home, from
 * Welcome until Forget. When an account is settled, its player hears of it at the end of the
 * frame, if he is in the menu by then. While the server is out of reach, requests are cancelled
 * and new lines refused.
 */
#include "server/GameServer.h"

#include "engine/net/Url.h"
#include "engine/scene/Clock.h"
#include "game/net/messages/NetworkCodes.h"
#include "server/Profile.h"
#include "server/TableMessages.h"

#include <algorithm>
#include <stdexcept>
#include <sys/resource.h>

namespace {

constexpr std::size_t longestMessage = 64 << 10;
constexpr std::size_t mostUnread = 256 << 10; // of what a game was sent

// A game sends one each 0.2 seconds.
constexpr double messagesAtOnce = 50, messagesASecond = 10;

// From one home: all its phones have one address, as those of a school.
constexpr double guestsAtOnce = 100, guestsASecond = 1;
// A shorter wait is sat out before the answer, a longer one is refused at once, so the game hears
// something before it gives up.
constexpr double longestWait = 8; // games ask for 10 seconds
constexpr int badRequest = 400;
constexpr int tooMany = 429;

// Each line takes a file, of which the system allows a process so many.
std::size_t MostLinesOfHome() {
    constexpr rlim_t most = 1000;
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // A process that may open 1024 files gives one home 256 lines; from 4000 files on it is 1000.
    // A quarter at most, so that one home cannot use up the files of all others.
    return std::min(most, files.rlim_cur / 4);
}

}

// Members are built in the order in which the header declares them, and several keep to it:
// accounts needs the store, and the matchmaker needs lobby, tables and tournaments. Keep that
// order when adding one.
GameServer::GameServer(const GameServerSettings& settings)
    : homes(settings.relay),
      publicAddress(settings.publicAddress),
      store(settings.data),
      accounts(store.accounts),
      people(settings.isForDevelopers),
      signIns(accounts, people),
      registrations(guestsAtOnce, guestsASecond),
      guestLog(settings.isForDevelopers),
      localRooms(store, accounts),
      tables(store, accounts),
      tournaments(store, lobby, accounts),
      matchmaker(store, lobby, tables, tournaments, accounts),
      menu(accounts, lobby, matchmaker, tournaments, people, settings.isForDevelopers),
      mostLinesOfHome(MostLinesOfHome()),
      web({.port = settings.port,
           .address = settings.address,
           .limits = {.pingInterval = 0,
                      .silence = 30,
                      .message = longestMessage,
                      .queue = mostUnread,
                      .messagesAtOnce = messagesAtOnce,
                      .messagesASecond = messagesASecond},
           .body = 0}), // what games ask stands in the address
      lastVisit(Clock::RealTime()) {
    web.Answer("/init", this, &GameServer::Answer<&GameServer::TellSettings>);
    web.Answer("/version", this, &GameServer::Answer<&GameServer::TellVersion>);
    // Goes without the Answer wrapper, as a registration may have to wait, while the other
    // operations have their answer at once.
    web.Answer("/user/", this, &GameServer::SignIn);
    web.Answer("/people", this, &GameServer::Answer<&GameServer::TellPeople>);
    web.Answer("/v1/start-room", this, &GameServer::Answer<&GameServer::StartLocalRoom>);
    web.Answer("/v1/save-room-result", this, &GameServer::Answer<&GameServer::SaveLocalResult>);
    web.OnGuest.Add(this, &GameServer::Welcome);
    accounts.OnSettled.Add(this, &GameServer::NoteSettled);
}

// An open line counts as a visit that goes on. Without one, time runs from the last line that
// ended or the last question for "/init", whichever came later; other requests do not count.
double GameServer::IdleTime() const {
    return lines.empty() ? Clock::RealTime() - lastVisit : 0;
}

void GameServer::SetMaintenance(bool isOn) {
    isMaintenance = isOn;
    tables.SetMaintenance(isOn);
    menu.SetMaintenance(isOn);
}

// The flag changes before the lines are cut, so a game that comes back at once is refused. Cut
// must leave the list of lines alone until the loop ends, as Forget erases from that same list.
void GameServer::SetWithinReach(bool isNow) {
    isWithinReach = isNow;
    if (isNow) return;
    for (const Own<GuestLine>& line : lines) line->Cut();
}

// A player may have two lines, one to the menu and one to his table. The pointers hold only until
// Forget drops the line.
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

// Turns a plain method into a handler that has its answer at once. Out of reach the method is not
// even called, and the request is cancelled instead of answered with an error.
template<WebAnswer (GameServer::*operation)(const WebRequest&)>
AsyncResult<WebAnswer> GameServer::Answer(const WebRequest& request) {
    AsyncResult<WebAnswer> answer;
    isWithinReach ? answer.Complete((this->*operation)(request)) : answer.Cancel();
    return answer;
}

WebAnswer GameServer::TellSettings(const WebRequest& request) {
    lastVisit = Clock::RealTime();
    const std::string address = AddressFor(request);
    if (address.empty()) return {.status = badRequest};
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
    // The routine completes the same result that is returned here, perhaps seconds later.
    Start(SignInOnceAllowed(request, answer));
    return answer;
}

// Takes the request by value, since it may go on after SignIn has returned and the caller's
// request is gone.
Routine GameServer::SignInOnceAllowed(WebRequest request, AsyncResult<WebAnswer> answer) {
    if (SignIns::IsRegistration(request)) {
        Allowance& allowance = registrations.Of(homes.Of(request));
        const double wait = allowance.Wait();
        if (wait > longestWait) co_return answer.Complete({.status = tooMany});
        // Taken before the pause, so that registrations which come in meanwhile find this one
        // already counted.
        allowance.Take();
        if (wait > 0) co_await RealSeconds(wait);
    }
    // Asked only now, as the server may have gone out of reach during the pause.
    isWithinReach ? answer.Complete(signIns.Answer(request)) : answer.Cancel();
}

// Without another one, by the name that the game knows, so that it works from other computers too. Empty if
// that is none.
std::string GameServer::AddressFor(const WebRequest& request) {
    if (!publicAddress.empty()) return publicAddress;
    const std::string_view host = HeaderValue(request.headers, "Host");
    if (host.empty()) return Address();
    std::string address = "http://" + std::string(host);
    if (IsAddress(address)) return address;
    guestLog.Write(homes.Of(request), "Somebody looks for {}", Json(ShownText(host)).Print());
    return {};
}

bool GameServer::IsAddress(const std::string& text) {
    try {
        const Url url = Url::Parse(text);
        return text.starts_with("http") && url.path == "/" && text.find_first_of("?#") == text.npos;
    } catch (const std::invalid_argument&) {
        return false;
    }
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
    const std::string address = AddressFor(guest.request);
    const std::string home = homes.Of(guest.request);
    // Comes before anything is kept, so a refused guest leaves no line and no count behind.
    guest.refusal = FindRefusal(address, home);
    if (guest.refusal != 0) return;
    const std::string_view signIn = HeaderValue(guest.request.headers, "auth");
    lines.push_back(
        Make<GuestLine>(guest.socket, signIn.empty() ? tableMischief : menuMischief, guestLog, home));
    ++linesOfHomes[home];
    GuestLine& line = *lines.back();
    line.address = Url::Parse(address);
    if (signIn.empty()) {
        WelcomeToTable(line, Json::Parse(HeaderValue(guest.request.headers, "game")));
    } else {
        WelcomeToMenu(line, Json::Parse(signIn));
    }
    // Forget destroys the line, so a listener called after it would be left with a dead one.
    line.OnEnd.Add(this, &GameServer::Forget); // after all who know of it by now
}

// 0 if he may come in.
int GameServer::FindRefusal(const std::string& address, const std::string& home) {
    if (!isWithinReach) return 503;
    if (address.empty()) return badRequest;
    const auto there = linesOfHomes.find(home);
    // The count does not yet include the new line: with a limit of 256, the 256th comes in and the
    // 257th is refused.
    if (there == linesOfHomes.end() || there->second < mostLinesOfHome) return 0;
    guestLog.Write(home, "One home has {} lines, and gets no more", mostLinesOfHome);
    return tooMany;
}

void GameServer::WelcomeToMenu(GuestLine& line, const Json& signIn) {
    const PlayerAccount* account = accounts.FindByToken(signIn["token"].Text());
    if (!account) {
        line.Send(Json::Object().Add("code", NetworkCodes::reloginNeeded));
        return line.Dismiss();
    }
    // Set before the menu gets the line. The token is needed again in TellSettled, for the profile
    // sent there.
    line.accountId = account->id;
    line.token = signIn["token"].Text();
    line.phone = signIn["deviceHash"].Text();
    menu.Welcome(line);
}

// Tables raise this in the midst of their changes, before the account is saved. So only the id is
// passed on, and the account is looked up afresh later.
void GameServer::NoteSettled(const PlayerAccount& account) {
    Start(TellSettled(account.id));
}

// Who has gone to the menu meanwhile sees what it has brought. Whether he goes on in a tournament is known by
// the end of the frame.
Routine GameServer::TellSettled(std::string id) {
    co_await EndOfFrame();
    const PlayerAccount* account = AccountOf(id);
    // Who still has a line at a table gets nothing here, even if his menu line is open too.
    GuestLine* line = atTables.Find(id) ? nullptr : lobby.Find(id);
    if (account && line) line->Send(Profile::Own(*account, line->token));
}

void GameServer::WelcomeToTable(GuestLine& line, const Json& place) {
    const std::string roomId = place["roomId"].Text();
    const std::string accountId = place["userId"].Text();
    GameTable* table = tables.Find(roomId);
    Tournament* tournament = tournaments.Find(roomId);
    // A room that does not have this player is answered like one that does not exist.
    if (table && table->HasPlayer(accountId)) {
        line.accountId = accountId;
        table->Welcome(line);
    } else if (tournament && tournament->HasPlayer(accountId)) {
        line.accountId = accountId;
        tournament->Welcome(line);
    } else {
        line.Send(TableMessages::RoomNotFound());
        return line.Dismiss();
    }
    // The account id is only what the game claims so far; the line enters atTables once that is
    // proven. The listener is added before the proof is awaited, so as not to miss it.
    line.OnProven.Add(&atTables, &Lobby::Enter);
    line.AwaitProof();
}

void GameServer::Forget(GuestLine& line) {
    lastVisit = Clock::RealTime();
    // Looked up before the erasing, which destroys the line and its home with it.
    const auto there = linesOfHomes.find(line.home);
    // A line that is no longer in the list must not lower the count a second time.
    if (std::erase_if(lines, [&](const Own<GuestLine>& other) { return other.get() == &line; }) == 0) return;
    // Homes without lines are dropped, so the map does not grow with each address ever seen.
    if (--there->second == 0) linesOfHomes.erase(there);
}
