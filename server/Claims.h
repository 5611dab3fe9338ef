#pragma once
#include "server/PlayerAccount.h"
#include "server/RequestBody.h"

#include <string>
#include <string_view>

// What a player's game claims for him outside of matches: prizes of its small games, adverts, new levels. It
// decides them itself, so each reason has its bounds, and what goes beyond them is not given.
namespace Claims {

// He may ask for it again on another day.
struct NotToday : Refusal {
    using Refusal::Refusal;
};

// Throws a Refusal if there is no such thing or reason. A claim with an id is paid once, however often it
// comes.
void Take(PlayerAccount& account, std::string_view type, std::int64_t amount, std::string_view reason,
          const std::string& id);
// The free one of the day goes first. Throws a Refusal if he has too few. With an id they are taken once.
void SpendTokens(PlayerAccount& account, std::int64_t amount, const std::string& id);

}
