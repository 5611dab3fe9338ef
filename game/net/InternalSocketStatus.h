#pragma once
#include <cstdint>

// Of one connection to the game server. One that broke counts as reconnected once it is open again.
enum class InternalSocketStatus : std::uint8_t { Closed, Opened, ClosedAfterError, OpenedReconnect };
