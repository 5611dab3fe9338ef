/*
 * Turns the match into the input of the search, and the move it finds back into a place on the
 * table. ChooseMove decides, and MakeMove has the AI of the current seat carry it out, or draw if
 * there is no place. The opening of a new match goes by a fixed rule instead, without a search.
 */
#include "game/shelf/bots/graph/NewBotAdapter.h"

#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/match/bots/AILogic.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/services/Services.h"
#include "game/shelf/bots/graph/DecisionMaker.h"
#include "game/table/MatchData.h"

#include <algorithm>

namespace {

// The highest double opens a match, or else the heaviest tile.
Bone MakeTheFirstMove(const SimplePlayerInfo& player) {
    // The hand must hold a tile here, which ChooseMove sees to.
    const Bone highest = player.GetMaxDouble();
    return highest.IsValid() ? highest : std::ranges::max(player.bones, {}, &Bone::GetSumValue);
}

bool IsOn(const FieldDomino& end, const TableBoneDescription& place) {
    const Bone& parent = place.parent;
    const int value = place.parentDirection == Direction::Bottom ? parent.Bottom() : parent.Top();
    // The search knows an end only by its value and whether it is a double, so any place alike in
    // both will do.
    return value == end.Value && parent.IsDouble() == end.IsDouble;
}

}

AILogic& NewBotAdapter::GetAI() {
    return *Level::I->CurrentPlayer().Object().Get<AILogic>();
}

void NewBotAdapter::MakeMove() const {
    const std::optional<TableBoneDescription> place = ChooseMove(Services::Get<IDataService>()->Match());
    place ? GetAI().CustomMove(*place) : GetAI().PickFromBoneyard();
}

std::optional<TableBoneDescription> NewBotAdapter::ChooseMove(MatchData& match) const {
    const std::vector<Bone>& hand = match.CurrentPlayerInfo().bones;
    if (hand.empty()) return std::nullopt;
    const FieldData field = FieldData::GetTableTrain(match);
    const bool isOpening = field.Dominoes.empty();
    if (isOpening && match.isNew) return TableBoneDescription(MakeTheFirstMove(match.CurrentPlayerInfo()));

    Hands hands{};
    for (std::size_t seat = 0; seat < match.players.size(); ++seat)
        hands[seat] = TilesOf(match.players[seat].bones);
    Bot bot(static_cast<int>(match.players.size()), winPoints);
    const std::vector<MoveCount> moves = bot.StartDeepSearch(field, hands, match.currentPlayerIndex);
    // Nothing fits, or a seat already has the points to win. DecisionMaker needs at least one
    // move.
    if (moves.empty()) return std::nullopt;

    const MoveCount& best = DecisionMaker(difficulty, winPoints).ChooseBestMove(moves, field);
    // The search built its bone from a bit, so the tile is looked up as the hand holds it.
    const Bone bone = *std::ranges::find_if(
        hand, [&](const Bone& held) { return held.IsBone(best.bone.Top(), best.bone.Bottom()); });
    if (isOpening) return TableBoneDescription(bone);
    for (const TableTrain::Position& position : match.table.GetBonePossiblePositions(bone)) {
        if (IsOn(best.end, position.description)) return position.description;
    }
    return std::nullopt;
}
