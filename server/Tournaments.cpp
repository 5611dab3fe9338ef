#include "server/Tournaments.h"

#include "server/Secret.h"

#include <algorithm>

Tournaments::Tournaments(ServerStore& store, Lobby& lobby, Accounts& accounts)
    : store(store),
      lobby(lobby),
      accounts(accounts) {
    for (const auto& [roomId, value] : StoredValues::Values(store.tournaments.All())) {
        TournamentState state;
        Json::Read(std::get<std::string>(value), state);
        for (const TournamentPlayer& player : state.players) {
            if (!player.IsFree() && !player.info.isRobot) accounts.Replace(player.info.Id);
        }
        if (GameRoom::Find(state.templateId)) Add(std::move(state));
    }
}

void Tournaments::Join(std::string_view accountId, const GameRoom& room) {
    const auto open =
        std::ranges::find_if(tournaments, [&](const auto& each) { return each.second->HasSeatFor(room); });
    Tournament& tournament =
        open == tournaments.end() ? Add(TournamentState::Of(room, Secret::New())) : *open->second;
    tournament.Join(accountId);
}

bool Tournaments::ShowWayAgain(std::string_view accountId, const GameRoom& room) const {
    Tournament* present = FindOf(accountId);
    if (!present || &present->Room() != &room) return false;
    present->ShowWayTo(accountId);
    return true;
}

Tournament& Tournaments::Add(TournamentState state) {
    Own<Tournament> made = Make<Tournament>(std::move(state), store, lobby, accounts);
    Tournament& tournament = *made;
    tournament.OnClosed.Add(this, &Tournaments::Forget);
    tournaments[tournament.RoomId()] = std::move(made);
    tournament.GoOn();
    return tournament;
}

Tournament* Tournaments::Find(std::string_view roomId) const {
    const auto tournament = tournaments.find(roomId);
    return tournament == tournaments.end() ? nullptr : tournament->second.get();
}

Tournament* Tournaments::FindOf(std::string_view accountId) const {
    const PlayerAccount* account = accounts.Find(accountId);
    return account ? Find(account->roomId) : nullptr;
}

void Tournaments::Forget(Tournament& tournament) {
    tournaments.erase(tournament.RoomId());
}
