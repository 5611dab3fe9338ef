#pragma once
#include "game/table/Bone.h"

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// A player at the table, with his hand.
class SimplePlayerInfo {
public:
    std::string Id;
    std::string avatarId;
    std::string avatarUrl;
    std::vector<Bone> bones;
    int index = 0;        // his seat
    bool isRobot = false; // a bot plays here, also for somebody who has left
    std::string lastName;
    int statisticsPoints = 0; // collected in this match
    int roundPoints = 0;      // those of them that this round has brought
    int level = 0;
    bool isDisconnected = false;
    float winRate = 0;
    bool vip = false;

    void Init(std::string_view id, std::string_view newFirstName, std::string_view newLastName);

    const std::string& FirstName() const { return firstName; }
    void SetFirstName(std::string_view name);
    std::uint64_t DominoChips() const { return dominoChips; }
    void SetDominoChips(std::uint64_t chips);

    void Score(int points);
    // Without tiles, and in a new match without points too.
    void BeginRound(bool isNewMatch);

    bool IsLeaver() const { return isRobot; }
    bool IsDisconnected() const { return isDisconnected && !isRobot; }
    bool IsDisconnectedRealPlayer() const { return isDisconnected; }
    void ResetAiState() { isRobot = isDisconnected = false; }

    // --- The hand

    std::size_t BonesNumber() const { return bones.size(); }
    void SetBones(std::vector<Bone> newBones) { bones = std::move(newBones); }
    // Unless he holds it already, lying the same way.
    void AddBone(const Bone& bone);
    void RemoveBone(const Bone& bone);
    void Clear() { bones.clear(); }

    // The highest by their sum, or no tile.
    Bone GetMaxDouble() const;
    Bone GetMaxBone() const;
    int GetBoneValuesSum() const;
    int GetMaxBoneSide() const; // the highest half
    // How many other tiles of the hand go on from the rarer half of this one.
    int GetBoneVarietyNumber(const Bone& bone) const;

    // The same player with the same score, who holds at least these tiles.
    bool Compare(const SimplePlayerInfo& other) const;

    void Fields(FieldList& f);

private:
    std::string firstName;
    std::uint64_t dominoChips = 0;
};
