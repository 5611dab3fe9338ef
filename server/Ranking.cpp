/*
 * Sorts players and bots by chips, either by all that they own or by those won on the
 * leaderboards' current day, and gives the result out in pages. Page takes its order from
 * PlayersBy, which keeps one sorted list for each type and calls Sort only when that list is too
 * old. The lists hold pointers to accounts, not copies, so rows show current numbers in a slightly
 * older order. Forget must therefore be called before an account goes away.
 */
#include "server/Ranking.h"

#include "engine/scene/Clock.h"
#include "server/ServerBots.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::size_t pageSize = 30;

// So long a list is good for whoever asks: many may ask at once, and players win all the time. Everybody
// waits while it is sorted, so with more players it is good for longer.
constexpr double secondsOfList = 1;
constexpr double playersForSecond = 20'000;

Json Row(const PlayerAccount& account, std::size_t rank, const Lobby& lobby) {
    const PlayerDay today = account.TodayAmongLeaders();
    return Json::Object()
        .Add("_id", account.id)
        .Add("avatarUrl", "")
        .Add("avatarId", account.avatar)
        .Add("level", account.Level())
        .Add("rank", rank)
        .Add("firstName", account.firstName)
        .Add("lastName", account.lastName)
        .Add("isOnline", lobby.Find(account.id) != nullptr)
        .Add("country", account.country)
        .Add("wins", account.wins)
        .Add("winsDaily", today.wins)
        .Add("losses", account.losses)
        .Add("lossesDaily", today.losses)
        .Add("forfeits", account.forfeits)
        .Add("forfeitsDaily", today.forfeits)
        .Add("dominoChipsAmount", account.chips)
        .Add("dominoChipsAmountDaily", today.chipsWon)
        .Add("goldBonesAmount", account.goldBones)
        .Add("activeBone", account.tileSkin)
        .Add("vip", false);
}

}

Json Ranking::Page(const PlayerAccount& asker, Type type, std::size_t offset) {
    const Players& players = PlayersBy(type);
    const auto own = std::ranges::find(players, &asker);
    // Ranks count from 1, and 0 means that he isn't in the list, for instance because he has no
    // chips. He is found by address, so the asker must be the stored account itself, not a copy.
    const std::size_t rank = own == players.end() ? 0 : static_cast<std::size_t>(own - players.begin()) + 1;
    const bool isFirstPage = offset == 0;
    Json first = Json::List();
    if (isFirstPage) first.Add(Row(asker, rank, lobby));
    Json page = Json::List();
    for (std::size_t place = offset; place < players.size() && page.Elements().size() < pageSize; ++place) {
        // On the first page his row already stands in first. At rank 5 he is left out here, and
        // the page holds ranks 1 to 31 without him.
        if (!isFirstPage || players[place] != &asker) page.Add(Row(*players[place], place + 1, lobby));
    }
    return Json::Object().Add("totalPlayers", players.size()).Add("first", first).Add("other", page);
}

const Ranking::Players& Ranking::PlayersBy(Type type) {
    List& list = lists[type == Type::World ? 0 : 1];
    if (Clock::RealTime() < list.end) return list.players;
    // With 50,000 accounts a list is good for 1 + 2.5 = 3.5 seconds.
    const double seconds = secondsOfList + static_cast<double>(accounts.All().size()) / playersForSecond;
    // The list is sorted before the clock is read, so the time that sorting takes doesn't shorten
    // its life.
    list = {Sort(type), Clock::RealTime() + seconds};
    return list.players;
}

void Ranking::Forget(const PlayerAccount& account) {
    // Both lists may hold him. A new sort would bring him back for as long as he is among the
    // accounts.
    for (List& list : lists) std::erase(list.players, &account);
}

Ranking::Players Ranking::Sort(Type type) const {
    std::vector<std::pair<std::int64_t, const PlayerAccount*>> byChips;
    const auto add = [&](const PlayerAccount& account) {
        const std::int64_t chips = type == Type::World ? account.chips : account.TodayAmongLeaders().chipsWon;
        // Who has nothing is neither ranked nor counted in totalPlayers; in the daily list, that
        // includes those who haven't played today.
        if (chips != 0) byChips.emplace_back(chips, &account);
    };
    for (const auto& [id, account] : accounts.All()) add(account);
    for (const PlayerAccount& bot : ServerBots::All()) add(bot);
    // Chips are compared alone, and equals keep the order in which they were added, so players
    // come before bots.
    std::ranges::stable_sort(byChips, std::greater(), [](const auto& place) { return place.first; });
    Players players;
    for (const auto& [chips, account] : byChips) players.push_back(account);
    return players;
}
