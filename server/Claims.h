#pragma once
#include "server/PlayerAccount.h"
#include "server/RequestBody.h"

#include <cstdint>
#include <string>
#include <string_view>

// What a player's game claims for him outside of matches with others: prizes of its small games, videos, new
// levels. It decides them itself, so the server pays only what this game can have given.
namespace Claims {

constexpr std::int64_t secondsOfVideo = 5; // that the game shows one at least

// He may ask for it again later: after so many seconds, if that is known.
struct NotYet : Refusal {
    explicit NotYet(const std::string& reason, std::int64_t seconds = 0)
        : Refusal(reason),
          seconds(seconds) {}

    std::int64_t seconds;
};

// Throws a Refusal if there is no such prize. A claim with an id is paid once, however often it
// comes.
void Take(PlayerAccount& account, std::string_view type, std::int64_t amount, std::string_view reason,
          const std::string& id);
// The free one of the day goes first. Throws a Refusal if he has too few. With an id they are taken once.
void SpendTokens(PlayerAccount& account, std::int64_t amount, const std::string& id);

}
