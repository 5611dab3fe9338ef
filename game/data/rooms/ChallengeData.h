#pragma once
#include "game/data/IData.h"
#include "game/data/player/RingServerData.h"

#include <string>
#include <string_view>

// A friend's challenge to a match, from its arrival until it is answered, withdrawn or played.
class ChallengeData : public IData {
public:
    std::string templateId;
    std::string challengerId;
    std::string challengerKey;
    std::string name; // of the room
    std::string challengerName;
    std::string challengedName;
    std::string avatarId; // of the friend
    std::string avatarUrl;
    int wager = 0;
    int winPoints = 0;
    int prizeMultiplier = 0;
    RingServerData ring;
    std::string roomId;
    int tableIndex = 0;
    float timer = 0;

    bool IsOpen() const { return !challengerId.empty(); }
    const std::string& FriendOf(std::string_view userId) const {
        return challengerId == userId ? challengedName : challengerName;
    }

    void SetValues(const ChallengeData& newData) { *this = newData; }
    void Reset() override { *this = {}; }

    void Fields(FieldList& f);
};
