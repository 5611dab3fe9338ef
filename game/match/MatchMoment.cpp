/*
 * Recognises moments of a running match by name and waits for them. Each entry of the table pairs
 * a condition, read from the level, the match data and the open scenes, with the time until the
 * moment is worth a look. Find picks an entry, and Await polls its condition once a frame,
 * starting new matches as long as it has not come.
 */
#include "game/match/MatchMoment.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/StarPointsScript.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/results/rounds/RoundSummaryView.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <array>

namespace {

// Counted in tiles on the table.
constexpr std::size_t longLine = 8;

// An element that is missing counts as not shown.
bool IsShown(std::string_view name) {
    const Ref<SceneObject> shown = Level::I->DynamicElementScript->Object().Find(name);
    return shown && shown->IsActive();
}

// The star is known by its component somewhere below the dynamic elements, whatever its object is
// called.
bool FliesStar() {
    return static_cast<bool>(Level::I->DynamicElementScript->Object().GetDown<StarPointsScript>());
}

// Takes a plain function pointer, so a condition cannot capture anything.
bool HasOwnTile(bool (*condition)(const Ref<SimpleBone>& tile)) {
    return std::ranges::any_of(Level::I->MyPlayer().simpleBones, condition);
}

const std::vector<TableBoneDescription>& Line() {
    return Services::Get<IDataService>()->Match().table.Train();
}

constexpr std::array moments = {
    MatchMoment{"dealt",
                [] {
                    // The hand has to be at rest, and at least one tile must be playable.
                    return Line().empty() && Services::Get<IDataService>()->Match().IsMyTurn() &&
                           !Level::I->IsHandMoving() &&
                           HasOwnTile([](const Ref<SimpleBone>& tile) { return tile->isAcceptable; });
                },
                0.1f},
    MatchMoment{"dragging",
                [] {
                    // More than one halo means that the dragged tile has a choice of places.
                    return Line().size() >= longLine && Level::I->TableScript->halos.size() > 1 &&
                           HasOwnTile([](const Ref<SimpleBone>& tile) { return tile->IsDragging(); });
                },
                0.3f},
    MatchMoment{"scored", [] { return Line().size() >= longLine && FliesStar(); }, 0.9f},
    MatchMoment{"drawing",
                [] {
                    // One tile flies while another of the player's own does not, so the first
                    // flight of a whole hand does not count.
                    return Level::I->BoneyardScript->IsOnTable() &&
                           HasOwnTile([](const Ref<SimpleBone>& tile) { return !tile->IsFlying(); }) &&
                           std::ranges::any_of(Scenes::FindAll<SimpleBone>(),
                                               [](const Ref<SimpleBone>& tile) { return tile->IsFlying(); });
                },
                0.1f},
    MatchMoment{"passed", [] { return IsShown("pass"); }, 0.5f},
    MatchMoment{"blocked", [] { return IsShown("blocked"); }, 0.5f},
    MatchMoment{"revealed", [] { return Situation::PresentState() == GameState::WaitRound && FliesStar(); },
                0.6f},
    MatchMoment{"summary", [] { return static_cast<bool>(Scenes::Find<RoundSummaryView>()); }, 1.5f, true},
    MatchMoment{"won", [] { return static_cast<bool>(Level::I->VictoryScreen); }, 1},
};

}

// The result points into the constant table and stays valid while Await sleeps. An unknown name
// gives null, which Await must not be handed.
const MatchMoment* MatchMoment::Find(std::string_view name) {
    const auto found = std::ranges::find(moments, name, &MatchMoment::name);
    return found != moments.end() ? &*found : nullptr;
}

Routine MatchMoment::Await(const MatchMoment* moment, AsyncResult<> hasCome) {
    // The level is tested anew at each call, since its scene may go between two frames.
    const auto isNow = [=] { return Level::I && Level::I->CanGetMyPlayer() && moment->hasBegun(); };
    do { // a tile that is thrown is gone before it can be seen
        while (!isNow()) {
            if (Level::I && Level::I->VictoryScreen) Level::I->InitPlayAgain(false);
            co_await NextFrame();
        }
        // The condition must hold again after the pause. If "passed" is shown but gone half a
        // second later, the wait starts over.
        co_await Seconds(moment->seconds);
    } while (!isNow());
    hasCome.Complete();
}
