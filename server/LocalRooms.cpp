#include "server/LocalRooms.h"

#include "engine/scene/Random.h"
#include "engine/text/Log.h"
#include "server/GameRooms.h"
#include "server/PlayerResults.h"
#include "server/Secret.h"
#include "server/ServerBots.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr std::size_t mostOpenRooms = 20;  // of one player, whose results may still come
constexpr std::int64_t shortestMatch = 10; // seconds
constexpr int highestWager = 250'000;      // the menu offers no dearer room for these games
// That somebody gains here in a day, more than he could in eight hours.
constexpr std::int64_t mostChips = 20'000'000;
constexpr std::int64_t mostExperience = 20'000;
constexpr int unknownError = 1;
constexpr int alreadyCounted = 2;

struct LocalRoom {
    std::string userId;
    std::string templateId;
    std::int64_t startedAt = 0;

    void Fields(FieldList& f) {
        f("userId", userId);
        f("templateId", templateId);
        f("startedAt", startedAt);
    }
};

LocalRoom Read(const StoredValues::Value& value) {
    LocalRoom room;
    Json::Read(std::get<std::string>(value), room);
    return room;
}

// Several rooms may be open, and their results come together; but he plays them one after the other. A match
// that has had no time counts as lost: his game would send a refused result again for ever. A moment that is
// yet to come was noted by an earlier run of the server, whose date was wrong: it tells nothing.
bool HadTime(PlayerAccount& account, const LocalRoom& room, std::int64_t now) {
    const auto ifKnown = [=](std::int64_t moment) { return moment > now ? 0 : moment; };
    const std::int64_t begin = std::max(ifKnown(room.startedAt), ifKnown(account.localMatchesEndedAt));
    const std::int64_t end = begin + shortestMatch;
    if (end > now) return false;
    account.localMatchesEndedAt = end;
    return true;
}

// The player's own game says how a match has ended, which can't be proven. So a day has its bounds.
std::int64_t& GainOfDay(PlayerAccount& account, std::string_view what) {
    ClaimTotal& gain = account.TotalOf(what);
    if (gain.day != ServerTime::Day()) gain = {gain.reason, ServerTime::Day()};
    return gain.amount;
}

std::int64_t PrizeOf(PlayerAccount& account, const GameRoom& room, std::int64_t wager, bool hasWon) {
    std::int64_t& gain = GainOfDay(account, "drawAndBlock/dominoChips");
    const std::int64_t left = mostChips - gain;
    const std::int64_t prize = hasWon ? std::min<std::int64_t>(room.Prize(), wager + left) : 0;
    gain += prize - wager;
    if (left > 0 && gain == mostChips)
        Log::Warning("{} has gained in Draw and Block what a day can bring", account.id);
    return prize;
}

void GiveExperience(PlayerAccount& account, bool hasWon) {
    std::int64_t& gain = GainOfDay(account, "drawAndBlock/xp");
    if (gain >= mostExperience) return;
    const std::int64_t before = account.xp;
    PlayerResults::GiveExperience(account, hasWon);
    gain += account.xp - before;
}

WebAnswer Error(int error) {
    return {Json::Object().Add("error", error).Print()};
}

Json Describe(const PlayerAccount& bot, int seat) {
    return Json::Object()
        .Add("Id", bot.id)
        .Add("firstName", bot.firstName)
        .Add("lastName", bot.lastName)
        .Add("index", seat)
        .Add("avatarId", bot.avatar)
        .Add("avatarUrl", "")
        .Add("dominoChips", bot.chips)
        .Add("level", bot.Level())
        .Add("isBot", true)
        .Add("activeAvatar", Json::Object().Add("_id", bot.avatar).Add("url", ""))
        .Add("country", bot.country);
}

}

// Those of players who have deleted their accounts are forgotten.
LocalRooms::LocalRooms(ServerStore& store, Accounts& accounts) : store(store), accounts(accounts) {
    std::vector<std::tuple<std::int64_t, std::string, std::string>> rooms;
    for (const auto& [roomId, value] : store.localRooms.All()) {
        const LocalRoom room = Read(value);
        rooms.emplace_back(room.startedAt, room.userId, roomId);
    }
    std::ranges::sort(rooms);
    for (const auto& [startedAt, userId, roomId] : rooms) {
        accounts.Find(userId) ? roomsOf[userId].push_back(roomId) : store.localRooms.Remove(roomId);
    }
}

WebAnswer LocalRooms::StartRoom(const WebRequest& request) {
    const GameRoom* offer = GameRoom::Find(request.Query("templateId"));
    const PlayerAccount* account = accounts.FindByToken(request.Query("token")); // his id is known to all
    // Who cannot pay the wager would have nothing to lose, and the whole prize to win.
    const bool isOpen = offer && account && !offer->isTournament && offer->wager <= highestWager &&
                        account->chips >= offer->wager;
    if (!isOpen) return Error(unknownError);

    const std::string roomId = Secret::New();
    const LocalRoom room{account->id, std::string(offer->templateId), clock.Seconds()};
    std::vector<std::string>& open = roomsOf[account->id];
    if (open.size() >= mostOpenRooms) Forget(room.userId, std::string(open.front()));
    open.push_back(roomId);
    store.localRooms.Set(roomId, Json::Write(room));

    Json players = Json::List();
    const std::vector<const PlayerAccount*> bots = ServerBots::ForTable({account->avatar});
    for (int seat = 1; seat < offer->players; ++seat) players.Add(Describe(*bots[seat], seat));
    return {Json::Object().Add("roomId", roomId).Add("players", players).Print()};
}

// A room is forgotten with its result, so that none counts twice.
WebAnswer LocalRooms::SaveResult(const WebRequest& request) {
    const std::string roomId = request.Query("roomId");
    const StoredValues::Value* kept = store.localRooms.Find(roomId);
    if (!kept) return Error(alreadyCounted);
    const LocalRoom room = Read(*kept);
    const GameRoom* offer = GameRoom::Find(room.templateId);
    PlayerAccount* account = accounts.Find(room.userId);

    const auto together = store.ChangeTogether();
    Forget(room.userId, roomId);
    if (!offer || !account) return Error(alreadyCounted);
    const std::int64_t wager = std::min<std::int64_t>(offer->wager, account->chips);
    const bool hadTime = HadTime(*account, room, clock.Seconds());
    const bool hasWon = hadTime && request.Query("isWinner") == "true";
    const std::int64_t prize = PrizeOf(*account, *offer, wager, hasWon);
    account->Credit("dominoChips", -wager);
    hasWon ? PlayerResults::CountWin(*account, prize) : PlayerResults::CountLoss(*account, wager);
    const bool hasLeft = request.Query("earnXp") == "False"; // who has seen its end gets experience
    if (hasLeft && !hasWon) PlayerResults::RefundLeaver(*account, wager);
    if (hadTime) PlayerResults::CountRound(*account); // it had at least one, and no more is told of it
    if (hadTime && request.Query("earnXp") == "True") GiveExperience(*account, hasWon);
    accounts.Save(*account);
    return {Json::Object().Add("code", 0).Print()};
}

void LocalRooms::Forget(const std::string& userId, const std::string& roomId) {
    store.localRooms.Remove(roomId);
    std::erase(roomsOf[userId], roomId);
}
