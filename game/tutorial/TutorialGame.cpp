/*
 * Deals a fixed match for two and makes the current player's move through his AILogic. The hands
 * are set and the boneyard is whatever tiles nobody holds, in a fixed order, so each deal is the
 * same.
 */
#include "game/tutorial/TutorialGame.h"

#include "engine/scene/SceneObject.h"
#include "game/bots/AILogic.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/match/Level.h"
#include "game/match/PlayerBehavior.h"
#include "game/table/MatchData.h"

#include <algorithm>

namespace {

// The player's tiles, and the bot's.
const std::vector<Bone> initialBones[] = {
    {{6, 6}, {3, 4}, {1, 1}, {0, 5}, {5, 5}, {2, 5}, {0, 0}},
    {{4, 6}, {1, 6}, {1, 3}, {1, 4}, {5, 6}, {0, 6}, {3, 5}},
};

}

void TutorialGame::Deal(MatchData& match) const {
    for (std::size_t seat = 0; seat < std::size(initialBones); ++seat) {
        match.players.at(seat).SetBones(initialBones[seat]);
    }
    match.boneyard.clear();
    for (int bottom = 0; bottom <= Bone::highestHalf; ++bottom) {
        // The smaller half comes first, as in the hands above, and each tile comes up once. With
        // halves up to 6 that is 28 tiles; less the 14 dealt, 14 remain.
        for (int top = 0; top <= bottom; ++top) {
            const auto holds = [=](const SimplePlayerInfo& player) {
                return std::ranges::find(player.bones, Bone(top, bottom)) != player.bones.end();
            };
            if (std::ranges::none_of(match.players, holds)) match.boneyard.push_back({top, bottom});
        }
    }
}

void TutorialGame::NextMove() {
    // The move is made with the first tile in the hand, so the order of the hand matters; an empty
    // hand makes at throw.
    const std::vector<Bone>& hand = Services::Get<IDataService>()->Match().CurrentPlayerInfo().bones;
    Level::I->CurrentPlayer().Object().Get<AILogic>()->StartMove(hand.at(0), 0);
}
