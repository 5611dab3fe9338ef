/*
 * Asks the main server for the daily missions, runs frames while the answer is on its way and adds
 * up the chips of the missions that are claimed.
 */
#pragma once
#include "engine/scene/Frames.h"
#include "engine/text/Json.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

// The server's word on what the missions of the day have brought.
inline int MissionChips() {
    int chips = 0;
    const auto count = [&chips](const WebResponse& reply) {
        const Json missions = Json::Parse(reply.text)["data"];
        for (const Json& mission : missions.Elements()) {
            if (mission["isClaimed"].Truth()) chips += mission["reward"]["dominoChipsAmount"].Whole();
        }
    };
    NetworkService& network = *Services::Get<NetworkService>();
    network.SendToMainSocket("dailyMissions", {}, {&network, count});
    // The callback runs during these frames; without an answer the sum stays 0.
    for (double seconds = 0; seconds < 2; seconds += 0.05) Frames::Run(0.05);
    return chips;
}
