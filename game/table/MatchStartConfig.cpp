/*
 * Describes how a match is to be started and puts that description into the shared game data. The
 * functions for the various ways to a table each return a complete config by value, and PlayAgain,
 * Rematch, AtTable, For and ForFree derive changed copies from one. Nothing shared changes until
 * Begin, which writes the match flags, the offline room, the room and the request for a room. End
 * clears these again but keeps the config in the match, from which Last takes it for another
 * round.
 */
#include "game/table/MatchStartConfig.h"

#include "game/data/GameplayConstants.h"
#include "game/data/IDataService.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/table/MatchData.h"

#include <algorithm>

namespace {

// Draw and Block are played to the same points in all rooms.
constexpr int pointsForTwo = 25;
constexpr int pointsForFour = 50;

constexpr int pointsAgainstRobot = 50;
constexpr float prizeAgainstRobot = 50; // for each player
constexpr int pointsAlone = 100;

// The rooms of Draw and Block by the strength of their bots. Those in all other rooms are the strongest.
struct TemplateDifficulty {
    std::string_view templateId;
    Difficulty difficulty;
};
constexpr TemplateDifficulty templateDifficulties[] = {
    {"573586ead33b868bc1134654", Difficulty::Easy},
    {"5e78ecf7ff6a7156cb891af4", Difficulty::Easy},
    {"5773fe2ebad217f2095a7053", Difficulty::Medium},
};

Difficulty DifficultyOf(std::string_view templateId) {
    const auto found = std::ranges::find(templateDifficulties, templateId, &TemplateDifficulty::templateId);
    // An id that is not in the table, an empty one included, gets the strongest bots.
    return found == std::end(templateDifficulties) ? Difficulty::Guru : found->difficulty;
}

// A room that says nothing is one for two.
int PlayersIn(const RoomFromServerData& room) {
    return std::max(room.neededPlayersAmount, 2);
}

// Serves both the matches against a robot and the tutorial. The name is that of the scene, from
// which the scene type is worked out later.
RoomFromServerData RobotsRoom(std::string_view name) {
    RoomFromServerData room;
    room.name = name;
    room.pointsToWinAmount = pointsAgainstRobot;
    room.prizeMultiplier = prizeAgainstRobot;
    return room;
}

}

// --- The ways to a table

MatchStartConfig MatchStartConfig::Room(const RoomFromServerData& room, DominoMatchType game) {
    // Starts out as a match of AllFive on the server. For Draw and Block it is turned into a local
    // one, with points and bots of its own in place of what the server says.
    MatchStartConfig match{.matchType = MatchType::ServerAllFive, .game = game, .room = room, .isFast = true};
    if (game == DominoMatchType::AllFive) return match;
    match.matchType = MatchType::LocalDrawBlock;
    match.room.pointsToWinAmount = PointsIn(room, game);
    match.difficulty = DifficultyOf(room._id);
    return match;
}

MatchStartConfig MatchStartConfig::RecommendedRoom(const RoomFromServerData& room) {
    // Unlike Room, this does not ask for a fast start.
    return {.matchType = MatchType::ServerAllFive, .room = room};
}

MatchStartConfig MatchStartConfig::Robot(std::string_view sceneName, DominoMatchType game) {
    return {.matchType = MatchType::LocalAllFive, .game = game, .room = RobotsRoom(sceneName)};
}

MatchStartConfig MatchStartConfig::Challenge(const ChallengeData& challenge) {
    RoomFromServerData room;
    room._id = challenge.templateId;
    room.name = challenge.name;
    room.wager = challenge.wager;
    room.prizeMultiplier = static_cast<float>(challenge.prizeMultiplier);
    room.pointsToWinAmount = challenge.winPoints;
    return {.matchType = MatchType::ServerAllFive, .room = room, .isChallenge = true};
}

MatchStartConfig MatchStartConfig::Tournament(const RoomFromServerData& room) {
    MatchStartConfig match{.matchType = MatchType::ServerAllFive, .room = room, .isFast = true};
    // The seat is there from the start, since a tournament keeps it between its matches.
    match.room.isTournament = match.hasSeat = true;
    return match;
}

MatchStartConfig MatchStartConfig::FirstMatch(const GameplayConstants& constants) {
    return {.matchType = MatchType::TutorialAllFive, .room = RobotsRoom(constants.TutorialSceneName)};
}

MatchStartConfig MatchStartConfig::LessonAgain(const GameplayConstants& constants) {
    return FirstMatch(constants);
}

MatchStartConfig MatchStartConfig::Return(const RoomData::Sample& sample) {
    // Only what the sample holds is filled in. The template id is not part of that and stays at
    // its default.
    RoomFromServerData room;
    room.name = sample.sceneName;
    room.wager = sample.wager;
    room.prizeMultiplier = sample.prizeMultiplier;
    room.pointsToWinAmount = sample.winPoints;
    room.neededPlayersAmount = sample.playersMax;
    room.isTournament = sample.isTournament;
    return {.matchType = MatchType::ServerAllFive, .room = room, .isFast = true, .hasSeat = true};
}

MatchStartConfig MatchStartConfig::Alone(DominoMatchType game, int players) {
    // The match type stays LocalAllFive whichever game is played; the game itself is in its own
    // field. The room gets no name, so the scene type of the last room remains in use.
    MatchStartConfig match{
        .matchType = MatchType::LocalAllFive, .game = game, .difficulty = Difficulty::Medium};
    match.room.neededPlayersAmount = players;
    match.room.pointsToWinAmount = pointsAlone;
    return match;
}

// --- What belongs to it

int MatchStartConfig::PointsIn(const RoomFromServerData& room, DominoMatchType game) {
    if (game == DominoMatchType::AllFive) return room.pointsToWinAmount;
    // Only a room that names exactly two players is played to 25 points; one for four goes to 50.
    return room.neededPlayersAmount == 2 ? pointsForTwo : pointsForFour;
}

MatchStartConfig MatchStartConfig::Last(IDataService& dataService) {
    // The config outlasts End, so this works from the menu too. Before the first match there is
    // none, and a plain server match takes its place.
    return dataService.Match().MatchConfig.value_or(MatchStartConfig{.matchType = MatchType::ServerAllFive});
}

MatchStartConfig MatchStartConfig::PlayAgain() const {
    // AtTable clears the marks of the last match, so the new ones have to be set after it.
    MatchStartConfig next = AtTable();
    next.isRevenge = true;
    next.hasSeat = false; // until there is a table
    return next;
}

MatchStartConfig MatchStartConfig::Rematch() const {
    // A rematch is a revenge as well, as PlayAgain has set that mark.
    MatchStartConfig next = PlayAgain();
    next.isRematch = true;
    return next;
}

// The same match once its table exists: the marks of how it was reached are gone, and a seat is
// held only if a server runs it.
MatchStartConfig MatchStartConfig::AtTable() const {
    MatchStartConfig present = *this;
    present.isChallenge = present.isRevenge = present.isRematch = present.isFree = false;
    present.hasSeat = IsOnServer();
    return present;
}

MatchStartConfig MatchStartConfig::For(int wager, int winPoints) const {
    MatchStartConfig present = *this;
    present.room.wager = wager;
    present.room.pointsToWinAmount = winPoints;
    return present;
}

MatchStartConfig MatchStartConfig::ForFree() const {
    MatchStartConfig present = *this;
    // The stakes in the room stay as they are; they are set to zero only when the offline room is
    // written. AtTable takes the mark away, so playing again costs the usual wager.
    present.isFree = true;
    return present;
}

// --- The present match

void MatchStartConfig::Begin(IDataService& dataService) const {
    RoomsCollection& rooms = dataService.RoomsCollection();
    rooms.SetPlayerCount(PlayersIn(room));
    Write(dataService.Match());
    Write(dataService.OfflineRoom());
    // Drops what an earlier match asked for. For a local match the request stays empty.
    rooms.chooseRoomData = ChooseRoomData();
    if (!IsOnServer()) { // the stakes are known to the room above alone
        return Write(dataService.Room(),
                     {.name = room.name, .neededPlayersAmount = room.neededPlayersAmount});
    }
    Write(dataService.Room(), room);
    // The sample is taken from the room data, so the room has to be written first.
    RoomData::SaveRoomSampleData(dataService.Room());
    rooms.chooseRoomData.token = StoredAccount::GetToken();
    rooms.chooseRoomData.isFast = isFast;
    rooms.chooseRoomData.SetTemplateId(room._id);
}

void MatchStartConfig::End(IDataService& dataService) {
    MatchData& match = dataService.Match();
    // Assigned in place because the public references of MatchWay are bound to the members of
    // these flags. The config is copied into the new value before the old one is overwritten.
    match.flags = {.config = match.flags.config};
    dataService.Room().Reset();
    OfflineRoomData& offline = dataService.OfflineRoom();
    offline.Reset();
    offline.offlineTerms = {};
    offline.offlineRoomId.clear();
    dataService.RoomsCollection().chooseRoomData = ChooseRoomData();
}

void MatchStartConfig::EndChallenge(IDataService& dataService) {
    dataService.Challenge().Reset();
    // If another kind of match is in progress, it goes on untouched.
    if (dataService.Match().IsChallenge) End(dataService);
}

void MatchStartConfig::Write(MatchData& match) const {
    // All flags are replaced at once, so none is left over from the match before.
    match.flags = {.isTutorial = matchType == MatchType::TutorialAllFive,
                   .isRematch = isRematch,
                   .isRevenge = isRevenge,
                   .isChallenge = isChallenge,
                   .isNetworkGame = IsOnServer(),
                   .hasSeat = hasSeat,
                   .config = *this};
}

void MatchStartConfig::Write(OfflineRoomData& data) const {
    // Works on a copy, so that a free match loses its stakes here while the config keeps them.
    RoomFromServerData terms = room;
    if (isFree) {
        terms.wager = 0;
        terms.prizeMultiplier = 0;
    }
    // Fills the part that the offline room shares with every room; the terms of its own follow.
    Write(data, terms);
    // The multiplier counts once for each player: 30 in a room for four makes 120. Only matches of
    // type LocalDrawBlock take this prize over, without its fraction; for others it is 0.
    const float prize = terms.prizeMultiplier * static_cast<float>(PlayersIn(room));
    data.offlineTerms = {.Difficulty = difficulty,
                         .Bet = terms.wager,
                         .WinScore = terms.pointsToWinAmount,
                         .templateId = terms._id,
                         .prize = matchType == MatchType::LocalDrawBlock ? static_cast<int>(prize) : 0,
                         .IsRobot = matchType == MatchType::LocalAllFive};
    data.SetDominoType(game);
    data.offlineRoomId.clear();
    data.IsLeaving = false;
}

void MatchStartConfig::Write(RoomData& data, const RoomFromServerData& terms) const {
    // Read before the terms are replaced, because a room without a name keeps the scene type of
    // the last one.
    const ::SceneType last = data.SceneType;
    data.terms = {.winPoints = terms.pointsToWinAmount,
                  .prizeMultiplier = terms.prizeMultiplier,
                  .wager = terms.wager,
                  .token = StoredAccount::GetToken(),
                  .isFast = isFast,
                  .isTournament = terms.isTournament,
                  .sceneName = terms.name,
                  .SceneType = terms.name.empty() ? last : RoomThemes::TypeOf(terms.name)};
    // The least and the greatest number of players are the same, so the table has to be full.
    data.SetPlayersMax(PlayersIn(terms));
    data.SetPlayersMin(PlayersIn(terms));
}
