#include "server/PlayerResults.h"

#include "server/DayBonus.h"

#include <algorithm>
#include <utility>

namespace {

// A video after a lost match brings back half of a low wager, and a tenth of a high one; between them as much
// as any video brings. So two players who lose to each other in turn don't make chips: the house keeps a
// tenth.
std::int64_t RefundOf(std::int64_t wager) {
    constexpr std::int64_t ofAnyVideo = 1'200;
    return std::max(std::min(wager / 2, ofAnyVideo), wager / 10);
}

int XpOf(bool hasWon) {
    return hasWon ? 100 : 25;
}

// In the order in which games show them.
struct Mission {
    std::int64_t (*progress)(const PlayerDay& day);
    std::int64_t goal;
    int chips;
};
constexpr Mission missions[] = {
    {[](const PlayerDay& day) -> std::int64_t { return day.rounds; }, 5, 100},
    {[](const PlayerDay& day) -> std::int64_t { return day.wins; }, 2, 200},
    {[](const PlayerDay& day) { return day.chipsWon; }, 500, 300},
};

// Counts something for the day. What that completes is rewarded, if his game tells of missions.
template<class Change>
void ChangeDay(PlayerAccount& account, Change change) {
    const PlayerDay before = account.Today();
    account.lastDay = before;
    account.lastLeadersDay = account.TodayAmongLeaders();
    change(account.lastDay);
    change(account.lastLeadersDay);
    if (!account.hasMissions) return;
    for (const Mission& mission : missions) {
        const bool wasDone = mission.progress(before) >= mission.goal;
        if (!wasDone && mission.progress(account.lastDay) >= mission.goal)
            account.Credit("dominoChips", mission.chips);
    }
}

}

void PlayerResults::CountRound(PlayerAccount& account) {
    ChangeDay(account, [](PlayerDay& day) { ++day.rounds; });
}

void PlayerResults::CountWin(PlayerAccount& account, std::int64_t prize) {
    ChangeDay(account, [](PlayerDay& day) { ++day.wins; });
    ++account.wins;
    ++account.smallGames; // for a video he may scratch a card
    GivePrize(account, prize);
}

void PlayerResults::GivePrize(PlayerAccount& account, std::int64_t prize) {
    ChangeDay(account, [=](PlayerDay& day) { day.chipsWon += prize; });
    account.Credit("dominoChips", prize);
}

void PlayerResults::CountLoss(PlayerAccount& account, std::int64_t wager) {
    ChangeDay(account, [](PlayerDay& day) { ++day.losses; });
    ++account.losses;
    account.refund = RefundOf(wager);
}

void PlayerResults::CountForfeit(PlayerAccount& account) {
    ChangeDay(account, [](PlayerDay& day) { ++day.forfeits; });
    ++account.forfeits;
}

void PlayerResults::RefundLeaver(PlayerAccount& account, std::int64_t wager) {
    constexpr std::int64_t most = 2'400;
    account.refund = std::min(wager / 2, most);
}

void PlayerResults::CountForRing(PlayerAccount& account, const GameRoom& room) {
    if (room.ring.empty()) return;
    auto ring = std::ranges::find(account.rings, room.ring, &RingProgress::id);
    if (ring == account.rings.end()) ring = account.rings.insert(ring, {std::string(room.ring)});
    ring->gamesWon = std::min(ring->gamesWon + 1, GameRoom::winsForRing);
}

void PlayerResults::GiveExperience(PlayerAccount& account, bool hasWon) {
    account.Credit("xp", XpOf(hasWon));
}

int PlayerResults::GiveDayBonus(PlayerAccount& account, int prize, bool hasWon) {
    const int xp = DayBonus::ForExperience(XpOf(hasWon));
    const int chips = hasWon ? DayBonus::ForWin(prize) : 0;
    account.Credit("xp", xp);
    account.Credit("dominoChips", chips);
    return std::max(xp, chips);
}

Json PlayerResults::Missions(PlayerAccount& account) {
    const bool isFirstTime = !std::exchange(account.hasMissions, true);
    Json list = Json::List();
    for (const Mission& mission : missions) {
        const std::int64_t progress = std::min(mission.progress(account.Today()), mission.goal);
        if (isFirstTime && progress == mission.goal) account.Credit("dominoChips", mission.chips);
        list.Add(Json::Object()
                     .Add("type", &mission - missions)
                     .Add("progress", progress)
                     .Add("goal", mission.goal)
                     .Add("isClaimed", progress == mission.goal)
                     .Add("reward", Json::Object().Add("dominoChipsAmount", mission.chips)));
    }
    return list;
}
