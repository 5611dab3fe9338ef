#include "server/TournamentState.h"

#include <algorithm>

namespace {

// Who comes first meets the next one last.
constexpr std::array seatOrder = {0, 4, 2, 6, 1, 5, 3, 7};

}

void TournamentPlayer::Fields(FieldList& f) {
    f("info", info);
    f("isIn", isIn);
    f("hasCome", hasCome);
}

void TournamentCouple::Fields(FieldList& f) {
    f("top", top);
    f("bottom", bottom);
    f("winner", winner);
}

TournamentState TournamentState::Of(const GameRoom& room, const std::string& roomId) {
    TournamentState state;
    state.roomId = roomId;
    state.templateId = room.templateId;
    state.players.resize(seatOrder.size());
    state.couples.resize(finalPlace + 1);
    for (int place = 0; place < firstTables; ++place) state.couples[place] = {2 * place, 2 * place + 1};
    return state;
}

int TournamentState::Find(std::string_view id) const {
    const auto player = std::ranges::find_if(
        players, [=](const TournamentPlayer& each) { return !each.IsFree() && each.info.Id == id; });
    return player == players.end() ? TournamentCouple::nobody : static_cast<int>(player - players.begin());
}

int TournamentState::FreeSeat() const {
    const auto seat =
        std::ranges::find_if(seatOrder, [this](int player) { return players[player].IsFree(); });
    return seat == seatOrder.end() ? TournamentCouple::nobody : *seat;
}

bool TournamentState::HasPlayers() const {
    return std::ranges::any_of(players, &TournamentPlayer::isIn);
}

int TournamentState::NextToCome() const {
    const auto isHidden = [this](int player) {
        return players[player].info.isRobot && !players[player].hasCome;
    };
    const auto next = std::ranges::find_if(seatOrder, isHidden);
    return next == seatOrder.end() ? TournamentCouple::nobody : *next;
}

bool TournamentState::IsAwaited(int place) const {
    return std::ranges::any_of(couples[place].Players(), [this](int player) { return players[player].isIn; });
}

bool TournamentState::HasPlayerFinished(int place) const {
    const auto isReal = [this](int player) { return !players[player].info.isRobot; };
    return std::ranges::any_of(RoundOf(place), [&](const TournamentCouple& couple) {
        return couple.IsDecided() && std::ranges::any_of(couple.Players(), isReal);
    });
}

std::span<const TournamentCouple> TournamentState::RoundOf(int place) const {
    const std::span all(couples);
    if (place < firstTables) return all.first(firstTables);
    return place < finalPlace ? all.subspan(firstTables, finalPlace - firstTables) : all.last(1);
}

int TournamentState::Advance(int place, int winner) {
    const int nextPlace = firstTables + place / 2;
    (place % 2 == 0 ? couples[nextPlace].top : couples[nextPlace].bottom) = winner;
    return nextPlace;
}

Json TournamentState::Tables() const {
    Json tables = Json::List();
    for (const TournamentCouple& couple : couples) {
        Json seated = Json::List();
        for (int seat = 0; seat < 2; ++seat) {
            const int player = couple.Players()[seat];
            if (player == TournamentCouple::nobody || !players[player].IsSeen()) continue;
            SimplePlayerInfo info = players[player].info;
            info.index = seat;
            seated.Add(Json::From(info));
        }
        tables.Add(Json::Object()
                       .Add("players", seated)
                       .Add("index", tables.Elements().size())
                       .Add("winnerId", couple.IsDecided() ? players[couple.winner].info.Id : ""));
    }
    return tables;
}

void TournamentState::Fields(FieldList& f) {
    f("roomId", roomId);
    f("templateId", templateId);
    f("hasBegun", hasBegun);
    f("players", players);
    f("couples", couples);
}
