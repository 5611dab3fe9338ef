#pragma once
#include "engine/text/Json.h"
#include "server/GameRooms.h"
#include "server/PlayerAccount.h"

// What matches bring a player: chips, experience, rings, and the missions of the day, whose rewards come by
// themselves.
namespace PlayerResults {

void CountRound(PlayerAccount& account);
// With the whole prize: the wager has been paid before.
void CountWin(PlayerAccount& account, const GameRoom& room);
void CountLoss(PlayerAccount& account);
void CountForfeit(PlayerAccount& account);
void CountForRing(PlayerAccount& account, const GameRoom& room);
// Tells how much of it was a bonus.
int GiveExperience(PlayerAccount& account, bool hasWon);

Json Missions(const PlayerAccount& account);

}
