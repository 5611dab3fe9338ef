#pragma once
#include "engine/text/Json.h"
#include "server/GameRooms.h"
#include "server/PlayerAccount.h"

// What matches bring a player: chips, experience, rings, and the missions of the day, whose rewards come by
// themselves.
namespace PlayerResults {

void CountRound(PlayerAccount& account);
// With the whole prize: the wager has been paid before.
void CountWin(PlayerAccount& account, std::int64_t prize);
void GivePrize(PlayerAccount& account, std::int64_t prize);
// With the wager that he has paid, which he may get back.
void CountLoss(PlayerAccount& account, std::int64_t wager);
void CountForfeit(PlayerAccount& account);
// Who leaves a match before its end may get back another part of the wager.
void RefundLeaver(PlayerAccount& account, std::int64_t wager);
// If the room has one.
void CountForRing(PlayerAccount& account, const GameRoom& room);
void GiveExperience(PlayerAccount& account, bool hasWon);
// What the bonus of the day adds to a match of All Fives: experience, or chips to its prize. Tells how much.
int GiveDayBonus(PlayerAccount& account, int prize, bool hasWon);

// From the first time on that his game asks, they are rewarded: without it no chips come out of nowhere.
Json Missions(PlayerAccount& account);

}
