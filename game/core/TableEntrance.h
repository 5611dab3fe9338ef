#pragma once
#include "engine/scene/AsyncResult.h"

class IDataService;
class MatchmakingWindow;
class RoomData;

// What all ways to a table have in common.

AsyncResult<> LoadTable();
bool IsForTwo(const RoomData& room);

// What a player sees until the match begins.
MatchmakingWindow& Matchmaking();
// Once the server has found a table and the stakes have flown.
Routine WaitForServerMatch();
// The match begins.
void EndMatchmaking();

// Against the strongest bot, for nothing.
void PrepareTutorialRoom(IDataService& dataService);
