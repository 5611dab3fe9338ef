/*
 * Keeps the state of a running match and applies the domino rules to it: who may lay which tile
 * where, when a round is blocked and what each seat scores. BeginTurn opens a turn for one seat,
 * and MayLay, MayLayAt and HasToDraw say no to everybody once EndTurn has closed it. AddTurn or
 * AddTurnDraw lays a tile on the table and works out its points while the tile is still in the
 * hand; ProcessTurn must follow to take it out and book the points. UpdateGameState records a move
 * from a server and leaves hands and points as they are.
 */
#include "game/table/MatchData.h"

#include "engine/scene/Random.h"
#include "game/basics/LogProvider.h"
#include "game/table/Opening.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>
#include <iterator>
#include <numeric>

namespace {

// A blocked round shows the boneyard: a second more for so many tiles.
constexpr std::size_t boneyardBonesASecond = 5;

const EngineLog& logger = LogProvider::GetLogger("MatchData");

// Top never exceeds bottom, so each pair comes up once: 0-0, 0-1, 1-1, 0-2 and so on.
std::vector<Bone> FullSet() {
    std::vector<Bone> set;
    set.reserve(Bone::setSize);
    for (int bottom = 0; bottom <= Bone::highestHalf; ++bottom) {
        for (int top = 0; top <= bottom; ++top) set.emplace_back(top, bottom);
    }
    return set;
}

// Needs a set with at least one tile. The tile also leaves the caller's set, so that it cannot be
// dealt a second time.
Bone TakeRandom(std::vector<Bone>& set) {
    const auto taken = set.begin() + Random::Range(0, static_cast<int>(set.size()));
    const Bone bone = *taken;
    set.erase(taken);
    return bone;
}

}

// Only the pointer is kept, here and in the table, so what it points to has to outlive the match
// data or be replaced by another call.
void MatchData::SetRules(const DominoMatchType* newRules) {
    rules = newRules;
    table.SetRules(rules);
}

std::size_t MatchData::RealPlayerCount() const {
    return static_cast<std::size_t>(
        std::count_if(players.begin(), players.end(), std::not_fn(&SimplePlayerInfo::isRobot)));
}

// The answer is a reference, so "none" has to live in a static string. BotDifficulty counts only
// if at least one seat is a robot's.
const std::string& MatchData::BotType() const {
    static const std::string none = "none";
    return RealPlayerCount() < players.size() ? BotDifficulty : none;
}

void MatchData::SetMyPlayerIndex(std::string_view myUserId) {
    const auto me = std::find_if(players.begin(), players.end(),
                                 [=](const SimplePlayerInfo& player) { return player.Id == myUserId; });
    // An id that nobody at the table has leaves the seat as it was.
    if (me != players.end()) myPlayerIndex = me->index;
}

void MatchData::SetNextPlayerIndex() {
    // After the last seat comes the first: of four seats, 3 leads to 0. The lower bound of 1
    // prevents a division by zero while there are no players. This moves the seat only; BeginTurn
    // is what opens a turn.
    currentPlayerIndex = (currentPlayerIndex + 1) % std::max(1, static_cast<int>(players.size()));
}

// --- The turn

void MatchData::BeginTurn(int seat) {
    currentPlayerIndex = seat;
    isTurnOver = false;
}

bool MatchData::MayLay(int seat, const Bone& bone) const {
    // The seat is checked first because FindTileFault looks into the hand of the current player,
    // whoever asks.
    return IsToMove(seat) && FindTileFault(bone).empty();
}

bool MatchData::MayLayAt(int seat, const TableBoneDescription& place) const {
    return IsToMove(seat) && FindMoveFault(place).empty();
}

bool MatchData::HasToDraw(int seat) const {
    return IsToMove(seat) && !CanPlay() && !IsBoneyardEmpty();
}

// --- The rules

// His highest one opens a match. In Draw and Block the highest of all hands opens each round, unless its
// owner has missed the turn.
Bone MatchData::OpeningDouble() const {
    // In the first round only the hand of the player to move counts, not those of the others.
    if (isNew) return PlayerToMove().GetMaxDouble();
    if (!rules || *rules == DominoMatchType::AllFive) return {};
    const Opening opening = Opening::Find(players);
    // If the opening belongs to another seat or is no double, the empty tile tells FindTileFault
    // that any tile may open.
    return opening.seat == currentPlayerIndex && opening.bone.IsDouble() ? opening.bone : Bone();
}

bool MatchData::CanPlay() const {
    return std::ranges::any_of(PlayerToMove().bones,
                               [this](const Bone& bone) { return FindTileFault(bone).empty(); });
}

std::string_view MatchData::FindTileFault(const Bone& bone) const {
    const std::vector<Bone>& hand = PlayerToMove().bones;
    if (std::ranges::find(hand, bone) == hand.end()) return "the tile is not in the hand";
    if (table.Train().empty()) {
        const Bone opening = OpeningDouble();
        return !opening.IsValid() || bone == opening ? "" : "the highest double opens";
    }
    // One half that matches an open value is enough here. Whether a certain place takes the tile
    // is left to FindMoveFault.
    const TableTrain::Values open = table.GetAcceptableValues();
    return open.Has(bone.Top()) || open.Has(bone.Bottom()) ? "" : "the tile fits nowhere";
}

// Goes from the general to the particular: the tile itself, then the tile it is laid at, then the
// side, then the fit. Each step relies on the ones before, as the free sides can be asked only of
// a parent that was found in the line.
std::string_view MatchData::FindMoveFault(const TableBoneDescription& move) const {
    const std::string_view fault = FindTileFault(move.bone);
    if (!fault.empty()) return fault;
    const std::vector<TableBoneDescription>& line = table.Train();
    if (line.empty()) return move.HasParent() ? "there is nothing to lay the tile at" : "";
    const auto parent = std::ranges::find(line, move.parent, &TableBoneDescription::bone);
    if (!move.HasParent() || parent == line.end()) return "there is nothing to lay the tile at";
    if (!table.GetFreeDirections(*parent).Has(move.parentDirection)) return "that side is taken";
    // The description is built only to see whether it can be; the result itself is dropped.
    const auto place =
        TableBoneDescription::GenerateTableBoneDescription(move.bone, move.parent, move.parentDirection);
    return place ? "" : "the tile does not fit there";
}

// --- Tiles

void MatchData::RemoveFromBoneyard(const Bone& bone) {
    const auto found = std::find(boneyard.begin(), boneyard.end(), bone);
    if (found != boneyard.end()) boneyard.erase(found);
}

void MatchData::BeginRound(bool isFirst) {
    isNew = isFirst;
    roundNumber = isFirst ? 1 : roundNumber + 1;
    for (SimplePlayerInfo& player : players) player.BeginRound(isFirst);
}

void MatchData::GenerateRandomBonesForPlayers(const GameplayConstants& constants) {
    const bool isShortHand = players.size() == 4 && rules && *rules != DominoMatchType::AllFive;
    const auto handSize =
        static_cast<std::size_t>(isShortHand ? constants.NewGamesFourPlayerBones : constants.PlayerBones);
    const auto hasHand = [=](const SimplePlayerInfo& player) { return player.BonesNumber() == handSize; };
    // If all hands are complete already, nothing is dealt and the boneyard stays as it is too.
    if (std::all_of(players.begin(), players.end(), hasHand)) return;

    std::vector<Bone> set = FullSet();
    // Tiles that somebody holds leave the set before any are drawn, or they could turn up in a
    // second hand or in the boneyard.
    for (const SimplePlayerInfo& player : players) {
        for (const Bone& held : player.bones) {
            std::erase_if(set, [&](const Bone& bone) { return bone.IsBone(held.Top(), held.Bottom()); });
        }
    }
    for (SimplePlayerInfo& player : players) {
        // A hand with some tiles in it is not filled up, even if it is short of the full size.
        if (!player.bones.empty()) continue;
        while (player.BonesNumber() < handSize) player.AddBone(TakeRandom(set));
    }
    boneyard = std::move(set);
}

// The rules, the own seat and the flags of MatchWay outlast this. The turn ends up closed, so
// nobody can lay a tile until BeginTurn.
void MatchData::Reset() {
    logger.Debug("Reset");
    message.clear();
    players.clear();
    currentPlayerIndex = 0;
    boneyard.clear();
    tableIndex = 0;
    table.Reset();
    pointsToWinAmount = wager = timer = 0;
    nowTurnBy.clear();
    countdownSecondsPassed = 0;
    gameWinnerId.clear();
    roundWinnerId.clear();
    roundNumber = 1;
    currentMove.reset();
    EndTurn();
    isMatchFullyStarted = false;
    difficulty = Difficulty::Easy;
}

void MatchData::SetValues(const MatchDescriptionServer& newDescription) {
    // Replaces only the part that the server describes; the own seat, the current move and whether
    // the turn is over stay. The table is replaced as a whole, so it is given the rules again
    // afterwards.
    static_cast<MatchDescriptionServer&>(*this) = newDescription;
    table.SetRules(rules);
    if (logger.IsDebugEnabled()) logger.Debug("{}", ToString());
}

bool MatchData::IsOtherRound(const MatchDescriptionServer& told) const {
    // A round number of 0 means that none was told, and the lines on the table have to decide.
    if (told.roundNumber > 0) return told.roundNumber != roundNumber;
    const std::vector<TableBoneDescription>& line = table.Train();
    const std::vector<TableBoneDescription>& newLine = told.table.Train();
    // One tile less is still the same round, since the last one laid here may not have arrived.
    // With 5 tiles here, 4 told are the same round and 3 are another. Adding on the left avoids an
    // unsigned subtraction below zero.
    if (newLine.size() + 1 < line.size()) return true;
    // The first tile of a line identifies its round. If either line is empty, there is nothing to
    // compare.
    return !line.empty() && !newLine.empty() &&
           !line.front().bone.IsBone(newLine.front().bone.Top(), newLine.front().bone.Bottom());
}

TurnDescription MatchData::AddTurn(const TableBoneDescription& tableBoneDescription, int winPoints,
                                   const GameplayConstants& gameplayConstants) {
    logger.Debug("AddTurn 0");
    TurnDescription move = Lay(tableBoneDescription, gameplayConstants);
    const int sum = table.GetTableSum();
    // The open ends score only as a multiple of five: 15 brings 15 points, 12 and 0 bring none.
    if (sum > 0 && sum % 5 == 0) {
        move.pointsAmount = sum;
        move.timer += gameplayConstants.TimerTurnAdditional;
    }
    const SimplePlayerInfo& mover = CurrentPlayerInfo();
    // The points of this move are not booked yet, so they are added here. If they win the match,
    // the end of the round is not looked at, and the move is marked neither as domino nor as
    // block.
    if (mover.statisticsPoints + move.pointsAmount >= winPoints) {
        gameWinnerId = mover.Id;
        move.isLastTurn = true;
    } else {
        // The laid tile is still in the hand until ProcessTurn, so a count of 1 means that it was
        // the last.
        move.isDomino = mover.BonesNumber() < 2;
        // In a network game the table alone decides whether the line is locked; otherwise the
        // hands and the boneyard are searched for a tile that fits.
        move.isBlock = !move.isDomino && (IsNetworkGame ? table.IsLocked() : IsBlocked(move.tableBone.bone));
        if (move.isDomino || move.isBlock) {
            // The gains must be there before EndRound, which adds them up to find a winner of the
            // match.
            move.gainPoints = AnalyzeMatchResults(move.isBlock, move.tableBone.bone);
            EndRound(move, winPoints, gameplayConstants);
        }
    }
    logger.Debug("AddTurn isLastTurn={}", move.isLastTurn);
    currentMove = move;
    return move;
}

TurnDescription MatchData::AddTurnDraw(const TableBoneDescription& tableBoneDescription, int winPoints,
                                       const GameplayConstants& gameplayConstants) {
    // The sum of the open ends is not asked for here, so a move that does not end the round brings
    // no points and cannot win the match.
    TurnDescription move = Lay(tableBoneDescription, gameplayConstants);
    move.isDomino = CurrentPlayerInfo().BonesNumber() < 2;
    move.isBlock = !move.isDomino && IsBlocked(move.tableBone.bone);
    if (move.isDomino || move.isBlock) {
        move.gainPoints = AnalyzeMatchResultsDraw(move.isBlock, move.tableBone.bone);
        EndRound(move, winPoints, gameplayConstants);
    }
    currentMove = move;
    return move;
}

TurnDescription MatchData::Lay(const TableBoneDescription& bone, const GameplayConstants& constants) {
    EndTurn();
    table.AddBone(bone);
    TurnDescription move(TurnDescription::Move::Turn, bone);
    move.index = currentPlayerIndex;
    move.timer = constants.TimerTurnDefault;
    // One entry for each seat, all zero, because EndRound and ProcessTurn go through the gains by
    // seat.
    move.gainPoints.resize(players.size());
    return move;
}

// Nobody can play, now or after drawing.
bool MatchData::IsBlocked(const Bone& laid) const {
    std::vector<Bone> held;
    for (const SimplePlayerInfo& player : players) {
        // The tile just laid is still in its owner's hand and has to be left out, or it could pass
        // for one that can be played.
        std::remove_copy(player.bones.begin(), player.bones.end(), std::back_inserter(held), laid);
    }
    return table.CheckForLock(held) && table.CheckForLock(boneyard);
}

void MatchData::EndRound(TurnDescription& move, int winPoints, const GameplayConstants& constants) {
    move.isLastTurn = true;
    move.timer += constants.LastTurnAnimationWaiting;
    // Whole seconds only: 14 tiles left add 2, and fewer than 5 add none.
    if (move.isBlock) move.timer += static_cast<int>(boneyard.size() / boneyardBonesASecond);
    roundWinnerId = CurrentPlayerInfo().Id;
    for (std::size_t seat = 0; seat < players.size(); ++seat) {
        // Neither the points of the move nor the gains are in statisticsPoints yet. With 80
        // points, 10 for the move and 15 gained, a seat stands at 105. The search stops at the
        // first seat that reaches winPoints.
        const int ofThisMove = static_cast<int>(seat) == move.index ? move.pointsAmount : 0;
        if (players[seat].statisticsPoints + ofThisMove + move.gainPoints[seat] < winPoints) continue;
        gameWinnerId = players[seat].Id;
        return;
    }
}

void MatchData::ProcessTurn(const TurnDescription& turnDescription) {
    currentMove = turnDescription;
    SimplePlayerInfo& mover = players.at(static_cast<std::size_t>(turnDescription.index));
    mover.RemoveBone(turnDescription.tableBone.bone);
    mover.Score(turnDescription.pointsAmount);
    // A move that won the match by its own points has neither mark, so it ends here as well.
    if (!turnDescription.isDomino && !turnDescription.isBlock) return;

    roundWinnerId = CurrentPlayerInfo().Id;
    const std::vector<int>& gains = turnDescription.gainPoints;
    // The gains may be fewer than the seats; those without an entry get nothing.
    for (std::size_t seat = 0; seat < std::min(players.size(), gains.size()); ++seat) {
        players[seat].Score(gains[seat]);
    }
    if (turnDescription.isBlock) GiveBoneyardToOther(turnDescription.index);
}

void MatchData::UpdateGameState(const TurnDescription& turnDescription) {
    currentMove = turnDescription;
    currentMove->gainPoints.resize(players.size()); // a server may leave out who gains nothing
    currentPlayerIndex = turnDescription.index;
    EndTurn();
    if (!turnDescription.isLastTurn) return;
    // A last turn that is neither domino nor block was won by the points of the move, so it names
    // the winner of the match and not of the round. CurrentPlayerInfo is already the mover, since
    // the index was set above.
    const bool isRoundOver = turnDescription.isDomino || turnDescription.isBlock;
    (isRoundOver ? roundWinnerId : gameWinnerId) = CurrentPlayerInfo().Id;
}

std::vector<int> MatchData::AnalyzeMatchResults(bool isBlock, const Bone& lastBone) {
    return Gains(isBlock, lastBone, &RoundedToFive);
}

std::vector<int> MatchData::AnalyzeMatchResultsDraw(bool isBlock, const Bone& lastBone) {
    return Gains(isBlock, lastBone, [](int points) { return points; });
}

int MatchData::RoundedToFive(int input) {
    // Integer division rounds to the nearest multiple of five: 12 becomes 14 / 5 * 5 = 10, and 13
    // becomes 15 / 5 * 5 = 15.
    return (input + 2) / 5 * 5;
}

std::vector<int> MatchData::Gains(bool isBlock, const Bone& lastBone, Rounding round) {
    // Has to come before the sums, so that the boneyard weighs on the other player's hand.
    if (isBlock) GiveBoneyardToOther(currentPlayerIndex);
    const auto mover = static_cast<std::size_t>(currentPlayerIndex);
    std::vector<int> sums;
    for (const SimplePlayerInfo& player : players) sums.push_back(player.GetBoneValuesSum());
    // The last tile is on the table but still in the hand, so its value is taken off again.
    sums.at(mover) -= lastBone.GetSumValue();
    const int total = std::accumulate(sums.begin(), sums.end(), 0);

    std::vector<int> gains(players.size());
    if (!isBlock) {
        // After a domino the mover's own sum is 0, which makes the total what the others hold.
        gains[mover] = round(total);
        return gains;
    }
    // The lightest hands share what the others hold more.
    const int lowest = *std::min_element(sums.begin(), sums.end());
    const auto winners = static_cast<int>(std::count(sums.begin(), sums.end(), lowest));
    // Sums of 4, 10 and 4 give 18 - 4 * 3 = 6. The two lightest hands get 3 each, which AllFive
    // rounds to 5. The division between the winners drops any remainder.
    const int difference = total - lowest * static_cast<int>(sums.size());
    for (std::size_t seat = 0; seat < gains.size(); ++seat) {
        if (sums[seat] == lowest) gains[seat] = round(difference / winners);
    }
    return gains;
}

// Of two players, the one who did not block the round ends up with the boneyard.
void MatchData::GiveBoneyardToOther(int mover) {
    if (players.size() != 2) return;
    SimplePlayerInfo& other = players[mover == 0 ? 1 : 0];
    // The tiles are copied, not moved: EndRound still needs the size of the boneyard for its
    // timer.
    for (const Bone& bone : boneyard) other.AddBone(bone);
}

std::string MatchData::ToString() const {
    std::string text = fmt::format("MatchData{}\nCurrentPlayerIndex - {}\nTableIndex - {}\nNowTurnBy - {}\n",
                                   message, currentPlayerIndex, tableIndex, nowTurnBy);
    for (const SimplePlayerInfo& player : players) {
        fmt::format_to(std::back_inserter(text),
                       "------- player {} - {} - {} - {}\nisRobot - {}\nstatisticsPoints - {}\nbones - ",
                       player.index, player.Id, player.FirstName(), player.lastName, player.isRobot,
                       player.statisticsPoints);
        for (const Bone& bone : player.bones) text += " " + bone.ToString();
        text += '\n';
    }
    return text;
}
