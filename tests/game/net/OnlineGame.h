/*
 * Plays real matches between the game and a GameServer and checks on the way that both have the
 * same table. Everything passes through WaitUntil: after each frame it sends the table's address
 * over the line, lets the referee look and, when the player can move in a network match, compares
 * what the game shows with what the server has stored. A test opens the game, or the menu with an
 * existing account, and then waits for what it expects. Moves seen on the line are kept until the
 * table is empty again, so that a lost one is noticed.
 */
#pragma once
#include "engine/store/Preferences.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/match/SelfPlayer.h"
#include "game/net/NetworkService.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/ui/DialogManager.h"
#include "server/GameServer.h"
#include "tests/game/core/StartingGame.h"
#include "tests/game/match/Referee.h"
#include "tests/game/net/CutLine.h"
#include "tests/server/ScriptedPlayer.h"

#include <gmock/gmock.h>

// The whole game against the game's server, on one clock. Between it and the table there is a bad line.
class OnlineGame : public StartingGame {
protected:
    static constexpr double frameSeconds = 1 / 30.0;

    OnlineGame() { line->OnMove.Add(this, &OnlineGame::NoteMove); }

    void OpenGame() {
        InitServer::Setting().address = entrance;
        Begin();
        player = Make<SelfPlayer>();
    }
    // As a player who has an account already.
    void OpenMenu(Own<ScriptedPlayer> me) {
        ASSERT_TRUE(WaitUntil(5, [&] { return me->main && me->main->IsOpen(); }));
        me->Ask("profile", Json::Object().Add("isTutorialPassed", true)); // else the first match begins
        // Copied because the scripted player is destroyed two lines below, before the game takes
        // over the account. An ASSERT that fails in here ends just this method, not the test.
        const std::string token = me->token;
        SocialWrapperBase::SaveInternal(me->key, me->id, token);
        me = nullptr;
        OpenGame();
        Data().User().SetServerTokenForOffline(token);
        Data().Tutorial().Tutorial.Set(TutorialType::FirstEnterMainMenuAndGetRewardedChips, true);
        ASSERT_TRUE(
            WaitUntil(20, [&] { return MainManager::I && MainManager::I->State() == GameState::MainMenu; }));
        Wait(5);
        DialogManager::Instance->CloseAllOpenDialogs(); // the day's news
        Wait(5);                                        // he gets his first chips
    }
    void KillGame() {
        line->Cut();
        // The player goes before the game that he plays in.
        player = nullptr;
        StartingGame::KillGame();
    }

    // Time is counted in frames, not by a real clock. The condition is tested before each frame,
    // so one that holds already costs none, and even with 0 seconds one frame runs before the
    // answer is false.
    template<class Condition>
    bool WaitUntil(double seconds, Condition condition) {
        for (double time = 0; !condition(); time += frameSeconds) {
            if (time > seconds) return false;
            Frames::Run(frameSeconds);
            LeadOverLine();
            // An empty train means that a new round begins, and the bones noted in the last one
            // need not be on it.
            if (Services::Get<IDataService>() && Data().Match().table.Train().empty()) laid.clear();
            // The referee stands first so that he watches each frame, whatever the other
            // conditions say.
            if (referee.Watch() && CanPlay() && Data().Match().IsNetworkGame) CompareTables();
        }
        return true;
    }
    void Wait(double seconds) {
        WaitUntil(seconds, [] { return false; });
    }
    // The way to any table.
    void LeadOverLine() {
        const std::string table = Preferences::Text("gameServerUrl");
        if (!table.empty() && table != line->Address())
            Preferences::SetText("gameServerUrl", line->Address());
    }

    static bool CanPlay() {
        // The turn alone is not enough: he may have no bone that fits.
        return Data().Match().IsMyTurn() &&
               std::ranges::any_of(Level::I->MyPlayer().simpleBones, &SimpleBone::isAcceptable);
    }
    // As the server has kept it in its file; a closed one if it has not.
    TableState ServersTable() const {
        // Opens the store anew on each call, so it reads what the running server has written by
        // then.
        const ServerStore store(folder.path / "server");
        TableState table{.phase = TablePhase::Closed};
        const RoomData& room = Data().Room();
        std::string id = room.GetCurrentRoomId();
        // A tournament keeps several tables under one room: room "m1" with table 2 is found as
        // "m1/2".
        if (room.isTournament) id += fmt::format("/{}", Data().Match().tableIndex); // one of its tables
        const StoredValues::Value* kept = store.tables.Find(id);
        if (kept) EXPECT_TRUE(Json::Read(std::get<std::string>(*kept), table));
        return table;
    }
    void CompareTables() const {
        const MatchData& seen = Data().Match();
        const TableState table = ServersTable();
        EXPECT_EQ(seen.table.Train(), table.match.table.Train());
        // Boneyard and hands may be in any order, while the train must agree bone by bone.
        EXPECT_THAT(seen.boneyard, testing::UnorderedElementsAreArray(table.match.boneyard));
        EXPECT_EQ(seen.roundNumber, table.match.roundNumber);
        // Has to stop here when the numbers differ, for the loop uses the same seat in both lists.
        ASSERT_EQ(seen.players.size(), table.match.players.size());
        for (std::size_t seat = 0; seat < seen.players.size(); ++seat) {
            const SimplePlayerInfo& player = table.match.players[seat];
            EXPECT_THAT(seen.players[seat].bones, testing::UnorderedElementsAreArray(player.bones));
            EXPECT_EQ(seen.players[seat].statisticsPoints, player.statisticsPoints);
            EXPECT_EQ(seen.players[seat].roundPoints, player.roundPoints);
        }
        // A move that went over the line must be in the server's own train.
        for (const Bone& bone : laid) {
            EXPECT_THAT(table.match.table.Train(),
                        testing::Contains(testing::Field(&TableBoneDescription::bone, bone)));
        }
    }
    void NoteMove(const Json& request) {
        if (!server) return;
        TurnDescription move;
        EXPECT_TRUE(request.To(move));
        laid.push_back(move.tableBone.bone);
    }

    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static NetworkService& Network() { return *Services::Get<NetworkService>(); }

private:
    // Has to stay above the server: members are made in the order in which they are declared.
    const bool isStepped = (Clock::UseSteps(), true); // before all that tells the time

protected:
    // Made before the entrance and the line, which both take its address.
    Own<GameServer> server =
        Make<GameServer>(GameServerSettings{.data = folder.path / "server", .isForDevelopers = true});
    std::string entrance = server->Address(); // what the game asks first where its server is
    Own<CutLine> line = Make<CutLine>(server->Address());
    Own<SelfPlayer> player;
    Referee referee;
    std::vector<Bone> laid; // by the player in this round, and the table has heard of it
};
