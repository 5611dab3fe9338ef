/*
 * Seats a player at a table with bots and then puts a chosen position before him, so that a test
 * starts from known tiles. SitDown has to come first, because SetTable writes into the running
 * match and then has the level take it over.
 */
#pragma once
#include "game/core/MatchAlone.h"
#include "game/data/IDataService.h"
#include "game/match/level/Level.h"
#include "game/table/MatchData.h"
#include "tests/game/core/StartingGame.h"

#include <vector>

// A player who sits at a table with bots, as with `./play --match`.
struct AtTable : StartingGame {
    static constexpr double frameSeconds = 1 / 30.0;

    static void SitDown(const MatchAlone& match) {
        const AsyncResult<> hasBegun;
        Routines::StartFree(MatchAlone::Begin(match, hasBegun));
        // Waits for at most 1000 frames, about 33 seconds of game time, so a match that never
        // begins fails below instead of hanging.
        for (int i = 0; i < 1000 && hasBegun.IsPending(); ++i) Frames::Run(frameSeconds);
        ASSERT_TRUE(hasBegun.IsDone());
    }

    // 6-6 lies there, and the two players have these hands. The bot does nothing by itself.
    static void SetTable(const std::vector<Bone>& own, const std::vector<Bone>& others, bool isMyTurn,
                         int points = 0) {
        MatchData& match = Match();
        match.table.Reset();
        match.table.AddBone({{6, 6}});
        match.table.RestructureTrain();
        match.players[0].SetBones(own);
        match.players[1].SetBones(others);
        for (SimplePlayerInfo& player : match.players) player.statisticsPoints = points;
        match.boneyard = {{5, 5}};
        match.pointsToWinAmount = 100;
        match.currentMove.reset();
        match.gameWinnerId.clear();
        match.currentPlayerIndex = isMyTurn ? match.myPlayerIndex : 1 - match.myPlayerIndex;
        // Has to follow the line above, since the current player is looked up by that index.
        match.nowTurnBy = match.CurrentPlayerInfo().Id;
        Level::I->LeaverGotTableInfo();
        Run(2);
    }

    static MatchData& Match() { return Services::Get<IDataService>()->Match(); }
};
