#pragma once
#include "engine/services/IAnalytics.h"
#include "game/data/rooms/SceneType.h"

#include <cstdint>
#include <vector>

using AnalyticParameter = AnalyticsValue;
using AnalyticParameters = std::vector<AnalyticParameter>;

// How matchmaking ended.
enum class ResultType : std::uint8_t { Successful, Interrupted, Canceled, Error };

// Why a player dropped out of a match.
enum class DisconnectType : std::uint8_t { Inactivity, Unfocus };

enum class OpponentType : std::uint8_t { OnlineBot, OfflineBot, FriendPlayer, RandomPlayer };
enum class MatchKind : std::uint8_t { OnlineTwo, OnlineFour, OfflineTwo };

// What the events of a match have in common.
struct CountedMatch {
    SceneType scene = SceneType::ZozudoRuvizi;
    OpponentType opponent = OpponentType::RandomPlayer;
    MatchKind kind = MatchKind::OfflineTwo;
    double loadingTime = 0; // in seconds
};
