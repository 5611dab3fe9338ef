/*
 * Fetches what the lobby shows, from rooms and leaderboard pages to missions and bonuses, and
 * passes on who sits at the tables of a tournament. Most replies are written into the data service
 * first, and then the caller hears of it through a callback, an async result or an event. Rooms
 * can be asked for at once or after sign-in, and both ways lead to RequestRooms, except for the
 * caller who wants the bare text. The tournament methods work on the open table and do nothing
 * without one.
 */
#include "engine/App.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/BonusData.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/goods/RewardHelper.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/RatingPlayerInfo.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomPromotionInfo.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/net/NetworkService.h"
#include "game/net/messages/BonusLeverParser.h"
#include "game/net/messages/DailyMissionsParser.h"
#include "game/table/OpenTable.h"

namespace {

std::string_view NameOf(RatingType type) {
    // Every type other than Daily is sent as the world ranking.
    return type == RatingType::Daily ? "daily" : "world";
}

}

// --- Rooms

// Whoever waits for them goes on with the ones that are known if none come.
void NetworkService::RequestRooms(const Callback<>& after) {
    Json body = DeviceFields();
    body.Add("key", StoredAccount::GetUserKey());
    body.Add("flow1128", dataService->RemoteConfig().VipStatusFlow);
    // Kept apart from goOn because it also serves a late reply: the rooms are then still stored,
    // but after is not called a second time.
    const auto take = [this](const WebResponse& reply) {
        if (reply.IsOk()) dataService->RoomsCollection().SetValues(reply.text);
    };
    const auto goOn = [=](const WebResponse& reply) {
        take(reply);
        after();
    };
    SendToMainSocket("rooms", body, {this, goOn}, {.late = {this, take}});
}

void NetworkService::GetRooms() {
    // The event comes after a failed reply too, and the listeners then find the rooms known
    // before.
    RequestRooms({this, [this] { OnRoomsDataUpdated.Raise(); }});
}

void NetworkService::GetRooms(const Callback<const std::string&>& initRooms) {
    Json body = DeviceFields();
    body.Add("key", StoredAccount::GetUserKey());
    // The text is handed on as it came, even after a failure, and the rooms collection is not
    // touched.
    const auto tell = [=](const WebResponse& reply) { initRooms(reply.text); };
    SendToMainSocket("rooms", body, {this, tell});
}

void NetworkService::GetRooms(int playerCount,
                              const Callback<const std::vector<RoomFromServerData>&>& action) {
    dataService->RoomsCollection().SetPlayerCount(playerCount);
    // The rooms are read when the request is over, not now, so action gets those the reply has
    // just brought, or the earlier ones if it failed.
    const auto tell = [=, this] { action(dataService->RoomsCollection().CurrentRoomFromServerData()); };
    WaitForSignInAndGetRooms({this, tell});
}

void NetworkService::WaitForSignInAndGetRooms(const Callback<>& parse) {
    // The callback is copied into the function, since sign-in may take longer than the caller's
    // reference lasts.
    WhenSignedIn({this, [=, this] { RequestRooms(parse); }});
}

void NetworkService::StartJoin() {
    AnalyticsManager::ChallengeLoadGameEvent();
    OnJoin.Raise();
}

void NetworkService::PromoteRoom(const RoomPromotionInfo& info) {
    log.Info("PromoteRoom");
    OnPromoteRoom.Raise(info);
}

void NetworkService::OnNewRoomsOfferHandler() {
    log.Info("OnNewRoomsOfferHandler");
    OnNewRoomsOffer.Raise();
}

// --- Leaderboards

NetworkService::RatingPage NetworkService::GetRatingPage(RatingType type, const Callback<bool>& action) {
    return GetRatingPageBase(Json().Add("type", NameOf(type)), action);
}

NetworkService::RatingPage NetworkService::GetRatingPage(RatingType type, const Callback<bool>& action,
                                                         int offset) {
    return GetRatingPageBase(Json().Add("type", NameOf(type)).Add("offset", offset), action);
}

// Without a readable answer the page stays empty.
NetworkService::RatingPage NetworkService::GetRatingPageBase(const Json& body, const Callback<bool>& action) {
    // Returned at once while still empty, and filled when the reply comes. The function for the
    // reply shares it, so it lives on even if the caller drops it. The caller should not read it
    // before action is called.
    const auto list = std::make_shared<std::vector<RatingPlayerInfo>>();
    const auto fill = [=, this](const WebResponse& reply) {
        RatingPageServerData page;
        if (reply.Read(page)) {
            dataService->Promotions().LeaderBoardDailyTotalPlayers = page.totalPlayers;
            page.Merge(*list);
        }
        // Tells whether there was an answer, not whether it could be read: true with an empty page
        // is possible.
        action(!reply.IsUnanswered());
    };
    SendToMainSocket("userRank", body, {this, fill});
    return list;
}

// --- Missions and bonuses

void NetworkService::RequestDailyMissions(const AsyncResult<bool>& result) {
    const auto take = [=, this](const WebResponse& reply) {
        // No answer cancels the result, whereas an answer completes it with what the parser makes
        // of it.
        if (reply.IsUnanswered()) return result.Cancel();
        result.Complete(DailyMissionsParser(dataService->Missions()).Parse(reply));
    };
    SendToMainSocket("dailyMissions", {}, {this, take});
}

void NetworkService::RequestBonusLever(const AsyncResult<>& result) {
    const auto take = [=, this](const WebResponse& reply) {
        if (reply.IsUnanswered()) return result.Cancel();
        // What TryParse returns is not used, so any answer completes the result, even one without
        // usable content.
        BonusLeverParser(dataService->LiveOps()).TryParse(reply.text);
        log.Info("{}", dataService->LiveOps().ToString());
        result.Complete();
    };
    SendToMainSocket("bonusLever", {}, {this, take});
}

void NetworkService::RequestBonus(const BonusData& bonus, const BonusAction& after) {
    const auto tell = [=](const WebResponse& reply) {
        const std::optional<Reward> reward = RewardHelper::FromLinkBonus(Json::Parse(reply.text));
        // If the answer holds no reward, one with the reason None is passed on, so the callback
        // has to go by the flag for acceptance.
        after(bonus, reward.value_or(Reward(CurrencyFlowPlace::None)), reply.IsAccepted(), reply);
    };
    SendToMainSocket("bonus", Json().Add("bonus", bonus.bonusId), {this, tell});
}

void NetworkService::CollectNow() {
    const auto update = [this](const WebResponse& reply) {
        // After a timeout the chips may have been collected, so the profile is read again, but
        // without the event for the collection.
        if (reply.IsUnanswered()) return UpdateProfileAfter(reply);
        // The line may have broken since the reply; the stored profile has to do then, and no
        // collection is announced.
        if (!LoadStoredProfile())
            RequestProfileInfo("", {this, &NetworkService::OnProfileLoadedAfterCollect});
    };
    SendToMainSocket("collectNow", Json().Add("appVersion", App::Version()), {this, update});
}

// --- Tournaments

// Who sits where nobody can is left out.
void NetworkService::UpdateTournamentDescription(std::string_view json) {
    TournamentTablesInfo tables;
    const Ref<OpenTable> table = OpenTable::Present();
    if (!table || !WebResponse::Ok(json).Read(tables)) return;
    // A false result only leads to the warning; the tables that are left are still stored and
    // announced.
    if (!tables.RemoveImpossible()) log.Warn("No tournament has such tables: {}", json);
    table->CurrentTournamentTablesState = tables;
    OnTournamentInfoUpdated.Raise();
}

void NetworkService::TournamentDataTableHandler() {
    const Ref<OpenTable> present = OpenTable::Present();
    if (!present || !present->CurrentTournamentTablesState) return;
    // A copy, so that the loop keeps its tables if a listener of OnPlayerEntered causes new ones
    // to be set.
    const TournamentTablesInfo info = *present->CurrentTournamentTablesState;
    for (int place = 0; const TournamentTable& table : info.tables) {
        // The place is the number of the table, not of the seat: with two tables of two players,
        // the first two are raised with 0 and the others with 1. A table without players still
        // uses up its number.
        for (const SimplePlayerInfo& player : table.players) OnPlayerEntered.Raise(player, place);
        ++place;
    }
}
