/*
 * Turns the messages of the game server into changes of the match data and into events for the
 * rest of the game. OnGameServerResponse reads the common members once and picks a handler, by
 * code first and then by the name of the event. A description of a match passes ReadMatch, which
 * turns down what does not fit, before TakeOver writes it. While the network awaits a table info,
 * single turns are left out, because the whole table that follows covers them.
 */
#include "game/net/messages/GameServerMessages.h"

#include "engine/scene/EnumNames.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2591.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/messages/NetworkCodes.h"
#include "game/net/messages/ShortGameTableInfoServerResponseParser.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"
#include "game/table/TournamentTablesInfo.h"

#include <array>

namespace {

constexpr float secondsToSetUp = 1;   // the cover hides how the tiles are laid
constexpr double timeForMatchEnd = 2; // to be told of once more

// Whether he has lost his last match, or has no seat.
bool IsOut(const TournamentTablesInfo& info, const std::string& id) {
    const auto has = [&](const TournamentTable& table) {
        return std::ranges::find(table.players, id, &SimplePlayerInfo::Id) != table.players.end();
    };
    // The search runs from the back, so the last table that seats him decides. If he won an
    // earlier one and sits at a later one without a winner, he is still in.
    const auto last = std::find_if(info.tables.rbegin(), info.tables.rend(), has);
    return last == info.tables.rend() || (!last->winnerId.empty() && last->winnerId != id);
}

std::string NameSeats(const std::vector<SimplePlayerInfo>& players) {
    std::string seats;
    for (std::size_t seat = 0; seat < players.size(); ++seat) {
        seats += fmt::format("\nplayer [{}] - {}", seat, players[seat].Id);
    }
    return seats;
}

}

// All that the game reads of these messages, but for what describes a match or a move.
struct GameServerMessages::Message {
    explicit Message(const Json& json) : json(&json) {}

    // Points to the caller's JSON. A Message must not be kept past OnGameServerResponse, nor
    // carried into a routine that waits.
    const Json* json;
    bool isMaintenance = false;
    int code = NetworkCodes::accepted;
    bool isPaused = false;
    std::string roomId;
    std::string event;
    Bone bone;
    std::string _id;
    std::string userId;
    std::string message;
    std::string winnerId;
    int value = 0;

    // Tells a member that was sent from one that kept its default: a value of 0 and no value at
    // all look the same in the field.
    bool Has(std::string_view member) const { return IsSaid((*json)[member]); }

    void Fields(FieldList& f) {
        f("isMaintenance", isMaintenance);
        f("code", code);
        f("isPaused", isPaused);
        f("roomId", roomId);
        f("event", event);
        f("bone", bone);
        f("_id", _id);
        f("userId", userId);
        f("message", message);
        f("winnerId", winnerId);
        f("value", value);
    }
};

void GameServerMessages::OnGameServerResponse(const Json& json) {
    static constexpr std::array codes = {
        OnCode{NetworkCodes::roomIsOk, &Self::EnterRoom},
        OnCode{NetworkCodes::Error::oversleptTwoTurns, &Self::EndMatch<&NetworkService::OnOversleptTwoTurns>},
        OnCode{NetworkCodes::Error::roomNotFound, &Self::EndMatch<&NetworkService::OnRoomNotFound>},
        OnCode{NetworkCodes::Error::opponentLeftRoomTooEarly,
               &Self::EndMatch<&NetworkService::OnOpponentLeftRoomToEarly>},
        OnCode{NetworkCodes::Error::roomOrTableNotFound, &Self::LeaveForMenu},
    };
    static constexpr std::array events = {
        OnText{"matchStart", &Self::StartMatch},
        OnText{"roundStart", &Self::StartRound},
        OnText{"turnStart", &Self::StartTurn},
        OnText{"turn", &Self::TakeTurn},
        OnText{"boneyardPick", &Self::PickFromBoneyard},
        OnText{"pass", &Self::Pass},
        OnText{"youMissed", &Self::MissTurn},
        OnText{"pause-off", &Self::EndPause},
        OnText{"matchEnd", &Self::FinishMatch},
        OnText{"tournamentWin", &Self::WinTournament},
        OnText{"tableInfo", &Self::TakeTableInfo},
        OnText{"gameTableInfo", &Self::TakeAwaitedTable},
        OnText{"playerEntered", &Self::EnterPlayer},
        OnText{"playerLeft", &Self::LetPlayerGo},
        OnText{"playerRejectedRematch", &Self::RejectReplay},
        OnText{"incomingMessage", &Self::TellPlayersWords},
        OnText{"profile", &Self::TakeOwnProfile},
        OnText{"bonusLeverCollected", &Self::CollectBonusLever},
        OnText{"pong", &Self::LogEvent},
    };

    Message message(json);
    if (!json.ToStrictly(message)) {
        Refuse(json);
    } else if (message.isMaintenance) {
        // Under maintenance neither the code nor the event of the message is looked at.
        settingsDataMock->SetMaintenance(true);
    } else {
        // The tables are dealt with before code and event, since they can come along with one, as
        // with tournamentWin, whose handler asks for them too.
        if (message.Has("tables")) SeatPlayers(message);
        // A code that has a handler ends the matter, even if the message names an event as well.
        if (Handle(*this, codes, message.code, message) || message.event.empty()) return;
        if (!Handle(*this, events, message.event, message)) log.Info("Untitled event - {}", message.event);
    }
}

void GameServerMessages::LogEvent(const Message& message) {
    log.Info("Has event {}", message.event);
}

// --- Coming to the table and being sent away

// The line of a match that was left may come back in the menu.
void GameServerMessages::EnterRoom(const Message& message) {
    if (network.goOfflineAfterGameMiss || !Situation::HasTable()) {
        network.DisposeGameSocket();
        return;
    }
    log.Info("OnGameServerResponse {}.", message.code);
    // The missed game is asked for first, since it can be paused too. A pause that hides no missed
    // game counts as the return from an ad, except in the lobby of a tournament, where play is
    // just sent.
    if (IsReturnToMissedGame(message.isPaused)) {
        log.Info("Return to missed game");
        network.ReturnToMissedGame();
    } else if (message.isPaused && Situation::PresentState() != GameState::TournamentsLobby) {
        log.Info("Return to missed game after ad");
        network.ReturnToMissedGameAfterAd();
    } else {
        log.Info("Just send play");
        network.SendPlay();
    }
}

// Who was cut off while he waited for opponents, or for his next match of a tournament, has missed nothing,
// and neither has one who has seen how the round ended, and still watches the ad between two rounds.
bool GameServerMessages::IsReturnToMissedGame(bool isPaused) const {
    log.Info("IsReturnToMissedGame {}", EnumNames<InternalSocketStatus>::Of(network.GameSocketStatus()));
    log.Info("IsReturnToMissedGame {}", isPaused ? "True" : "False");
    log.Info("IsReturnToMissedGame {}",
             OpenTable::Present() ? "Level.I.Players == null false" : "Level.I == null true");
    const GameState state = Situation::PresentState();
    if (state == GameState::MatchMaking || state == GameState::TournamentsLobby) return false;
    if (network.GameSocketStatus() != InternalSocketStatus::OpenedReconnect) return false;
    // The line was opened anew here. He has missed nothing only if three things hold together: the
    // match is paused, he is shown at the table, and the winner of the round is known.
    return !isPaused || !IsShownAtTable() || dataService->Match().roundWinnerId.empty();
}

bool GameServerMessages::IsShownAtTable() {
    const Ref<OpenTable> table = OpenTable::Present();
    return table && table->ShowsPlayer();
}

// One body for the codes that end a match; they differ in the network event given as the template
// argument. That event is raised last, when the seat, the challenge and the game data are already
// gone, while OnGameError still comes before RemoveGameData.
template<auto event>
void GameServerMessages::EndMatch(const Message& message) {
    network.DeactivateAwaitingTableInfo();
    const std::string& presentRoomId = dataService->Room().GetCurrentRoomId();
    // A message about another room leaves this match alone, though the wait for a table has ended
    // by then. Without a roomId it counts for the present room.
    if (message.Has("roomId") && message.roomId != presentRoomId) return;

    dataService->Match().LoseSeat();
    dataService->Challenge().Reset();
    network.OnGameError.Raise();
    RoomData::RemoveGameData();
    if (Situation::IsInGame()) network.OnGameOver.Raise();
    (network.*event).Raise();
}

// Who has left the match, or looks at its results, has no seat to lose.
void GameServerMessages::LeaveForMenu(const Message&) {
    Situation::HasTable() ? GiveUpTable() : network.ReleaseGameSocket();
}

// The event comes last, so its listeners find the seat, the wait and the socket already given up.
void GameServerMessages::GiveUpTable() {
    dataService->Match().LoseSeat();
    network.DeactivateAwaitingTableInfo();
    network.ReleaseGameSocket();
    network.OnTableNotFound.Raise();
}

// Who has lost while his line was cut hears it now. Whose seat was given away hears nothing, and no table
// comes for him.
Routine GameServerMessages::GiveUpTableWithoutEnd() {
    co_await RealSeconds(timeForMatchEnd);
    // A readable matchEnd within the two seconds ends the wait in FinishMatch. If the wait is
    // still on, no such end has come, and the table is given up here.
    if (network.IsAwaitingTableInfo()) GiveUpTable();
}

// --- Who is there, and what he says

// At the tables of a tournament, which its screens show.
void GameServerMessages::SeatPlayers(const Message& message) {
    TournamentTablesInfo info;
    if (!message.json->ToStrictly(info)) {
        Refuse(*message.json);
    } else if (dataService->Room().isTournament) {
        // The screens of the tournament get the whole message as text, also when this player is
        // out.
        network.UpdateTournamentDescription(message.json->Print());
        if (!IsOut(info, dataService->User().userId)) return;
        dataService->Match().LoseSeat();
        // Without a wait for a table it is enough to lose the seat; the delayed giving up is for
        // one who would otherwise wait in vain.
        if (network.IsAwaitingTableInfo()) Start(GiveUpTableWithoutEnd());
    } else {
        for (const TournamentTable& table : info.tables) {
            // The place starts at 0 again for each table and follows the order of the list, not an
            // index sent by the server.
            for (int place = 0; const SimplePlayerInfo& player : table.players) {
                network.OnPlayerEntered.Raise(player, place++);
            }
        }
    }
}

void GameServerMessages::EnterPlayer(const Message& message) {
    LetPlayerIn(*message.json);
}

void GameServerMessages::LetPlayerGo(const Message& message) {
    SimplePlayerInfo player;
    // Without an id the listeners could not tell who has left, so such a message is refused like
    // an unreadable one.
    if (!message.json->ToStrictly(player) || player.Id.empty()) {
        Refuse(*message.json);
    } else {
        network.OnPlayerLeft.Raise(player);
    }
}

void GameServerMessages::RejectReplay(const Message& message) {
    RejectRematch(message.userId);
    network.DisposeGameSocket();
}

void GameServerMessages::TellPlayersWords(const Message& message) {
    network.OnIncomingMessage.Raise(message.userId, message.message);
}

void GameServerMessages::TakeOwnProfile(const Message& message) {
    if (TakeProfile(*message.json)) network.OnProfileUpdated.Raise();
}

void GameServerMessages::CollectBonusLever(const Message& message) {
    if (message.Has("value")) CollectBonus(*message.json, message.value);
}

// --- The match

// Who was cut off before the first turn hears again how the match starts, and nothing else of the table.
void GameServerMessages::StartMatch(const Message& message) {
    log.Info("# NetworkEvents.MatchStart 0");
    if (!UpdateGameDescription(*message.json)) return;
    network.ForgetRoundBonus();
    // The wait ends here only for one who is shown at the table. For the others IsBackInTime below
    // has to see it still on, and DealIn ends it then. Ending it here for everyone would make
    // IsBackInTime false each time.
    if (IsShownAtTable()) network.DeactivateAwaitingTableInfo();
    SetCurrentRoomId(*message.json);
    dataService->Match().TakeSeat();
    network.IgnoreRoomIsReady = true;
    // While this is set, WinTournament ignores a win and FinishMatch does not raise the
    // tournament's end, so it has to be cleared for the new match.
    network.winTournament = false;
    RoomData& room = dataService->Room();
    room.SaveRoomData();
    // A tournament leaves here: neither dealing in nor the rematch below applies to it.
    if (room.isTournament) {
        log.Info("# NetworkEvents.MatchStart 1");
        network.OnTournamentMatchStart.Raise();
        return;
    }
    log.Info("# NetworkEvents.MatchStart 2");
    if (IsBackInTime()) return DealIn();
    if (dataService->Match().IsRevenge()) {
        log.Info("# NetworkEvents.MatchStart 3");
        network.OnReplayMatchStarted.Raise();
    } else {
        log.Info("# NetworkEvents.MatchStart 4");
        network.OnMatchStart.Raise(true, false);
    }
}

// His game was started anew, and has come to the table before the match.
bool GameServerMessages::IsBackInTime() const {
    const Ref<OpenTable> table = OpenTable::Present();
    return network.IsAwaitingTableInfo() && table && table->IsSetUp() && !IsShownAtTable();
}

void GameServerMessages::DealIn() {
    network.returningToMatchFromStart = false;
    network.DeactivateAwaitingTableInfo();
    // The table is not checked here. IsBackInTime, asked just before in StartMatch, has made sure
    // that there is one.
    OpenTable::Present()->ResetGame(true);
}

void GameServerMessages::StartRound(const Message& message) {
    network.ForgetRoundBonus();
    // Cleared before the description is read, so that an unreadable one ends this wait as well.
    network.needToAwaitRoundStart = false;
    if (UpdateGameDescription(*message.json)) network.OnRoundStart.Raise();
}

void GameServerMessages::StartTurn(const Message& message) {
    if (network.IsAwaitingTableInfo() || !message.Has("_id")) return;
    MatchData& match = dataService->Match();
    const auto player = std::ranges::find(match.players, message._id, &SimplePlayerInfo::Id);
    // An id that is not at the table leaves nowTurnBy as it was, and no turn starts.
    if (player == match.players.end()) {
        Refuse(*message.json);
        return;
    }
    match.nowTurnBy = message._id;
    log.Info("## now turn by - {}{}", match.nowTurnBy, NameSeats(match.players));
    // Listeners get the place in the list of players, not the id: the third player is 2.
    network.OnTurnStart.Raise(static_cast<int>(player - match.players.begin()));
}

// A move comes with the whole table, since this player may have missed some. One that cannot be is a sign
// that he has lost step.
void GameServerMessages::TakeTurn(const Message& message) {
    if (network.IsAwaitingTableInfo()) return;
    const Json& json = *message.json;
    const std::optional<MatchDescriptionServer> table = ReadMatch(json["tableInfo"]);
    TurnDescription move;
    // The order of the tests matters: the move is checked against the number of players, which is
    // known only once the table was read.
    if (!table || !json.ToStrictly(move) || !move.FindFault(table->players.size()).empty()) {
        Refuse(json);
        network.ReturnToMissedGame();
        return;
    }
    log.Info("## Turn onResponse - {}", json.Print());
    log.Info("## Turn td - {}", move.ToString());
    // The table goes first, because FindWinner reads the points that it brings. The move follows,
    // and listeners are told when the match data already holds both.
    TakeOver(*table);
    FindWinner();
    // Normalized before it is stored and raised, so the match data and the listeners get the same
    // form.
    move.tableBone.Normalize();
    dataService->Match().UpdateGameState(move);
    network.OnTurn.Raise(move);
}

// The first one who has the points to win.
void GameServerMessages::FindWinner() {
    MatchData& match = dataService->Match();
    // Without a limit nobody can win by points; 0 would otherwise make the first player the
    // winner.
    if (match.pointsToWinAmount <= 0) return;
    for (const SimplePlayerInfo& player : match.players) {
        // With 100 points to win and players at 95, 100 and 120, the second is taken, not the one
        // with the most.
        if (player.statisticsPoints < match.pointsToWinAmount) continue;
        match.gameWinnerId = player.Id;
        return;
    }
}

void GameServerMessages::PickFromBoneyard(const Message& message) {
    // The listeners put this bone to use, so one outside the set is refused instead of being
    // passed on.
    if (message.bone.IsInSet()) {
        network.OnBoneBoneyardPick.Raise(message.bone);
    } else {
        Refuse(*message.json);
    }
}

void GameServerMessages::Pass(const Message&) {
    network.OnPass.Raise();
}

void GameServerMessages::MissTurn(const Message& message) {
    // Play is sent even while a table is awaited; just the news of the missed turn is held back
    // then.
    network.SendPlay();
    if (network.IsAwaitingTableInfo()) return;
    log.Info("{}", message.json->Print());
    network.OnMissedTurn.Raise();
}

void GameServerMessages::EndPause(const Message&) {
    log.Info("Pause OFF");
    network.OnPauseDeactivated.Raise();
}

void GameServerMessages::FinishMatch(const Message& message) {
    network.ForgetRoundBonus();
    if (message.Has("winnerId")) {
        log.Info("{} is winner", message.winnerId);
        if (!UpdateGameDescription(*message.json)) return;
        // A won tournament was already told by WinTournament with true, and a false after it would
        // contradict that.
        if (dataService->Room().isTournament && !network.winTournament)
            network.OnTournamentMatchEnd.Raise(false);
        const std::vector<SimplePlayerInfo>& players = dataService->Match().players;
        for (const SimplePlayerInfo& player : players) {
            log.Info("Players chips : {}, Players name : {},  player level : {}", player.DominoChips(),
                     player.FirstName(), player.level);
        }
        // Raised after the description was taken over, so the players carry the values they have
        // at the end.
        network.OnMatchEnd.Raise(message.winnerId, players);
    }
    network.IgnoreOldVersionMessage = false;
    // An end that names no winner comes here too. The table is uncovered after 0 seconds, without
    // the one second that TakeAwaitedTable leaves for laying the tiles.
    network.EndTableInfoAwaiting();
    network.OnTableUncovered.Raise(0);
}

// Who has come back to his bracket hears it again.
void GameServerMessages::WinTournament(const Message& message) {
    if (!message.Has("tables") || network.winTournament) return;
    network.winTournament = true;
    dataService->Match().LoseSeat();
    network.OnTournamentMatchEnd.Raise(true);
}

// --- The whole table

std::optional<MatchDescriptionServer> GameServerMessages::ReadMatch(const Json& json) const {
    MatchDescriptionServer description;
    if (!json.ToStrictly(description) || !description.FindFault().empty()) return std::nullopt;
    const std::vector<SimplePlayerInfo>& players = description.players;
    const auto me = std::ranges::find(players, dataService->User().userId, &SimplePlayerInfo::Id);
    // A negative index turns into a huge number here, so a seat that was not set fails the test
    // below.
    const auto lastSeat = static_cast<std::size_t>(dataService->Match().myPlayerIndex);
    // He may be absent from the list if his last seat still exists in it: seat 1 passes with two
    // players, seat 2 does not.
    if (me == players.end() && lastSeat >= players.size()) return std::nullopt;
    return description;
}

void GameServerMessages::TakeTableInfo(const Message& message) {
    log.Info("{}", message.json->Print());
    // Here the description is a member of the message, while for the start and end of a match the
    // message itself is the description.
    if (!UpdateGameDescription((*message.json)["tableInfo"])) return;
    UpdateCurrentPlayer();
    network.OnLeaverGotTableInfo.Raise();
}

// The table that somebody who has lost step waits for. One that comes before its scene is there comes again.
// Who looks at the bracket of his tournament, or still waits for his opponents, learns by it that his match
// goes on.
void GameServerMessages::TakeAwaitedTable(const Message& message) {
    network.needToAwaitRoundStart = false;
    const bool isAwaited = network.IsAwaitingTableInfo();
    const GameState state = Situation::PresentState();
    if (!isAwaited && (state == GameState::TournamentsLobby || state == GameState::MatchMaking))
        return network.ReturnToMissedGame();
    const std::optional<MatchDescriptionServer> table =
        ReadMatch(ShortGameTableInfoServerResponseParser::Expand(*message.json)["tableInfo"]);
    if (!table) {
        Refuse(*message.json);
        // Only one who waits loses the table over an unreadable answer; for the others the match
        // goes on as it was.
        if (isAwaited) GiveUpTable();
        return;
    }
    const Ref<OpenTable> present = OpenTable::Present();
    // The wait is left on, so the table that comes next is still taken.
    if (!present || !present->IsSetUp()) return;
    if (!IsNews(*table)) return network.DeactivateAwaitingTableInfo();

    // The wait is over and the match data complete before the first event, whose listeners build
    // on both. The cover goes last, once they have been told of the table.
    network.EndTableInfoAwaiting();
    TakeOver(*table);
    UpdateCurrentPlayer();
    network.OnAwaitedTableInfo.Raise(static_cast<int>(table->players.size()));
    network.OnTableUncovered.Raise(secondsToSetUp);
}

// That a round has begun may be lost with a line. Who watches how one ended has nothing to wait for.
bool GameServerMessages::IsNews(const MatchDescriptionServer& table) const {
    const MatchData& match = dataService->Match();
    // Another round is news to everybody, whether he waits for a table or not.
    if (match.IsOtherRound(table)) return true;
    // The end is known if he is shown at the table and both sides name a winner of this round. If
    // just the server names one, he has yet to hear of it.
    const bool isEndKnown = IsShownAtTable() && !match.roundWinnerId.empty() && !table.roundWinnerId.empty();
    return network.IsAwaitingTableInfo() && !isEndKnown;
}

bool GameServerMessages::UpdateGameDescription(const Json& description) {
    log.Info("## UpdateGameDescription - {}", description.Print());
    const std::optional<MatchDescriptionServer> match = ReadMatch(description);
    if (match) {
        TakeOver(*match);
    } else {
        Refuse(description);
        // The match data is untouched at this point. TakeTurn and TakeAwaitedTable call ReadMatch
        // themselves, because they answer a failure in another way than with this event.
        network.OnMatchUnreadable.Raise();
    }
    return match.has_value();
}

void GameServerMessages::UpdateCurrentPlayer() {
    MatchData& match = dataService->Match();
    if (!match.IsTurnSet()) {
        log.Info("gameDescription: empty nowTurnBy");
        return;
    }
    const auto player = std::ranges::find(match.players, match.nowTurnBy, &SimplePlayerInfo::Id);
    // Takes the player's own index, not his place in the list. An unknown id leaves the current
    // player as he was.
    if (player != match.players.end()) match.currentPlayerIndex = player->index;
}

// A description without the time for a turn leaves it as it was.
void GameServerMessages::TakeOver(const MatchDescriptionServer& description) {
    MatchData& match = dataService->Match();
    // Both are read before SetValues writes over the match: afterwards the old time would be gone,
    // and the description would be compared with itself.
    const int timer = match.timer;
    const bool isOtherRound = match.IsOtherRound(description);
    match.SetValues(description);
    match.SetMyPlayerIndex(dataService->User().userId);
    if (match.timer == 0) match.timer = timer;
    // A round number of 0 means that the server did not tell it, and the count is then kept here.
    if (match.roundNumber == 0) CountRound(isOtherRound);
}

// Where the server does not tell which round it is and what it has brought, over a restart of the game too.
void GameServerMessages::CountRound(bool isOther) {
    MatchData& match = dataService->Match();
    const PW2591_ShowRoundSummaryCondition kept(match);
    // The count goes up once per round, as further descriptions of the same round are not another
    // one. For a new match nothing is added to what was kept.
    if (isOther && !match.isNew) {
        std::vector<int> points;
        for (const SimplePlayerInfo& player : match.players) points.push_back(player.statisticsPoints);
        kept.SetRoundNumber(kept.RoundNumber() + 1);
        // What the players have as the round begins is the base for the round: with 40 and 25
        // kept, both start at 0 round points.
        kept.SetPreviousRoundResults(points);
    }
    match.roundNumber = match.isNew ? 1 : kept.RoundNumber();
    std::vector<int> before = match.isNew ? std::vector<int>() : kept.PreviousRoundResults();
    // Players without a kept result get 0, so in a new match the round points equal the whole
    // points. There is then one entry for each player, and each index has to lie below that count.
    before.resize(match.players.size());
    for (SimplePlayerInfo& player : match.players) {
        // With 40 kept and 65 now, the round has brought 25. The same description read again gives
        // 25 again, because the base stays until the next round.
        player.roundPoints = player.statisticsPoints - before[static_cast<std::size_t>(player.index)];
    }
}
