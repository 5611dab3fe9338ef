#pragma once
#include "engine/net/Http.h"
#include "engine/net/WebSocket.h"
#include "engine/scene/Random.h"
#include "engine/text/Json.h"
#include "game/table/MatchData.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A player's game without a screen. It says to the server what the real one says, and plays any tile that
// fits. It keeps its own record of the match by the rules, and each table that the server tells has to be the
// same.
class ScriptedPlayer : public Host {
public:
    explicit ScriptedPlayer(std::string server) : server(std::move(server)) {}

    // --- What it does

    void Register(std::string_view name) {
        Http::Get(fmt::format("{}/user/register/guest?avatarId=a1&userName={}", server, name))
            .OnEnd()
            .Add(this, &ScriptedPlayer::SignedIn);
    }
    void OpenMain() {
        const std::string header = Json::Object().Add("token", token).Add("deviceHash", "d").Print();
        main = Make<WebSocket>(
            WebSocketSettings{.url = Socket(server), .headers = {{"auth", header}}, .protocol = "Echo"});
        main->OnMessage.Add(this, &ScriptedPlayer::ReadMain);
    }
    void OpenGame() {
        const std::string header = Json::Object()
                                       .Add("roomId", room["roomId"])
                                       .Add("tableIndex", 0)
                                       .Add("userId", id)
                                       .Add("name", "x")
                                       .Print();
        const std::string url =
            fmt::format("ws://{}:{}", room["gameServer"]["host"].Text(), room["gameServer"]["port"].Whole());
        game =
            Make<WebSocket>(WebSocketSettings{.url = url, .headers = {{"game", header}}, .protocol = "Echo"});
        game->OnMessage.Add(this, &ScriptedPlayer::ReadGame);
    }
    // The reply is in replies under the returned number once it has come.
    int Ask(std::string_view name, Json body = Json::Object()) { return Send(*main, name, std::move(body)); }
    int AskGame(std::string_view name, Json body = Json::Object()) {
        return Send(*game, name, std::move(body));
    }
    const Json& ReplyTo(int number) const {
        static const Json none;
        for (const Json& reply : replies) {
            if (reply["msgId"].Whole() == number) return reply;
        }
        return none;
    }
    std::vector<Json> Take() { return std::exchange(pushes, {}); }
    const Json* Find(std::string_view event) const {
        for (const Json& push : pushes) {
            if (push["event"].Text() == event) return &push;
        }
        return nullptr;
    }

    // --- What it has heard

    std::string id;
    std::string key;
    std::string token;
    Json room;                // where to find the table
    std::vector<Json> pushes; // that answer nothing
    std::vector<Json> replies;
    MatchData match;
    int moves = 0;
    bool isSilent = false; // lets its turns pass

    Own<WebSocket> main;
    Own<WebSocket> game;

private:
    static std::string Socket(const std::string& address) { return "ws" + address.substr(4) + "/"; }

    int Send(WebSocket& socket, std::string_view name, Json body) {
        body.Add("msg", name).Add("msgId", ++lastNumber);
        if (!body.Has("token")) body.Add("token", token);
        socket.Send(body.Print());
        return lastNumber;
    }

    void SignedIn(const HttpResult& result) {
        const Json profile = Json::Parse(result.Value().text);
        id = profile["userId"].Text();
        key = profile["userKey"].Text();
        token = profile["token"].Text();
        OpenMain();
    }

    void ReadMain(const std::string& text) {
        const Json message = Json::Parse(text);
        (message.Has("msgId") ? replies : pushes).push_back(message);
        if (message["event"].Text() == "roomInfo") room = message;
        if (message["msg"].Text() == "roomIsReady") OpenGame();
    }

    void ReadGame(const std::string& text) {
        const Json message = Json::Parse(text);
        (message.Has("msgId") ? replies : pushes).push_back(message);
        const std::string event = message["event"].Text();
        if (message["code"].Whole() == 131) AskGame("play", Json::Object().Add("adViews", 9999));
        if (event == "matchStart" || event == "roundStart") TakeTable(message);
        if (event == "turnStart") StartTurn(message["_id"].Text());
        if (event == "turn") FollowTurn(message);
        if (event == "boneyardPick") FollowDraw(message);
        if (event == "matchEnd") TakeOver(message);
    }

    void TakeOver(const Json& message) {
        MatchDescriptionServer table;
        EXPECT_TRUE(message.To(table));
        EXPECT_EQ(table.FindFault(), "");
        match.IsNetworkGame = true;
        match.SetValues(table);
        match.SetMyPlayerIndex(id);
    }
    void TakeTable(const Json& message) {
        TakeOver(message);
        AskGame("readyToStart");
    }

    void StartTurn(const std::string& playerId) {
        for (const SimplePlayerInfo& player : match.players) {
            if (player.Id == playerId) match.currentPlayerIndex = player.index;
        }
        if (match.IsMyTurn() && !isSilent) Move();
    }

    void Move() {
        while (true) {
            if (const auto placement = AnyMove()) return Lay(*placement);
            if (match.IsBoneyardEmpty()) {
                AskGame("pass", Json::From(TurnDescription(4)));
                return;
            }
            const Bone bone = match.boneyard[static_cast<std::size_t>(
                Random::Range(0, static_cast<int>(match.boneyard.size())))];
            AskGame("boneyardPick", Json::Object().Add("bone", Json::From(bone)));
            match.CurrentPlayerInfo().AddBone(bone);
            match.RemoveFromBoneyard(bone);
        }
    }
    std::optional<TableBoneDescription> AnyMove() {
        std::vector<TableBoneDescription> moves;
        const SimplePlayerInfo& me = match.MyPlayerInfo();
        const Bone highest = me.GetMaxDouble();
        for (const Bone& bone : me.bones) {
            if (match.table.Train().empty() && (!match.isNew || !highest.IsValid() || bone == highest)) {
                moves.emplace_back(bone);
            }
            for (const auto& position : match.table.GetBonePossiblePositions(bone)) {
                moves.push_back(position.description);
            }
        }
        Random::Shuffle(moves);
        return moves.empty() ? std::nullopt : std::optional(moves.front());
    }
    void Lay(const TableBoneDescription& placement) {
        TurnDescription move = match.AddTurn(placement, match.pointsToWinAmount, constants);
        move.token = token;
        match.ProcessTurn(move);
        match.table.RestructureTrain();
        ++moves;
        AskGame("putBone", Json::From(move));
    }

    // By the rules the table has to be after the move as the server says.
    void FollowTurn(const Json& message) {
        TurnDescription told;
        EXPECT_TRUE(message.To(told));
        match.currentPlayerIndex = told.index;
        const TurnDescription move = match.AddTurn(told.tableBone, match.pointsToWinAmount, constants);
        match.ProcessTurn(move);
        match.table.RestructureTrain();
        EXPECT_EQ(move.ToString(), told.ToString());

        MatchDescriptionServer table;
        EXPECT_TRUE(message["tableInfo"].To(table));
        EXPECT_EQ(table.FindFault(), "");
        EXPECT_EQ(table.table.Train(), match.table.Train());
        for (std::size_t seat = 0; seat < match.players.size(); ++seat) {
            EXPECT_EQ(table.players[seat].bones, match.players[seat].bones);
            EXPECT_EQ(table.players[seat].statisticsPoints, match.players[seat].statisticsPoints);
        }
    }
    void FollowDraw(const Json& message) {
        Bone bone;
        EXPECT_TRUE(message["bone"].To(bone));
        match.CurrentPlayerInfo().AddBone(bone);
        match.RemoveFromBoneyard(bone);
    }

    const std::string server;
    const GameplayConstants constants;
    int lastNumber = 0;
};
