/*
 * Carries out a bot's turn on the table and in the match record. StartMove either lays a given
 * tile at once or starts Move, which waits, lets an AiController decide on a whole turn, and then
 * plays its moves one after another. Draws go through GetBoneFromBoneyard and tiles to lay through
 * PickTheBone, which CustomMove also calls directly. The record in MatchData and the tiles on the
 * scene are changed side by side, so the order of steps matters.
 */
#include "game/match/bots/AILogic.h"

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "game/basics/LogProvider.h"
#include "game/bots/AiController.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/OpponentUI.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("AILogic");

constexpr float shortestDraw = 0.2f, longestDraw = 1.6f; // seconds after each tile that it draws

}

void AILogic::Created() {
    dataService = Services::Get<IDataService>();
}

PlayerBehavior& AILogic::Player() const {
    return *Object().Get<PlayerBehavior>();
}

void AILogic::StartMove(std::optional<Bone> moveBone, float pause) {
    if (moveBone) {
        // The first position that fits is taken, without the pause. If the tile fits nowhere, the
        // bot decides for itself below.
        const auto positions = dataService->Match().table.GetBonePossiblePositions(*moveBone);
        if (!positions.empty()) return PickTheBone(positions[0].description);
    }
    Start(Move(pause));
}

Routine AILogic::Move(float pause) {
    logger.Debug("Move");
    co_await Seconds(pause);
    AiController controller = AiController::CreateDefault();
    controller.SetSettings(Settings::GetSettingByDifficulty(difficulty));
    // The match is read after the pause, so the bot decides on the table as it is then.
    controller.SetDescription(dataService->Match());
    const std::optional<Turn> turn = controller.GetTurn();
    logger.Debug("{}", dataService->Match().ToString());
    if (!turn) co_return;

    const Ref<OpponentUI> panel = Player().UIData->Object().Get<OpponentUI>();
    // The leading colons are needed: inside this class, plain Move is the routine, not the type.
    for (const ::Move& move : turn->moves) {
        co_await NextFrame();
        if (move.type == ::Move::Type::Boneyard) {
            co_await GetBoneFromBoneyard(move.boneDescription.bone);
            continue;
        }
        panel->HideDrawBoneMessage();
        if (move.type == ::Move::Type::Pass) {
            Player().Pass();
            co_return;
        }
        PickTheBone(move.boneDescription);
    }
    Level::I->UpdateUIBones();
}

// The tile is in the hand of the record already: it was drawn as the bot decided.
Routine AILogic::GetBoneFromBoneyard(Bone bone) {
    const std::vector<Ref<SimpleBone>>& heap = Level::I->BoneyardBones;
    const auto found = std::ranges::find(heap, bone, [](const Ref<SimpleBone>& tile) { return tile->bone; });
    if (found == heap.end()) co_return;
    // The heap is the level's own list, so the tile is held by a Ref of its own, which does not
    // depend on the iterator staying valid.
    const Ref<SimpleBone> tile = *found;
    tile->PickByAI();
    Player().simpleBones.push_back(tile);
    const SimplePlayerInfo& player = dataService->Match().CurrentPlayerInfo();
    Level::I->UpdateUIBones(player.Id, static_cast<int>(Player().simpleBones.size()));
    co_await tile->FlyFromBoneyard(player.index);
    // Each draw waits anew, so three tiles add between 0.6 and 4.8 seconds to their flights.
    co_await Seconds(Random::Range(shortestDraw, longestDraw));
}

void AILogic::PickTheBone(TableBoneDescription position) {
    position.Normalize();
    const std::vector<Ref<SimpleBone>>& hand = Player().simpleBones;
    const auto found =
        std::ranges::find(hand, position.bone, [](const Ref<SimpleBone>& tile) { return tile->bone; });
    // Leaves before the table or the record has been touched.
    if (found == hand.end()) {
        logger.Error("no tile {} to lay", position.bone.ToString());
        return;
    }
    const Ref<SimpleBone> tile = *found;
    MatchData& match = dataService->Match();
    const GameplayConstants& constants = dataService->Settings().GameplayConstants;
    const bool isAllFive = dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive;
    // The place on the table is asked for before the turn enters the record. The tile itself is
    // put there last.
    const Ref<SceneObject> target = Player().PickTheBone(position);
    const TurnDescription move = isAllFive ? match.AddTurn(position, Level::I->WinPoints, constants)
                                           : match.AddTurnDraw(position, Level::I->WinPoints, constants);
    Player().UIData->StopHaloTimer();
    match.ProcessTurn(move);

    tile->Object().SetActive(true);
    tile->Object().SetParent(nullptr);
    tile->PickByAI();
    tile->PlaceOnTable(target);
}
