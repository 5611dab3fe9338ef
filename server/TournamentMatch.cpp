#include "server/TournamentMatch.h"

#include "server/TableMessages.h"

#include <algorithm>
#include <fmt/format.h>

void TournamentMatch::Open(const std::vector<Ref<GuestLine>>& presentLines) {
    lines = presentLines;
    OpenMatch(TablePhase::Opening);
    Start(RunPhases());
    StartMatch();
}

std::string TournamentMatch::Key(const std::string& roomId, int place) {
    return fmt::format("{}/{}", roomId, place);
}

bool TournamentMatch::HasStayed(std::string_view id) const {
    const int seat = SeatOf(id);
    return seat >= 0 && state.seats[seat].isPlayer;
}

Json TournamentMatch::MatchEnd() const {
    return TableMessages::MatchEnd(match);
}

void TournamentMatch::Leave(std::string_view id) {
    const auto together = store.ChangeTogether();
    const int seat = SeatOf(id);
    LoseSeat(seat);
    if (match.gameWinnerId.empty()) match.gameWinnerId = match.players[NextSeat(seat)].Id;
    EndMatch();
}

void TournamentMatch::GoOnWithoutLate() {
    if (HaveAllAnswered()) return;
    const auto present = std::ranges::find_if(match.players, [this](const SimplePlayerInfo& player) {
        const TableSeat& seat = state.seats[player.index];
        return !seat.isPlayer || seat.hasAnswered;
    });
    if (present != match.players.end()) match.gameWinnerId = present->Id;
    EndMatch();
}

// It is kept, so that whose line has broken still hears how it ended.
void TournamentMatch::EndMatch() {
    const auto together = store.ChangeTogether();
    PayOut();
    Enter(TablePhase::Closed);
    OnDecided.Raise(*this);
}
