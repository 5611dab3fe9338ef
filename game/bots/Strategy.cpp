/*
 * Works out the turns that the rules of play make. Each rule reads the hand, the table and the
 * settings through the AiController, tries tiles out with SimulateBone and answers with a Turn.
 * BoneyardStrategy also changes the match itself, as it moves drawn tiles into the hand. GetTurn
 * counts on IsApplicable having just been true, because the rules take a minimum or maximum over
 * the possible places without a check for an empty list.
 */
#include "game/bots/Strategy.h"

#include "engine/scene/Random.h"
#include "game/bots/AiController.h"
#include "game/bots/StrategyHelper.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <ranges>

namespace {

using Position = TableTrain::Position;

std::vector<Position> Positions(const AiController& controller) {
    return StrategyHelper::GetAllPossibleBonePositions(controller.PlayerInfo().bones,
                                                       controller.Match().table);
}

Turn Lay(const TableBoneDescription& description) {
    Turn turn;
    turn.AddMove(Move::Type::Bone, description);
    return turn;
}

// How many tiles the bot has not seen that would go on from the open ends. It still holds the one to be laid.
int UnseenTiles(const AiController& controller, const TableBoneDescription& description) {
    TableTrain& table = controller.Match().table;
    TableTrain::Values open;
    table.SimulateBone(description, [&](const TableTrain& line) { open = line.GetAcceptableValues(); });
    int unseen = 0;
    // An unseen tile that shows two different open values counts once for each of them.
    for (const int value : open) {
        const auto shows = [=](const Bone& bone) { return bone.Has(value); };
        // Each value is on highestHalf + 1 tiles, its double included. With halves up to 6 that is
        // 7, so two in the hand and three on the table leave 7 - 2 - 3 = 2 unseen.
        unseen += Bone::highestHalf + 1;
        unseen -= static_cast<int>(std::ranges::count_if(controller.PlayerInfo().bones, shows));
        unseen -= static_cast<int>(std::ranges::count_if(table.Train(), shows, &TableBoneDescription::bone));
    }
    return unseen;
}

}

// Of equally good places it takes the last one that it has found.
Turn SimpleStrategy::GetTurn(const AiController& controller) {
    const std::vector<Position> all = Positions(controller);
    std::vector<Position> scoring;
    std::ranges::copy_if(all, std::back_inserter(scoring), StrategyHelper::IsScore, &Position::tableSum);
    // min and max keep the first of equals, so the reversed view yields the last one found: of the
    // scoring sums 10, 15, 15 it is the second 15. Without a score, the lowest sum wins. The list
    // must not be empty here; in the default order BoneyardStrategy has already taken the turn
    // when no tile fits.
    const Position best = scoring.empty()
                              ? std::ranges::min(all | std::views::reverse, {}, &Position::tableSum)
                              : std::ranges::max(scoring | std::views::reverse, {}, &Position::tableSum);
    return Lay(best.description);
}

bool ScoreStrategy::IsApplicable(const AiController& controller) {
    // The lot is drawn only after a score has been found, and anew in each call, so two calls for
    // the same hand can differ.
    return StrategyHelper::CanScore(controller.PlayerInfo().bones, controller.Match().table) &&
           !StrategyHelper::CanMissAction(controller.PresentSettings());
}

bool BlockStrategy::IsApplicable(const AiController& controller) {
    // One place that leaves the line locked is enough, and the search stops there.
    const bool canBlock = std::ranges::any_of(Positions(controller), [&](const Position& position) {
        bool isLocked = false;
        controller.Match().table.SimulateBone(position.description,
                                              [&](const TableTrain& line) { isLocked = line.IsLocked(); });
        return isLocked;
    });
    return canBlock && !StrategyHelper::CanMissAction(controller.PresentSettings());
}

Turn BlockStrategy::GetTurn(const AiController& controller) {
    const std::vector<Position> all = Positions(controller);
    // Doesn't ask for a lock again: it takes the place with the fewest unseen tiles that could
    // follow, and the first one of equals.
    return Lay(std::ranges::min(all, {}, [&](const Position& position) {
                   return UnseenTiles(controller, position.description);
               }).description);
}

bool BoneyardStrategy::IsApplicable(const AiController& controller) {
    return StrategyHelper::GetAcceptableBones(controller.PlayerInfo().bones, controller.Match().table)
        .empty();
}

Turn BoneyardStrategy::GetTurn(const AiController& controller) {
    MatchData& match = controller.Match();
    // Drawing leaves the line as it is, so the open ends are read once for the whole loop.
    const TableTrain::Values open = match.table.GetAcceptableValues();
    Turn turn;
    for (bool fits = false; !fits;) {
        // The draws made so far stay in the turn: two tiles that don't fit and then an empty
        // boneyard give draw, draw, pass.
        if (match.IsBoneyardEmpty()) {
            turn.AddMove(Move::Type::Pass);
            return turn;
        }
        // Relies on Range leaving out its upper bound, as size() would be an index past the last
        // tile.
        const int index = Random::Range(0, static_cast<int>(match.boneyard.size()));
        // A copy, because the tile is about to leave the boneyard.
        const Bone drawn = match.boneyard[static_cast<std::size_t>(index)];
        match.RemoveFromBoneyard(drawn);
        controller.PlayerInfo().AddBone(drawn);
        turn.AddMove(Move::Type::Boneyard, TableBoneDescription(drawn));
        fits = open.Has(drawn.Top()) || open.Has(drawn.Bottom());
    }
    // The class names matter in both calls. The plain names would reach this class's own
    // overrides: IsApplicable would ask whether nothing fits, and GetTurn would start to draw
    // again.
    if (ScoreStrategy::IsApplicable(controller)) {
        turn.moves.push_back(SimpleStrategy::GetTurn(controller).moves.front());
    } else {
        // Reached when nothing scores or the score is overlooked. The lowest sum can still happen
        // to score: of 5 and 8 it takes the 5.
        turn.AddMove(Move::Type::Bone,
                     std::ranges::min(Positions(controller), {}, &Position::tableSum).description);
    }
    return turn;
}

bool FirstMoveStrategy::IsApplicable(const AiController& controller) {
    return controller.Match().IsFirstMove();
}

Turn FirstMoveStrategy::GetTurn(const AiController& controller) {
    const MatchData& match = controller.Match();
    const SimplePlayerInfo& player = controller.PlayerInfo();
    const Settings& settings = controller.PresentSettings();
    // Holds just for a new match and a hand with a valid highest double; otherwise the choice goes
    // on below as in later rounds.
    if (const Bone highest = player.GetMaxDouble(); match.isNew && highest.IsValid()) {
        return Lay(TableBoneDescription(highest));
    }
    if (ScoreStrategy::IsApplicable(controller)) return SimpleStrategy::GetTurn(controller);
    // In the lead it gets rid of its heaviest tile, otherwise of its lightest.
    const bool isWinning = StrategyHelper::IsWinningByPoints(player, match.players);
    return Lay(TableBoneDescription(isWinning ? StrategyHelper::GetMaxBone(player, player.bones, settings)
                                              : StrategyHelper::GetMinBone(player, player.bones, settings)));
}
