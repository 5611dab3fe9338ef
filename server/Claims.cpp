#include "server/Claims.h"

#include "game/data/player/LevelGift.h"
#include "server/RequestBody.h"
#include "server/ServerTime.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace {

constexpr std::size_t longestId = 64;
constexpr std::size_t mostPaidIds =
    200; // a game repeats those of which it has not heard, and has few of them

constexpr std::string_view tutorial = "tutorial";
constexpr std::int64_t tutorialChips = 2'000;
constexpr std::string_view newLevel = "newLevel";
constexpr std::int64_t longestJourney = 30; // days without a line, of which the phone keeps all matches

// Where a prize comes from, and so what there is to show for it.
enum class Source : std::uint8_t {
    Video,     // the time since the account began
    SmallGame, // a token that was spent, or a match that was won before the card
    Alone,     // matches without a line, whose winnings add up on the phone
    Message,   // of the team, of which each player gets one
};

// The highest prize of each kind that this game gives outside of matches with others. What a day brings of it
// at most is more than an eager player wins and watches, and what still lies above that comes on the next
// day.
struct Prize {
    std::string_view reason;
    std::string_view type;
    Source source;
    std::int64_t highest;
    std::int64_t ofDay = 0;
};
constexpr Prize prizes[] = {
    {"ad", "dominoChips", Source::Video, 9'400, 200'000},
    {"ad", "token", Source::Video, 1, 50},
    {"freeChipsRouletteView", "dominoChips", Source::Video, 1'000, 20'000},
    {"beforeMatchmakingSpinwheel", "dominoChips", Source::Video, 25'000, 250'000},
    {"beforeMatchmakingSpinwheel", "goldBones", Source::Video, 1, 10},
    {"beforeMatchmakingSpinwheel", "token", Source::Video, 1, 15},

    {"spinwheel", "dominoChips", Source::SmallGame, 5'000, 60'000},
    {"spinwheel", "goldBones", Source::SmallGame, 3, 40},
    {"spinwheel", "token", Source::SmallGame, 2, 20},
    {"hilo", "dominoChips", Source::SmallGame, 5'000, 60'000},
    {"scratcher", "dominoChips", Source::SmallGame, 5'000, 100'000},

    {"offlineGame", "dominoChips", Source::Alone, 20'000, 20'000},
    {"offlineGame", "xp", Source::Alone, 20'000, 20'000},

    {"apologizesPushNotifications", "dominoChips", Source::Message, 1'000},
    {"apologizesPushNotifications", "token", Source::Message, 20},
};

const Prize& Find(std::string_view reason, std::string_view type) {
    const auto prize = std::ranges::find_if(
        prizes, [=](const Prize& each) { return each.reason == reason && each.type == type; });
    if (prize == std::end(prizes)) throw Refusal("there is no such prize");
    return *prize;
}

// For all levels that he has reached: his game may tell him of several at once.
std::int64_t OfLevels(const PlayerAccount& account, std::string_view type) {
    constexpr std::int64_t goldBones = 3;
    std::int64_t all = 0;
    for (std::int64_t level = 2; level <= account.Level(); ++level) {
        if (type == "dominoChips") all += ChipsForLevel(static_cast<int>(level));
        if (type == "goldBones") all += goldBones;
    }
    return all;
}

std::string KeyOf(std::string_view reason, std::string_view type) {
    return fmt::format("{}/{}", reason, type);
}

// Of what comes once, as much as he has not had yet.
std::int64_t TakeRest(PlayerAccount& account, std::string_view type, std::int64_t amount,
                      std::string_view reason, std::int64_t all) {
    std::int64_t& had = account.TotalOf(KeyOf(reason, type)).amount;
    const std::int64_t allowed = std::clamp<std::int64_t>(all - had, 0, amount);
    had += allowed;
    return allowed;
}

// Whoever has had more than a day brings waits until it is made up for. So nothing that a phone has kept is
// cut, and nobody gets more of it in the long run.
std::int64_t TakeOfDay(PlayerAccount& account, std::int64_t amount, const Prize& prize) {
    ClaimTotal& total = account.TotalOf(KeyOf(prize.reason, prize.type));
    const std::int64_t days = std::max<std::int64_t>(0, ServerTime::Day() - total.day);
    total.amount = std::max<std::int64_t>(0, total.amount - prize.ofDay * days);
    total.day = ServerTime::Day();
    if (total.amount >= prize.ofDay) throw Claims::NotYet("it is too much for today");
    const bool addsUp = prize.source == Source::Alone;
    const std::int64_t highest = prize.highest * (addsUp ? std::min(1 + days, longestJourney) : 1);
    const std::int64_t allowed = std::min(amount, highest);
    total.amount += allowed;
    return allowed;
}

// Each has had its time, as if he had watched one after the other since his account began. One of them may
// bring its own chips and those of the place that has shown it.
std::int64_t TakeOfVideo(PlayerAccount& account, std::int64_t amount, const Prize& prize) {
    const bool comesInTwo = prize.reason == "ad" && prize.type == "dominoChips";
    const std::int64_t end = account.videosEndedAt + Claims::secondsOfVideo / (comesInTwo ? 2 : 1);
    const std::int64_t early = end - ServerTime::Seconds();
    if (early > 0) throw Claims::NotYet("the video cannot have ended", early);
    const std::int64_t allowed = TakeOfDay(account, amount, prize);
    account.videosEndedAt = end;
    return allowed;
}

// His game may claim it before the table knows that he has left.
std::int64_t TakeRefund(PlayerAccount& account, std::int64_t amount) {
    if (account.refund == 0 && !account.roomId.empty()) throw Claims::NotYet("his match is not over");
    return std::min(amount, std::exchange(account.refund, 0));
}

// The match may be one of Draw or Block whose result is still on its way.
std::int64_t TakeOfSmallGame(PlayerAccount& account, std::int64_t amount, const Prize& prize) {
    if (account.smallGames == 0) throw Claims::NotYet("he has not played for it");
    const std::int64_t allowed = TakeOfDay(account, amount, prize);
    --account.smallGames;
    return allowed;
}

std::int64_t TakePrize(PlayerAccount& account, std::int64_t amount, const Prize& prize) {
    if (prize.source == Source::Message) {
        if (std::exchange(account.hasApology, true)) throw Refusal("he has had it already");
        return std::min(amount, prize.highest);
    }
    if (prize.source == Source::Video) return TakeOfVideo(account, amount, prize);
    if (prize.source == Source::SmallGame) return TakeOfSmallGame(account, amount, prize);
    return TakeOfDay(account, amount, prize);
}

// As much of it as he may still have.
std::int64_t Allow(PlayerAccount& account, std::string_view type, std::int64_t amount,
                   std::string_view reason) {
    if (reason == "debug") return amount;
    if (reason == "matchResultRefund" && type == "dominoChips") return TakeRefund(account, amount);
    if (reason == newLevel) return TakeRest(account, type, amount, reason, OfLevels(account, type));
    if (reason == tutorial && type == "dominoChips")
        return TakeRest(account, type, amount, reason, tutorialChips);
    return TakePrize(account, amount, Find(reason, type));
}

void Pay(PlayerAccount& account, std::string_view type, std::int64_t amount, std::string_view reason) {
    if (!account.Purse(type)) throw Refusal("there is no such thing to win");
    const bool isLoss = amount < 0;
    if (isLoss && (type != "dominoChips" || reason != "offlineGame")) throw Refusal("nothing is lost there");
    account.Credit(type, isLoss ? amount : Allow(account, type, amount, reason));
}

// A game repeats what has an id until it hears of it.
template<class Act>
void DoOnce(PlayerAccount& account, const std::string& id, Act act) {
    std::vector<std::string>& done = account.paidClaims;
    if (id.size() > longestId) throw Refusal("it is no id");
    if (std::ranges::find(done, id) != done.end()) return;
    act();
    if (id.empty()) return;
    done.push_back(id);
    if (done.size() > mostPaidIds) done.erase(done.begin());
}

}

void Claims::Take(PlayerAccount& account, std::string_view type, std::int64_t amount, std::string_view reason,
                  const std::string& id) {
    DoOnce(account, id, [&] { Pay(account, type, amount, reason); });
}

void Claims::SpendTokens(PlayerAccount& account, std::int64_t amount, const std::string& id) {
    DoOnce(account, id.empty() ? id : "token " + id, [&] {
        if (amount == 1 && account.HasFreeToken()) {
            account.freeTokenUsedAt = ServerTime::Seconds();
        } else if (account.tokens >= amount) {
            account.Credit("token", -amount);
        } else {
            throw Refusal("he has too few tokens");
        }
        account.smallGames += amount;
    });
}
