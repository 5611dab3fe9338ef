#include "server/Ranking.h"

#include "server/ServerBots.h"

#include <algorithm>

namespace {

constexpr std::size_t pageSize = 30;

std::vector<const PlayerAccount*> SortedPlayers(const Accounts& accounts, Ranking::Type type) {
    const auto chipsOf = [=](const PlayerAccount* account) {
        return type == Ranking::Type::World ? account->chips : account->TodayAmongLeaders().chipsWon;
    };
    std::vector<const PlayerAccount*> players;
    for (const auto& [id, account] : accounts.All()) players.push_back(&account);
    for (const PlayerAccount& bot : ServerBots::All()) players.push_back(&bot);
    std::erase_if(players, [&](const PlayerAccount* account) { return chipsOf(account) == 0; });
    std::ranges::stable_sort(players, std::greater(), chipsOf);
    return players;
}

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

Json Ranking::Page(const Accounts& accounts, const Lobby& lobby, const PlayerAccount& asker, Type type,
                   std::size_t offset) {
    const std::vector<const PlayerAccount*> players = SortedPlayers(accounts, type);
    const auto own = std::ranges::find(players, &asker);
    const std::size_t rank = own == players.end() ? 0 : static_cast<std::size_t>(own - players.begin()) + 1;
    const bool isFirstPage = offset == 0;
    Json first = Json::List();
    if (isFirstPage) first.Add(Row(asker, rank, lobby));
    Json page = Json::List();
    for (std::size_t place = offset; place < players.size() && page.Elements().size() < pageSize; ++place) {
        if (!isFirstPage || players[place] != &asker) page.Add(Row(*players[place], place + 1, lobby));
    }
    return Json::Object().Add("totalPlayers", players.size()).Add("first", first).Add("other", page);
}
