#pragma once
#include "server/GameTable.h"

#include <string>
#include <string_view>
#include <vector>

// A match of a tournament. It costs nothing and brings no chips: those are for the whole tournament. Nobody
// plays for who leaves or does not show the table: he has lost.
class TournamentMatch : public GameTable {
public:
    using GameTable::GameTable;

    Event<TournamentMatch&> OnDecided;

    // For players whose games have come already, over these lines.
    void Open(const std::vector<Ref<GuestLine>>& presentLines);

    int Place() const { return match.tableIndex; } // in the bracket
    static std::string Key(const std::string& roomId, int place);

    // --- Once it is decided
    const std::string& WinnerId() const { return match.gameWinnerId; } // empty if nobody was there
    bool HasStayed(std::string_view id) const;
    Json MatchEnd() const;

    void Leave(std::string_view id) override;

private:
    std::string Key() const override { return Key(state.roomId, Place()); }
    int Stake() const override { return 0; }
    int Prize() const override { return 0; }
    bool IsAwaited() const override { return true; }
    void GoOnWithoutLate() override;
    void EndMatch() override;
};
