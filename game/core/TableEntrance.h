#pragma once
#include "engine/scene/AsyncResult.h"

class MatchmakingWindow;
class RoomData;

// What all ways to a table have in common.

AsyncResult<> LoadTable();
// The screen stays on from here.
void LeaveForTable();

// What a player sees until the match begins.
MatchmakingWindow& Matchmaking();
// Opens it for a match on the server.
void OpenMatchmaking(const RoomData& room, bool isChallenge = false);
// Until the tiles are dealt and the stakes have flown. False if the search has ended before.
RoutineOf<bool> WaitForServerMatch();
// The player sees the table. A match that has begun without him is described anew.
void BeginServerMatch();
// Until the table for a match against bots is there. The stakes have not flown yet.
Routine WaitForLocalTable(int playersCount);
// The match begins.
void EndMatchmaking();
