#pragma once
#include "engine/scene/Ref.h"
#include "game/table/TournamentTablesInfo.h"

#include <optional>

// The table at which the player is, for all who have no part in the match: what the server's messages depend
// on, and what results, tournaments, ads and friends ask of it. The match itself is Level's.
class OpenTable {
public:
    // None while another scene shows.
    static Ref<OpenTable> Present() { return present; }

    std::optional<TournamentTablesInfo> CurrentTournamentTablesState;
    bool IsNetworkGameStarted = false;

    // Whether the match can take what the server tells of it.
    virtual bool IsSetUp() const = 0;
    // Whether the player is shown there. He may have a seat on the server long before.
    virtual bool ShowsPlayer() const = 0;
    virtual bool IsOffline() const = 0; // played without a server

    virtual bool HasPlayerWon() const = 0;
    virtual int Prize() const = 0; // the winner's chips

    virtual void ResetGame(bool isNew) = 0; // for another round, or another match
    virtual void InitPlayAgain(bool isAfterTutorial) = 0;
    virtual void InitReplay() = 0;
    virtual void EndForLeaver() = 0; // whatever happens at the table, the player is no longer there

    virtual void ShowUI() = 0;
    virtual void HideUI() = 0;

protected:
    ~OpenTable() = default;

    static inline Ref<OpenTable> present;
};
