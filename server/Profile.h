#pragma once
#include "engine/text/Json.h"
#include "game/table/SimplePlayerInfo.h"
#include "server/GameRooms.h"
#include "server/PlayerAccount.h"

#include <string>

// What games are told about an account.
namespace Profile {

// To its own player, who may know everything.
Json Own(const PlayerAccount& account, const std::string& token);
Json OfAnother(const PlayerAccount& account);
// How far he has come with the ring of a room.
Json RingIn(const PlayerAccount& account, const GameRoom& room);
// At a table.
SimplePlayerInfo AtSeat(const PlayerAccount& account, int seat, bool isBot);

}
