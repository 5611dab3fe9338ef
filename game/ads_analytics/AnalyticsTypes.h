#pragma once
#include "engine/services/IAnalytics.h"

#include <cstdint>

using AnalyticParameter = AnalyticsValue;

// How matchmaking ended.
enum class ResultType : std::uint8_t { Successful, Interrupted, Canceled, Error };

// Why a player dropped out of a match.
enum class DisconnectType : std::uint8_t { Inactivity, Unfocus };
