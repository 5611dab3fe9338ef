#pragma once
#include "engine/text/Json.h"
#include "game/table/MatchData.h"

#include <string>
#include <string_view>

// How a table is told to the games of its players.
namespace TableMessages {

// What a game hears that has come: that the players look at how a round ended, if they do; or that its room
// is gone.
Json RoomIsOk(bool isPaused);
Json RoomNotFound();

// An event with the whole table in it.
Json WithTable(std::string_view event, const MatchData& match);
Json MatchStart(const MatchData& match, const std::string& roomId);
Json MatchEnd(const MatchData& match);
// A move of another player, with the table after it.
Json Turn(const TurnDescription& move, const MatchData& match);
Json PlayerLeft(const SimplePlayerInfo& player);
Json BonusCollected(std::int64_t bonus);
Json RematchRejected(const SimplePlayerInfo& player);
// The table in short names, for a game that has lost track of it.
Json ShortTable(const MatchData& match);

}
