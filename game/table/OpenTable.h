#pragma once
#include "engine/scene/Ref.h"
#include "game/table/TournamentTablesInfo.h"

#include <optional>

// The table at which the player is, as far as the server's messages depend on it. The match itself is
// Level's.
class OpenTable {
public:
    // None while another scene shows.
    static Ref<OpenTable> Present() { return present; }

    std::optional<TournamentTablesInfo> CurrentTournamentTablesState;
    bool IsNetworkGameStarted = false;

    // Whether the match can take what the server tells of it.
    virtual bool IsSetUp() const = 0;
    // Whether the player has taken his seat.
    virtual bool IsSeated() const = 0;

protected:
    ~OpenTable() = default;

    static inline Ref<OpenTable> present;
};
