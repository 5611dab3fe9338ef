/*
 * Plays matches against a server on its own, for tests. SignIn leads through SignedIn to OpenMain;
 * on that line ReadMain keeps the room, and "roomIsReady" opens the line to the table. There
 * ReadGame hands whole tables to TakeOver, the moves it is told to FollowTurn and FollowDraw, and
 * its own turns to Move. All of them work on the same match, so a message that is skipped or taken
 * out of order makes the later comparisons fail. What is heard also stays in pushes and replies,
 * where tests can look it up.
 */
#pragma once
#include "engine/net/Http.h"
#include "engine/net/WebSocket.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/text/Json.h"
#include "game/net/messages/ShortGameTableInfoServerResponseParser.h"
#include "game/table/MatchData.h"
#include "tests/game/table/SetMatch.h"

#include <algorithm>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A player's game without a screen. It says to the server what the real one says, plays any tile that fits,
// and comes back when its line to the table breaks. It keeps its own record of the match by the rules, and
// each table that the server tells has to be the same.
class ScriptedPlayer : public Host {
public:
    explicit ScriptedPlayer(std::string server) : server(std::move(server)) {}

    // --- What it does

    // Under "/user/", such as "register/guest?userName=Ana".
    void SignIn(std::string_view how) {
        Http::Get(fmt::format("{}/user/{}", server, how)).OnEnd().Add(this, &ScriptedPlayer::SignedIn);
    }
    // Needs the token from SignedIn. It takes the place of an earlier socket, which is how
    // StayOnline uses it.
    void OpenMain() {
        const std::string header = Json::Object().Add("token", token).Add("deviceHash", phone).Print();
        main = Make<WebSocket>(WebSocketSettings{
            .url = WebSocketAddress(), .headers = {{"auth", header}, Home()}, .protocol = "Echo"});
        main->OnMessage.Add(this, &ScriptedPlayer::ReadMain);
        main->OnClosed.Add(this, &ScriptedPlayer::MainClosed);
    }
    // Needs the id and a room that ReadMain has kept. After a broken line it runs again with the
    // same room.
    void OpenGame() {
        const std::string header = Json::Object()
                                       .Add("roomId", room["roomId"])
                                       .Add("tableIndex", 0)
                                       .Add("userId", id)
                                       .Add("name", "x")
                                       .Print();
        const Json& place = room["gameServer"];
        const std::string url = fmt::format("{}://{}:{}", place["isEnciphered"].Truth() ? "wss" : "ws",
                                            place["host"].Text(), place["port"].Whole());
        game = Make<WebSocket>(
            WebSocketSettings{.url = url, .headers = {{"game", header}, Home()}, .protocol = "Echo"});
        game->OnMessage.Add(this, &ScriptedPlayer::ReadGame);
        game->OnError.Add(this, &ScriptedPlayer::LoseGame);
    }
    // Signs in again whenever its line to the menu is gone, and says again that it is ready for its next
    // match of a tournament.
    Routine StayOnline() {
        while (true) {
            co_await Until([this] { return !main->IsOpen(); });
            co_await RealSeconds(1);
            OpenMain();
            // Gives the new socket two seconds to open. If it does not, the loop starts over,
            // finds the line closed and tries again after another second.
            const double end = Clock::RealTime() + 2;
            co_await Until([=, this] { return main->IsOpen() || Clock::RealTime() >= end; });
            if (main->IsOpen() && isAtBracket) Ask("readyToStartTournament");
        }
    }
    // The number of the request, for ReplyTo.
    int Ask(std::string_view name, Json body = Json::Object()) { return Send(*main, name, std::move(body)); }
    int AskGame(std::string_view name, Json body = Json::Object()) {
        return Send(*game, name, std::move(body));
    }

    // --- What it has heard

    struct Push : Json {
        std::string name; // its "event", "msg" or "code"
    };
    // The reference points into replies, so it holds only until the next reply is added.
    const Json& ReplyTo(int number) const {
        static const Json none;
        for (const Json& reply : replies) {
            if (reply["msgId"].Whole() == number) return reply;
        }
        return none;
    }
    // The last of the messages that answer nothing, by its name. Missing if there is none.
    const Json& Heard(std::string_view what) const {
        static const Json none;
        // Searches from the back, so of several messages with one name the latest is found. As
        // with ReplyTo, the reference does not outlast the next addition.
        const auto last = std::ranges::find(pushes.rbegin(), pushes.rend(), what, &Push::name);
        return last == pushes.rend() ? none : *last;
    }
    bool HasHeard(std::string_view what) const { return !Heard(what).IsMissing(); }

    std::string id;
    std::string key;
    std::string token;
    std::string phone = "phone";
    // Sent with both web sockets when they are opened, so a change counts from the next one on.
    // SignIn does not send it.
    std::string home; // the address that a relay names
    Json profile;
    Json room; // where to find the table
    std::vector<Push> pushes;
    std::vector<Json> replies;
    MatchData match;
    // Counts the tiles it has laid, not its draws or passes.
    int moves = 0;
    // Counts how often the line to the table has failed.
    int returns = 0;
    bool isIdle = false;      // lets its turns pass
    // Holds back "readyToStart" and the "continueMatch" after a last turn, and lets "youMissed" go
    // unanswered. Moves are still followed and made.
    bool isLoading = false;   // does not show the table for now
    // Set by any message at the table that has "tables", cleared when a round starts.
    bool isAtBracket = false; // of a tournament, between two matches
    bool isMainClosed = false;

    Own<WebSocket> main;
    Own<WebSocket> game;

private:
    Header Home() const { return {"X-Forwarded-For", home}; }
    std::string WebSocketAddress() const { return "ws" + server.substr(4) + "/"; }

    // Both sockets share one count that starts at 1, so a number belongs to a single request and
    // ReplyTo need not ask which line it went over. A token already in the body is left as it is.
    int Send(WebSocket& socket, std::string_view name, Json body) {
        body.Add("msg", name).Add("msgId", ++lastNumber);
        if (!body.Has("token")) body.Add("token", token);
        socket.Send(body.Print());
        return lastNumber;
    }

    void SignedIn(const HttpResult& result) {
        profile = Json::Parse(result.Value().text);
        id = profile["userId"].Text();
        key = profile["userKey"].Text();
        token = profile["token"].Text();
        // A sign-in that gives no token opens no line; the answer can still be read in profile.
        if (!token.empty()) OpenMain();
    }
    void MainClosed(int, const std::string&) { isMainClosed = true; }

    void Keep(const Json& message) {
        // A number marks a reply. Anything else is named by the first it has of "event", "msg" and
        // "code", so a message with nothing but the code 131 is heard as "131".
        if (message.Has("msgId")) return replies.push_back(message);
        pushes.push_back({message, message["event"].Text(message["msg"].Text(message["code"].Print()))});
    }
    void ReadMain(const std::string& text) {
        const Json message = Json::Parse(text);
        Keep(message);
        const std::string event = message["event"].Text();
        if (event == "roomInfo" || event == "challengeAccepted") room = message;
        if (message["msg"].Text() == "roomIsReady") {
            // A new table begins, so what was still open from a lost line to the last one must not
            // count for it.
            isReturning = isAwaitingTable = false;
            OpenGame();
        }
    }

    // --- At the table

    void LoseGame(const std::string&) {
        ++returns;
        // Tells ComeIn that the next "play" leads back to a match already begun.
        isReturning = true;
        CallLater(1, &ScriptedPlayer::OpenGame);
    }

    // One message can pass several of these checks, and their order matters: "tables" is noted
    // before EndMatch looks at isAtBracket, and a whole table is taken over before any single move
    // is followed.
    void ReadGame(const std::string& text) {
        const Json message = Json::Parse(text);
        Keep(message);
        const std::string event = message["event"].Text();
        if (message.Has("tables")) isAtBracket = true;
        if (message["code"].Whole() == 131) ComeIn(message["isPaused"].Truth());
        if (message["msgId"].IsNumber()) ReadReply(message);
        if (event == "matchStart" || event == "roundStart") StartRound(message);
        if (event == "matchEnd") EndMatch(message);
        if (event == "youMissed" && !isLoading) {
            isAwaitingTable = true;
            CallLater(4, &ScriptedPlayer::ReturnToTable);
        }
        // Takes a table only if it waits for one, and then stops waiting. At other times its own
        // record stays, so that FollowTurn has something independent to compare.
        if (event == "gameTableInfo" && std::exchange(isAwaitingTable, false)) {
            TakeOver(ShortGameTableInfoServerResponseParser::Expand(message)["tableInfo"]);
            // The turn in this table may have begun while nothing was followed, so it moves
            // without waiting for a "turnStart", unless the round or the match is already won.
            if (match.IsMyTurn() && match.roundWinnerId.empty() && match.gameWinnerId.empty()) Move();
        }
        // The record is out of date until the awaited table comes; moves applied to it now would
        // not fit.
        if (isAwaitingTable) return;
        if (event == "turnStart") StartTurn(message["_id"].Text());
        if (event == "turn") FollowTurn(message);
        if (event == "boneyardPick") FollowDraw(message);
    }

    void ReturnToTable() { afterReturn = AskGame("play"); }
    // On a return it remembers the number of its "play", for ReadReply. A paused match whose
    // players it already knows leads to a summary, anything else to the table. On a first arrival,
    // or at the bracket, nothing is remembered.
    void ComeIn(bool isPaused) {
        const int play = AskGame("play", Json::Object().Add("adViews", 9999));
        if (!isReturning || isAtBracket) return;
        (isPaused && !match.players.empty() ? afterSummary : afterReturn) = play;
    }
    // If "play" was request 12 and led back to the table, the reply with number 12 brings
    // "continueMatch" and a wait for the table. After a summary it continues without that wait.
    // Any reply with a "message" also makes it wait for a table.
    void ReadReply(const Json& reply) {
        const std::int64_t number = reply["msgId"].Whole();
        if (number == afterSummary || number == afterReturn) AskGame("continueMatch");
        if (number == afterReturn || reply.Has("message")) isAwaitingTable = true;
    }

    void TakeOver(const Json& message) {
        MatchDescriptionServer table;
        EXPECT_TRUE(message.To(table));
        EXPECT_EQ(table.FindFault(), "");
        Set(match.IsNetworkGame, true);
        match.SetValues(table);
        match.SetMyPlayerIndex(id);
        // The server names whose turn it is by id, while the match goes by index. If no player has
        // that id, the index stays as it was.
        for (const SimplePlayerInfo& player : match.players) {
            if (player.Id == match.nowTurnBy) match.currentPlayerIndex = player.index;
        }
    }
    void EndMatch(const Json& message) {
        TakeOver(message);
        // The final table has just been taken over, so there is none left to wait for.
        isAwaitingTable = false;
        // StartRound has cleared isAtBracket, so it is true here only if "tables" came since, be
        // it in this very message. The request goes over the line to the menu.
        if (isAtBracket && message["winnerId"].Text() == id) Ask("readyToStartTournament");
    }
    void StartRound(const Json& message) {
        isAtBracket = false;
        TakeOver(message);
        if (!isLoading) AskGame("readyToStart");
    }

    void StartTurn(const std::string& playerId) {
        for (const SimplePlayerInfo& player : match.players) {
            if (player.Id == playerId) match.currentPlayerIndex = player.index;
        }
        if (match.IsMyTurn()) Move();
    }

    // Draws until a tile fits or the boneyard is empty, then lays or passes. Each draw goes into
    // its own record at once, without waiting for the reply, so the next round of the loop sees
    // the new tile and cannot pick the same one again.
    void Move() {
        while (!isIdle) {
            if (const auto placement = AnyMove()) return Lay(*placement);
            if (match.IsBoneyardEmpty()) {
                AskGame("pass", Json::From(TurnDescription(4)));
                return;
            }
            const Bone bone = match.boneyard[Random::Range(0, static_cast<int>(match.boneyard.size()))];
            AskGame("boneyardPick", Json::Object().Add("bone", Json::From(bone)));
            match.CurrentPlayerInfo().AddBone(bone);
            match.RemoveFromBoneyard(bone);
        }
    }
    std::optional<TableBoneDescription> AnyMove() {
        std::vector<TableBoneDescription> options;
        const SimplePlayerInfo& me = match.MyPlayerInfo();
        const Bone highest = me.GetMaxDouble();
        for (const Bone& bone : me.bones) {
            // The first tile of a new match has to be the highest double in the hand: with 3-3 and
            // 5-5 only 5-5 may be laid. Without a double, or in a later round, any tile may open.
            if (match.table.Train().empty() && (!match.isNew || !highest.IsValid() || bone == highest)) {
                options.emplace_back(bone);
            }
            for (const auto& position : match.table.GetBonePossiblePositions(bone)) {
                options.push_back(position.description);
            }
        }
        if (options.empty()) return std::nullopt;
        return options[Random::Range(0, static_cast<int>(options.size()))];
    }
    // The move is worked out and applied to its own record before the server hears of it. A last
    // turn also asks to go on, as in FollowTurn.
    void Lay(const TableBoneDescription& placement) {
        TurnDescription move = match.AddTurn(placement, match.pointsToWinAmount, constants);
        move.token = token;
        Process(move);
        ++moves;
        AskGame("putBone", Json::From(move));
        if (move.isLastTurn && !isLoading) AskGame("continueMatch");
    }
    void Process(const TurnDescription& move) {
        match.ProcessTurn(move);
        match.table.RestructureTrain();
    }

    // By the rules the table has to be after the move as the server says.
    void FollowTurn(const Json& message) {
        TurnDescription told;
        EXPECT_TRUE(message.To(told));
        // AddTurn is given no player, so the one who moved has to be made current first.
        match.currentPlayerIndex = told.index;
        const TurnDescription move = match.AddTurn(told.tableBone, match.pointsToWinAmount, constants);
        Process(move);
        // First the move worked out here is compared with the one told, then the table after it:
        // the train, and each seat's tiles and points.
        EXPECT_EQ(move.ToString(), told.ToString());

        MatchDescriptionServer table;
        EXPECT_TRUE(message["tableInfo"].To(table));
        EXPECT_EQ(table.FindFault(), "");
        EXPECT_EQ(table.table.Train(), match.table.Train());
        for (std::size_t seat = 0; seat < match.players.size(); ++seat) {
            EXPECT_EQ(table.players[seat].bones, match.players[seat].bones);
            EXPECT_EQ(table.players[seat].statisticsPoints, match.players[seat].statisticsPoints);
            EXPECT_EQ(table.players[seat].roundPoints, match.players[seat].roundPoints);
        }
        if (move.isLastTurn && !isLoading) AskGame("continueMatch");
    }
    // The message is read for the tile alone. It goes to the current player, so the "turnStart"
    // before it must have been followed.
    void FollowDraw(const Json& message) {
        Bone bone;
        EXPECT_TRUE(message["bone"].To(bone));
        match.CurrentPlayerInfo().AddBone(bone);
        match.RemoveFromBoneyard(bone);
    }

    const std::string server;
    const GameplayConstants constants;
    int lastNumber = 0;
    // Request numbers start at 1, so -1 matches no reply to a request.
    std::int64_t afterSummary = -1; // the request whose reply leads back to a summary, or to the table
    std::int64_t afterReturn = -1;
    // Once a line has broken this stays true until the next "roomIsReady", so every later "play"
    // of the match counts as a return.
    bool isReturning = false;
    bool isAwaitingTable = false;
};
