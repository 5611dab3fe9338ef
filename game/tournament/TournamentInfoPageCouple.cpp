/*
 * Keeps the two seats of a bracket table, each with a player's picture and his id, which change
 * together: the seat's own flag says whether it is taken, the id says by whom. Taking and leaving
 * go through the same two helpers, so repeating either does nothing.
 */
#include "game/tournament/TournamentInfoPageCouple.h"

#include "game/table/SimplePlayerInfo.h"
#include "game/tournament/TournamentPlayerUI.h"

namespace {

void TakeSeat(TournamentPlayerUI& seat, std::string& id, const SimplePlayerInfo& player) {
    if (seat.IsInitialized()) return;
    seat.Initialize(player);
    id = player.Id;
}

void LeaveSeat(TournamentPlayerUI& seat, std::string& id) {
    if (!seat.IsInitialized()) return;
    seat.Remove();
    id.clear();
}

}

void TournamentInfoPageCouple::Fields(FieldList& f) {
    f("topPlayer", topPlayer);
    f("bottomPlayer", bottomPlayer);
    f("ownBorder", ownBorder);
}

void TournamentInfoPageCouple::InitFirst(const SimplePlayerInfo& player) {
    TakeSeat(*topPlayer, firstId, player);
}
void TournamentInfoPageCouple::InitSecond(const SimplePlayerInfo& player) {
    TakeSeat(*bottomPlayer, secondId, player);
}
void TournamentInfoPageCouple::RemoveFirst() {
    LeaveSeat(*topPlayer, firstId);
}
void TournamentInfoPageCouple::RemoveSecond() {
    LeaveSeat(*bottomPlayer, secondId);
}

bool TournamentInfoPageCouple::Has(std::string_view playerId) const {
    // A free seat has an empty id, so an empty question would otherwise match it.
    return !playerId.empty() && (firstId == playerId || secondId == playerId);
}

void TournamentInfoPageCouple::MarkLosers(std::string_view winnerId) {
    // Free seats are passed over. A winner who sits in neither seat leaves both players marked as
    // lost.
    if (topPlayer->IsInitialized() && firstId != winnerId) topPlayer->Lost();
    if (bottomPlayer->IsInitialized() && secondId != winnerId) bottomPlayer->Lost();
}

void TournamentInfoPageCouple::ShowOwn(bool isOwn) {
    ownBorder->SetActive(isOwn);
}
