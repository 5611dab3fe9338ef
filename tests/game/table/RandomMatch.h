/*
 * Plays matches at random within the rules, as a source of unusual positions for tests. A turn is
 * a call of Choose, which may move tiles from the boneyard to the hand, and then Lay, which scores
 * the tile and pays it. SetNextPlayerIndex is left to the caller or to PlayRound. Random choices
 * are made through Random, so a seed set beforehand makes a match repeatable.
 */
#pragma once
#include "engine/scene/Random.h"
#include "game/table/MatchData.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <string>
#include <vector>

// A match of bots that play anything allowed: to find what no careful player would try.
struct RandomMatch {
    static constexpr int winPoints = 100;

    DominoMatchType rules;
    GameplayConstants constants;
    MatchData data;

    RandomMatch(DominoMatchType rules, int seats) : rules(rules) {
        // The parameter hides the member of the same name, and its address would be worthless
        // after the constructor. The address of the member is also why the struct is not copied:
        // the copy's data would have been given the rules of the first one.
        data.SetRules(&this->rules);
        data.players.resize(static_cast<std::size_t>(seats));
        for (int seat = 0; seat < seats; ++seat) {
            SimplePlayerInfo& player = data.players[static_cast<std::size_t>(seat)];
            player.index = seat;
            player.Id = std::string(1, static_cast<char>('a' + seat));
        }
    }
    RandomMatch(const RandomMatch&) = delete;
    RandomMatch& operator=(const RandomMatch&) = delete;

    void StartRound() {
        data.table.Reset();
        // The hands have to be empty before the deal, because a player who still holds tiles gets
        // none. Points and the player whose turn it is are kept from the round before.
        for (SimplePlayerInfo& player : data.players) player.Clear();
        data.GenerateRandomBonesForPlayers(constants);
        // Block has no drawing, so what was not dealt is out of the round: 14 tiles with two
        // seats, 8 with four.
        if (rules == DominoMatchType::Block) data.boneyard.clear();
    }

    template<class Item>
    static Item PickOf(const std::vector<Item>& list) {
        // The list must not be empty. The item is returned as a copy, so the caller can remove it
        // from the list afterwards.
        return list[static_cast<std::size_t>(Random::Range(0, static_cast<int>(list.size())))];
    }

    // Draws until a tile can be laid, and takes any that can be to any of its places. Nothing if the player
    // has to pass.
    std::optional<TableBoneDescription> Choose() {
        FindPlayable();
        while (playable.empty() && !data.IsBoneyardEmpty()) {
            const Bone drawn = PickOf(data.boneyard);
            data.RemoveFromBoneyard(drawn);
            data.CurrentPlayerInfo().AddBone(drawn);
            FindPlayable();
        }
        if (playable.empty()) return std::nullopt;
        const Bone bone = PickOf(playable);
        // On an empty table a tile needs no neighbour, so it is a whole position by itself.
        if (data.table.Train().empty()) return bone;
        FindPlaces(bone);
        return PickOf(places);
    }

    TurnDescription Lay(const TableBoneDescription& position) {
        // Block shares the scoring of Draw. The tile must be in the hand of the current player,
        // and the line is restructured only after the points are settled.
        const TurnDescription move = rules == DominoMatchType::AllFive
                                         ? data.AddTurn(position, winPoints, constants)
                                         : data.AddTurnDraw(position, winPoints, constants);
        data.ProcessTurn(move);
        data.table.RestructureTrain();
        return move;
    }

    void PlayRound() {
        StartRound();
        for (bool isOver = false; !isOver; data.SetNextPlayerIndex()) {
            // A pass leaves the round open. Nothing here counts passes, so the loop relies on the
            // move that blocks the table being marked as the last.
            if (const auto position = Choose()) isOver = Lay(*position).isLastTurn;
        }
    }

private:
    void FindPlayable() {
        const std::vector<Bone>& hand = data.CurrentPlayerInfo().bones;
        const TableTrain::Values values = data.table.GetAcceptableValues();
        playable.clear();
        std::copy_if(hand.begin(), hand.end(), std::back_inserter(playable), [&](const Bone& bone) {
            return data.table.Train().empty() || values.Has(bone.Top()) || values.Has(bone.Bottom());
        });
    }
    void FindPlaces(const Bone& bone) {
        places.clear();
        for (const TableBoneDescription& open : data.table.GetFreeBonesDescriptions(false)) {
            for (const Direction side : data.table.GetFreeDirections(open)) {
                // A tile that does not fit this side gives nothing. One that fits several open
                // sides, as on a spinner, gives a place for each.
                const auto place = TableBoneDescription::GenerateTableBoneDescription(bone, open.bone, side);
                if (place) places.push_back(*place);
            }
        }
    }

    // Both lists are refilled before they are read and carry nothing from one turn to the next.
    std::vector<Bone> playable;
    std::vector<TableBoneDescription> places;
};
