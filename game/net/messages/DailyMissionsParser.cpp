/*
 * Reads the day's missions from a web reply into plain message structs, drops those of unknown
 * type and hands the rest to MissionsData. The message structs mirror the JSON, and KnownMissions
 * turns them into the game's own type.
 */
#include "game/net/messages/DailyMissionsParser.h"

#include "engine/text/Log.h"
#include "game/data/player/MissionsData.h"
#include "game/net/WebResponse.h"

namespace {

struct MissionMessage {
    struct Reward {
        int dominoChipsAmount = 0;

        void Fields(FieldList& f) { f("dominoChipsAmount", dominoChipsAmount); }
    };

    MissionType type = MissionType::PlayRound;
    int progress = 0;
    int goal = 0;
    bool isClaimed = false;
    Reward reward;

    // The texts are the member names in the JSON, so they have to stay when a member is renamed
    // here.
    void Fields(FieldList& f) {
        f("type", type);
        f("progress", progress);
        f("goal", goal);
        f("isClaimed", isClaimed);
        f("reward", reward);
    }
};

struct MissionsMessage {
    std::vector<MissionMessage> data;

    void Fields(FieldList& f) { f("data", data); }
};

// A newer server may have missions that this version of the game does not know.
std::vector<Mission> KnownMissions(const MissionsMessage& message) {
    std::vector<Mission> missions;
    for (const MissionMessage& mission : message.data) {
        if (EnumNames<MissionType>::Of(mission.type).empty()) continue;
        missions.push_back({.type = mission.type,
                            .progress = mission.progress,
                            .goal = mission.goal,
                            .reward = {mission.reward.dominoChipsAmount},
                            .isClaimed = mission.isClaimed});
    }
    return missions;
}

}

bool DailyMissionsParser::Parse(const WebResponse& reply) {
    MissionsMessage message;
    if (reply.Read(message)) {
        // An unreadable reply does not get here and leaves the missions alone. A readable one is
        // handed over even if no known mission is left in it, and the answer then depends on what
        // MissionsData holds.
        missions.SetValues(KnownMissions(message));
        if (!missions.Missions().empty()) {
            Log::Info("dailymissions parse [true]: {}", missions.ToString());
            return true;
        }
    }
    Log::Info("dailymissions parse [false]");
    return false;
}
