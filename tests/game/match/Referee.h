#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "engine/ui/WorldText.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <vector>

// Watches a match frame by frame: what the player sees on the table has to be what the match's record says.
class Referee {
public:
    int turns = 0; // that were looked at

    // Since something has happened at the table. A player who plays is never kept waiting for long.
    double SecondsOfSilence() const { return Clock::Time() - lastChange; }

    // What stands there now, for whoever has to find out why nothing happens.
    static std::string Describe() {
        std::string text = fmt::format("state {}", static_cast<int>(Situation::PresentState()));
        if (!Level::I || !Level::I->CanGetMyPlayer()) return text + ", nobody sits there";
        text += fmt::format(", round and turn {}, boneyard {}{}\n{}", PresentTurn(), Match().boneyard.size(),
                            Level::I->BoneyardScript->CanDraw() ? " to draw from" : "", Match().ToString());
        for (const Ref<SimpleBone>& tile : Level::I->MyPlayer().simpleBones) {
            text += fmt::format("\n{} state {}{}", tile->bone.ToString(), static_cast<int>(tile->State()),
                                tile->isAcceptable ? ", playable" : "");
        }
        return text;
    }

    // After each frame. True if another turn has begun.
    bool Watch() {
        const Ref<Level> level = Level::I;
        ListenForSilence();
        if (!level || !level->CanGetMyPlayer() || level->VictoryScreen ||
            Situation::PresentState() != GameState::Game) {
            lastRightPoints = Clock::Time();
            return false;
        }
        ComparePoints();
        if (!level->TableScript->halos.empty()) NoteCounts();
        NoteOpener();
        const std::string now = PresentTurn();
        if (now == lastTurn || !IsAtRest() || IsBlocked()) return false;
        lastTurn = now;
        ++turns;
        FindEachTileOnce();
        FindNoOverlap();
        CompareForetoldCount();
        CheckOpening();
        return true;
    }

    // No tile of the line lies over another one, seen from above. It may lie a little askew.
    static void FindNoOverlap() {
        const std::vector<Ref<TableBone>>& tiles = Level::I->TableScript->TableBones;
        const auto half = [](const Ref<TableBone>& tile) {
            const glm::vec3 length = tile->Object().WorldRotation() * glm::vec3(1, 0, 0);
            return std::abs(length.z) > std::abs(length.x) ? glm::vec2(0.5f, 1) : glm::vec2(1, 0.5f);
        };
        for (std::size_t i = 0; i < tiles.size(); ++i) {
            for (std::size_t j = 0; j < i; ++j) {
                const glm::vec3 apart =
                    glm::abs(tiles[i]->Object().WorldPosition() - tiles[j]->Object().WorldPosition());
                const glm::vec2 room = half(tiles[i]) + half(tiles[j]);
                EXPECT_TRUE(apart.x > room.x - 0.01f || apart.z > room.y - 0.01f)
                    << tiles[i]->Description().ToString() << "\nlies over\n"
                    << tiles[j]->Description().ToString();
            }
        }
    }

private:
    static constexpr double longestCount = 10; // seconds

    struct Count {
        TableBoneDescription place;
        std::string text;
    };

    void ListenForSilence() {
        std::string now = std::to_string(static_cast<int>(Situation::PresentState()));
        if (Level::I && Level::I->CanGetMyPlayer())
            now += fmt::format(" {} {}", PresentTurn(), Match().boneyard.size());
        if (now == lastHeard) return;
        lastHeard = now;
        lastChange = Clock::Time();
    }

    static MatchData& Match() { return Services::Get<IDataService>()->Match(); }

    // Those of the scene, but for the gaps that are kept in the player's hand.
    static std::vector<Ref<SimpleBone>> Tiles() {
        std::vector<Ref<SimpleBone>> tiles = Scenes::FindAll<SimpleBone>(true);
        std::erase_if(tiles,
                      [](const Ref<SimpleBone>& tile) { return tile->Object().name == "Placeholder"; });
        return tiles;
    }
    static bool IsAtRest() {
        // A bot knows at once what he draws. The tiles come to him one by one.
        const bool isBotDrawing =
            Level::I->CurrentPlayer().IsAI() && Level::I->BoneyardBones.size() > Match().boneyard.size();
        const bool isTableComing = Level::I->IsCutOff();
        return !isBotDrawing && !isTableComing && Level::I->TableScript->IsAvailableForMove() &&
               std::ranges::none_of(Tiles(), [](const Ref<SimpleBone>& tile) {
                   return (tile->IsFlying() && tile->Object().IsActive()) || tile->IsDragging();
               });
    }
    // The boneyard is about to go to a hand.
    static bool IsBlocked() { return Match().currentMove && Match().currentMove->isBlock; }
    static std::string PresentTurn() {
        return fmt::format("{} {} {}", Match().roundNumber, Match().currentPlayerIndex,
                           Match().table.Train().size());
    }

    static void FindEachTileOnce() {
        std::vector<std::string> known, seen;
        const auto note = [](std::vector<std::string>& list, const char* place, const Bone& bone) {
            list.push_back(
                fmt::format("{} {}-{}", place, std::min(bone.Top(), bone.Bottom()), bone.GetMaxValue()));
        };
        const MatchData& match = Match();
        for (const TableBoneDescription& laid : match.table.Train()) note(known, "table", laid.bone);
        for (const Bone& bone : match.boneyard) note(known, "boneyard", bone);
        for (std::size_t seat = 0; seat < match.players.size(); ++seat) {
            const std::string hand = fmt::format("hand {}", seat);
            for (const Bone& bone : match.players[seat].bones) note(known, hand.c_str(), bone);
            for (const Ref<SimpleBone>& tile : Level::I->Players[seat]->simpleBones) {
                note(seen, hand.c_str(), tile->bone);
                const SceneObject* place = match.IsMyPlayer(static_cast<int>(seat))
                                               ? Level::I->ScrollView3D->contentHolder.Get()
                                               : &Level::I->Players[seat]->Object();
                EXPECT_EQ(tile->Object().Parent(), place) << hand << " " << tile->bone.ToString();
            }
        }
        for (const Ref<TableBone>& tile : Level::I->TableScript->TableBones) {
            note(seen, "table", tile->Tile()->bone);
        }
        for (const Ref<SimpleBone>& tile : Level::I->BoneyardBones) note(seen, "boneyard", tile->bone);
        std::ranges::sort(known);
        std::ranges::sort(seen);
        std::vector<std::string> wrong;
        std::ranges::set_symmetric_difference(seen, known, std::back_inserter(wrong));
        EXPECT_EQ(wrong, std::vector<std::string>()) << "seen, or in the record, but not both";
        EXPECT_EQ(Tiles().size(), known.size()) << "no tile is left over";
    }

    // What the places say to which the player can lay his tile, and what comes of it.
    void NoteCounts() {
        foretold.clear();
        for (const Ref<HaloScript>& halo : Level::I->TableScript->halos) {
            const Ref<WorldText> text = halo ? halo->Object().GetDown<WorldText>() : nullptr;
            if (text && halo->IsActive()) foretold.push_back({*halo->possiblePosition, text->text});
        }
    }
    void CompareForetoldCount() {
        const std::vector<TableBoneDescription>& train = Match().table.Train();
        for (const Count& count : std::exchange(foretold, {})) {
            if (!Match().currentMove || !count.place.Compare(Match().currentMove->tableBone)) continue;
            // The server may not have taken it, or others have moved since.
            if (train.empty() || train.back().bone != count.place.bone) continue;
            EXPECT_EQ(count.text, std::to_string(Match().table.GetTableSum())) << count.place.ToString();
        }
    }

    // On the panels, to which stars take them.
    void ComparePoints() {
        const double now = Clock::Time();
        for (std::size_t seat = 0; seat < Level::I->Players.size(); ++seat) {
            const Ref<PlayerUI> panel = Level::I->Players[seat]->UIData;
            const std::string known = std::to_string(Match().players[seat].statisticsPoints);
            const std::string& seen = panel->StarIcon->Get<Text>()->text;
            if (seen == known) continue;
            if (now - lastRightPoints > longestCount)
                ADD_FAILURE() << "seat " << seat << " shows " << seen << ", not " << known;
            return;
        }
        lastRightPoints = now;
    }

    // The highest double of all hands opens a match, and each round of Draw and Block, unless its owner
    // misses his turn. Once a tile lies there, somebody may draw a higher one.
    void NoteOpener() {
        const MatchData& match = Match();
        if (match.table.Train().size() == 1) return;
        const int lastOwner = std::exchange(owner, -1);
        opener = {};
        if (!match.table.Train().empty()) {
            hasMissed = false;
            return;
        }
        for (const SimplePlayerInfo& player : match.players) {
            const Bone highest = player.GetMaxDouble();
            if (highest.GetSumValue() <= opener.GetSumValue()) continue;
            opener = highest;
            owner = player.index;
        }
        const int lastMover = std::exchange(mover, match.currentPlayerIndex);
        hasMissed |= owner == lastOwner && owner == lastMover && mover >= 0 && mover != owner;
        if (hasMissed) opener = {};
    }
    void CheckOpening() const {
        const MatchData& match = Match();
        const bool isFree = !match.isNew && Services::Get<IDataService>()->OfflineRoom().DominoType() ==
                                                DominoMatchType::AllFive;
        if (isFree || match.table.Train().size() != 1 || !opener.IsValid()) return;
        EXPECT_EQ(match.table.Train()[0].bone, opener) << "has to open";
    }

    std::string lastTurn;
    Bone opener;
    int owner = -1;
    int mover = -1;
    bool hasMissed = false;
    std::string lastHeard;
    double lastChange = 0;
    double lastRightPoints = 0;
    std::vector<Count> foretold;
};
