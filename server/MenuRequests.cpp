#include "server/MenuRequests.h"

#include "engine/text/Log.h"
#include "server/Profile.h"
#include "server/Secret.h"
#include "server/ServerBots.h"

#include <algorithm>

namespace {

Json Accepted() {
    return Json::Object().Add("code", 0);
}

Json RingOf(const PlayerAccount& account, const GameRoom& room) {
    const auto ring = std::ranges::find(account.rings, room.ring, &RingProgress::id);
    return Json::Object()
        .Add("id", room.ring)
        .Add("gamesTotal", GameRoom::winsForRing)
        .Add("gamesWon", ring == account.rings.end() ? 0 : ring->gamesWon);
}

Json OfferOf(const PlayerAccount& account, const GameRoom& room) {
    const Json ring = RingOf(account, room);
    return Json::Object()
        .Add("_id", room.templateId)
        .Add("name", room.name)
        .Add("wager", room.wager)
        .Add("prizeMultiplier", room.PrizeMultiplier())
        .Add("pointsToWinAmount", room.pointsToWin)
        .Add("neededPlayersAmount", room.players)
        .Add("isTournament", false)
        .Add("ring", ring)
        .Add("rings", Json::List().Add(ring))
        .Add("isAvailable", true);
}

}

struct MenuRequests::Operation {
    std::string_view name;
    Json (MenuRequests::*run)(Asker& asker, const RequestBody& body);
};

MenuRequests::MenuRequests(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker)
    : accounts(accounts),
      lobby(lobby),
      matchmaker(matchmaker) {}

void MenuRequests::Welcome(GuestLine& line) {
    lobby.Enter(line);
    line.OnRequest.Add(this, &MenuRequests::Answer);
}

void MenuRequests::Answer(GuestLine& line, const Json& request) {
    static constexpr Operation operations[] = {
        {"profile", &MenuRequests::TellProfile},     {"rooms", &MenuRequests::TellRooms},
        {"chooseRoom", &MenuRequests::ChooseRoom},   {"matchmakingLeave", &MenuRequests::LeaveMatchmaking},
        {"countryCode", &MenuRequests::KeepCountry},
    };
    const std::string name = request["msg"].Text();
    if (name == "closeMe") return line.Close("closeMe");
    try {
        const auto operation = std::ranges::find(operations, name, &Operation::name);
        if (operation == std::end(operations)) throw Refusal("there is no such request");
        PlayerAccount* account = accounts.Find(line.accountId);
        const std::string token = request["token"].Text();
        if (!account || accounts.FindByToken(token) != account) throw Refusal("the token is not his");
        Asker asker{*account, token, line};
        const Json reply = (this->*operation->run)(asker, RequestBody(request));
        if (!reply.IsMissing()) line.Reply(request, reply);
    } catch (const Refusal& refusal) {
        Log::Warning("{}: \"{}\" is refused: {}", line.Path(), name, refusal.what());
        line.Reply(request, Json::Object().Add("code", refusal.code));
    }
}

Json MenuRequests::TellProfile(Asker& asker, const RequestBody& body) {
    const std::string id = body.TextOr("id", asker.account.id);
    if (id == asker.account.id) {
        if (body.TruthOr("isTutorialPassed", false) && !asker.account.isTutorialPassed) {
            asker.account.isTutorialPassed = true;
            accounts.Save(asker.account);
        }
        return Profile::Own(asker.account, asker.token).Add("code", 0);
    }
    const auto bot = std::ranges::find(ServerBots::All(), id, &PlayerAccount::id);
    const PlayerAccount* other = bot == ServerBots::All().end() ? accounts.Find(id) : &*bot;
    if (!other) throw Refusal("there is no such player");
    return Profile::OfAnother(*other).Add("code", 0);
}

Json MenuRequests::TellRooms(Asker& asker, const RequestBody&) {
    Json offers = Json::List();
    for (const GameRoom& room : GameRoom::All()) offers.Add(OfferOf(asker.account, room));
    return Accepted().Add("data", offers);
}

Json MenuRequests::ChooseRoom(Asker& asker, const RequestBody& body) {
    const GameRoom* room = GameRoom::Find(body.Text("templateId"));
    if (!room) throw Refusal("there is no such room");
    if (asker.account.chips < room->wager) throw Refusal("he has too few chips");
    asker.account.templateId = room->templateId;
    accounts.Save(asker.account);
    matchmaker.Join(asker.account, *room);
    return Accepted();
}

Json MenuRequests::LeaveMatchmaking(Asker& asker, const RequestBody&) {
    matchmaker.Leave(asker.account.id);
    return Accepted();
}

Json MenuRequests::KeepCountry(Asker& asker, const RequestBody& body) {
    const std::string code = body.Text("code");
    if (code.size() != 2) throw Refusal("it is no country's code");
    asker.account.country = code;
    accounts.Save(asker.account);
    return Accepted();
}
