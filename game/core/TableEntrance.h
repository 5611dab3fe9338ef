#pragma once
#include "engine/scene/AsyncResult.h"

class IDataService;
class MatchmakingWindow;
class RoomData;
struct RoomFromServerData;

// What all ways to a table have in common.

AsyncResult<> LoadTable();
// The screen stays on from here.
void LeaveForTable();

// Makes it the one that the server offers.
void TakeRoom(RoomData& room, const RoomFromServerData& offered);
// Whatever was played last, or only looked at: on the server it is All Fives among people.
void PrepareServerMatch(IDataService& dataService);

// What a player sees until the match begins.
MatchmakingWindow& Matchmaking();
// Opens it for a match on the server.
void OpenMatchmaking(const RoomData& room, bool isChallenge = false);
// Until the server has found a table and the stakes have flown. False if the search has ended before.
RoutineOf<bool> WaitForServerMatch();
// Until the table for a match against bots is there. The stakes have not flown yet.
Routine WaitForLocalTable(int playersCount);
// The match begins.
void EndMatchmaking();

// Against the strongest bot, for nothing.
void PrepareTutorialRoom(IDataService& dataService);
