/*
 * Plays a round of dominoes on from the present table, with all hands known, and adds up for each
 * move of one seat how the ways after it end. Hands are bit masks, so laying a tile clears a bit.
 * StartDeepSearch lists the moves and has SearchTo go through them repeatedly, a turn deeper each
 * time. Lay and ExploreGraphInDepth call each other down a way until FinishPath books its end on
 * the move it began with. The seat, the depth and the positions left are members that the whole
 * descent reads.
 */
#include "game/shelf/bots/graph/Bot.h"

#include "game/table/MatchData.h"

#include <algorithm>
#include <bit>

namespace {

// Turns are counted from the bot's seat on, so that a later seat looks less far ahead.
constexpr int lastTurnExplored = 6;
// Keeps a move within a millisecond. With more ways than this the bot looks a turn less far.
constexpr int mostPositions = 10'000;

// By the higher half, then by the lower one.
constexpr int IndexOf(int high, int low) {
    // Numbers the tiles without gaps: 3-1 gets 6 + 1 = 7. The higher half has to come first, as
    // 1-3 would give 4, the number of 2-1.
    return high * (high + 1) / 2 + low;
}

constexpr Tiles Only(int high, int low) {
    return Tiles{1} << IndexOf(high, low);
}

Tiles Only(const Bone& bone) {
    return Only(bone.Top(), bone.Bottom());
}

const std::array<Bone, Bone::setSize> allBones = [] {
    std::array<Bone, Bone::setSize> bones;
    for (int high = 0; high <= Bone::highestHalf; ++high) {
        for (int low = 0; low <= high; ++low)
            bones[static_cast<std::size_t>(IndexOf(high, low))] = Bone(high, low);
    }
    return bones;
}();

constexpr std::array<Tiles, Bone::highestHalf + 1> tilesWith = [] {
    std::array<Tiles, Bone::highestHalf + 1> tiles{};
    for (int high = 0; high <= Bone::highestHalf; ++high) {
        for (int low = 0; low <= high; ++low) {
            tiles[static_cast<std::size_t>(high)] |= Only(high, low);
            tiles[static_cast<std::size_t>(low)] |= Only(high, low);
        }
    }
    return tiles;
}();

Tiles Fitting(Tiles hand, const FieldDomino& end) {
    return hand & tilesWith[static_cast<std::size_t>(end.Value)];
}

template<class Action>
void ForEach(Tiles tiles, Action&& action) {
    // Takes the lowest bit each time and then clears it, so tiles come in the order of IndexOf.
    for (; tiles; tiles &= tiles - 1) action(allBones[static_cast<std::size_t>(std::countr_zero(tiles))]);
}

// All that this hand can lay, tile by tile: first those that fit the first end.
std::vector<MoveCount> MovesOf(Tiles hand, const FieldData& field) {
    std::vector<MoveCount> moves;
    if (field.Dominoes.empty()) {
        ForEach(hand, [&](const Bone& bone) { moves.push_back({bone, {bone.Top(), false}}); });
        return moves;
    }
    for (const FieldDomino& first : field.Dominoes) {
        const Tiles fitting = Fitting(hand, first);
        // A tile that fits several ends is handled in full at the first of them, so it must not
        // come up again at the next.
        hand &= ~fitting;
        ForEach(fitting, [&](const Bone& bone) {
            for (const FieldDomino& end : field.Dominoes) {
                const auto isSame = [&](const MoveCount& move) {
                    return move.bone == bone && move.end == end;
                };
                // Equal ends give one move, not two; SearchTo later tries both under it.
                if (end.Fits(bone) && std::ranges::none_of(moves, isSame)) moves.push_back({bone, end});
            }
        });
    }
    return moves;
}

}

Tiles TilesOf(std::span<const Bone> bones) {
    Tiles tiles = 0;
    for (const Bone& bone : bones) {
        // The lower half is what the sum leaves over the higher one: 9 - 5 = 4 for 5-4, whichever
        // way round the bone is held.
        if (bone.IsInSet()) tiles |= Only(bone.GetMaxValue(), bone.GetSumValue() - bone.GetMaxValue());
    }
    return tiles;
}

std::vector<MoveCount> Bot::StartDeepSearch(const FieldData& field, const Hands& hands, int index) {
    botIndex = index;
    positionsLeft = mostPositions;
    if (IsWon(field)) return {};
    const std::vector<MoveCount> possible = MovesOf(hands[static_cast<std::size_t>(index)], field);
    std::vector<MoveCount> best;
    // Each pass starts from uncounted moves, since counts add up, while all passes share one
    // budget of positions. A pass that runs out is dropped whole, because its later moves would be
    // searched less fully than its earlier ones. Seat 0 looks at turns 0 to 6, seat 3 at 3 to 6.
    for (int lastTurn = botIndex; lastTurn <= lastTurnExplored; ++lastTurn) {
        std::vector<MoveCount> moves = possible;
        if (!SearchTo(lastTurn, field, hands, moves)) break;
        best = std::move(moves);
    }
    return best;
}

// False if there were too many positions. The bot's own turn alone never has.
bool Bot::SearchTo(int lastTurn, const FieldData& field, const Hands& hands, std::vector<MoveCount>& moves) {
    deepIndex = lastTurn;
    for (MoveCount& move : moves) {
        if (field.Dominoes.empty()) {
            Hands left = hands;
            left[static_cast<std::size_t>(botIndex)] &= ~Only(move.bone);
            ExploreGraphInDepth(FieldData::GetFirstMove(move.bone), left, botIndex + 1, move);
            continue;
        }
        for (std::size_t end = 0; end < field.Dominoes.size(); ++end) {
            if (field.Dominoes[end] == move.end) Lay(move.bone, end, field, hands, botIndex, move);
        }
    }
    return positionsLeft > 0;
}

void Bot::ExploreGraphInDepth(const FieldData& field, const Hands& hands, int playerTurn, MoveCount& move) {
    if (--positionsLeft <= 0) return;
    if (IsFinished(field, hands, playerTurn)) return FinishPath(field, hands, move);
    const Tiles hand = hands[static_cast<std::size_t>(playerTurn % players)];
    bool isStuck = true;
    for (std::size_t end = 0; end < field.Dominoes.size(); ++end) {
        ForEach(Fitting(hand, field.Dominoes[end]), [&](const Bone& bone) {
            isStuck = false;
            Lay(bone, end, field, hands, playerTurn, move);
        });
    }
    // A seat that can't lay ends the way with the points as they stand; the turn doesn't pass on.
    if (isStuck) FinishPath(field, hands, move);
}

void Bot::Lay(const Bone& bone, std::size_t end, const FieldData& field, const Hands& hands, int playerTurn,
              MoveCount& move) {
    const auto mover = static_cast<std::size_t>(playerTurn % players);
    FieldData next = field.GetNewFieldData(bone, end);
    next.Score[mover] += next.GetPoints();
    Hands left = hands;
    left[mover] &= ~Only(bone);
    // The last tile of a way counts once, on whichever of two equal ends it lies.
    const FieldDomino* const ends = field.Dominoes.begin();
    // Looks only at the ends before this one: of 5, 3 and 5 the last is the repeat.
    const bool isRepeated = std::find(ends, ends + end, ends[end]) != ends + end;
    if (isRepeated && IsFinished(next, left, playerTurn + 1)) return;
    ExploreGraphInDepth(next, left, playerTurn + 1, move);
}

void Bot::FinishPath(const FieldData& field, const Hands& hands, MoveCount& move) const {
    const int mine = field.Score[static_cast<std::size_t>(botIndex)];
    bool isLost = false;
    for (int seat = 0; seat < players; ++seat) {
        const int points = field.Score[static_cast<std::size_t>(seat)];
        // The bot's own seat adds 0. With 20 points against 10 and 15 the lead is 10 + 5 = 15.
        move.TotalDifference += mine - points;
        isLost |= seat != botIndex && points >= winScore;
    }
    // Another seat at the winning score outweighs the bot's own win.
    if (isLost) {
        --move.WinCounter;
    } else if (mine >= winScore) {
        ++move.WinCounter;
    }
    move.HandsDifference += CountHands(hands);
    ++move.TotalMoves;
}

int Bot::CountHands(const Hands& hands) const {
    // Seats that nobody takes have empty hands as well and would pass for finished, so only the
    // first ones are looked at.
    const auto end = hands.begin() + players;
    const auto finished = std::find(hands.begin(), end, Tiles{0});
    if (finished == end) return 0;
    // The finished hand adds nothing. If it isn't the bot's, 13 pips left cost 10.
    int sum = 0;
    for (const Tiles hand : hands) ForEach(hand, [&](const Bone& bone) { sum += bone.GetSumValue(); });
    // What is lost is rounded down.
    return finished - hands.begin() == botIndex ? MatchData::RoundedToFive(sum) : -(sum / 5 * 5);
}

// Far enough, or the round or the match is over.
bool Bot::IsFinished(const FieldData& field, const Hands& hands, int playerTurn) const {
    const auto end = hands.begin() + players;
    return playerTurn > deepIndex || std::find(hands.begin(), end, Tiles{0}) != end || IsWon(field);
}

bool Bot::IsWon(const FieldData& field) const {
    return std::any_of(field.Score.begin(), field.Score.begin() + players,
                       [&](int points) { return points >= winScore; });
}
