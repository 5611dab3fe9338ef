#include "engine/App.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/LogProvider.h"
#include "game/data/MissionsData.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/PromotionData.h"
#include "game/data/RemoteConfigData.h"
#include "game/data/RewardHelper.h"
#include "game/data/RoomsCollection.h"
#include "game/match/Level.h"
#include "game/net/BonusLeverParser.h"
#include "game/net/DailyMissionsParser.h"
#include "game/net/NetworkService.h"
#include "game/profile/RatingPlayerInfo.h"
#include "game/social/BonusData.h"
#include "game/social/RoomPromotionInfo.h"
#include "game/social/SocialWrapperBase.h"
#include "game/ui/ColorfulUIData.h"

namespace {

std::string_view NameOf(RatingType type) {
    return type == RatingType::Daily ? "daily" : "world";
}

}

// --- Rooms

// Whoever waits for them goes on with the ones that are known if none come.
void NetworkService::RequestRooms(const Action& after) {
    Json body = DeviceFields();
    body.Add("key", SocialWrapperBase::GetUserKey());
    body.Add("flow1128", dataService->RemoteConfig().VipStatusFlow);
    ResponseAction goOn;
    if (after) goOn = InTime([=](const WebResponse&) { after(); });
    SendToMainSocket("rooms", body, [=, this](const WebResponse& reply) {
        dataService->RoomsCollection().SetValues(reply.text);
        if (goOn) goOn(reply);
    });
}

void NetworkService::GetRooms() {
    RequestRooms([this] { OnRoomsDataUpdated.Raise(); });
}

void NetworkService::GetRooms(const std::function<void(const std::string& roomsJson)>& initRooms) {
    Json body = DeviceFields();
    body.Add("key", SocialWrapperBase::GetUserKey());
    SendToMainSocket("rooms", body, InTime([=](const WebResponse& reply) { initRooms(reply.text); }));
}

void NetworkService::GetRooms(int playerCount,
                              const std::function<void(const std::vector<RoomFromServerData>&)>& action) {
    dataService->RoomsCollection().SetPlayerCount(playerCount);
    dataService->OfflineRoom().SetPlayersMax(playerCount);
    dataService->OfflineRoom().SetPlayersMin(playerCount);
    WaitForSignInAndGetRooms([=, this] {
        if (action) action(dataService->RoomsCollection().CurrentRoomFromServerData());
    });
}

void NetworkService::WaitForSignInAndGetRooms(const Action& parse) {
    WhenSignedIn([=, this] { RequestRooms(parse); });
}

void NetworkService::StartJoin() {
    RoomData& room = dataService->Room();
    room.SetPlayersMin(2);
    room.SetPlayersMax(2);
    if (ColorfulUIData::I) ColorfulUIData::I->SetRoomColors(room.sceneName);
    if (AnalyticsManager::I) AnalyticsManager::I->ChallengeLoadGameEvent();
    MainManager::I->LoadGameSceneChallenge(room);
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

NetworkService::RatingPage NetworkService::GetRatingPage(RatingType type, const Action& action) {
    return GetRatingPageBase(Json().Add("type", NameOf(type)), action);
}

NetworkService::RatingPage NetworkService::GetRatingPage(RatingType type, const Action& action, int offset) {
    return GetRatingPageBase(Json().Add("type", NameOf(type)).Add("offset", offset), action);
}

// Without an answer the page stays empty.
NetworkService::RatingPage NetworkService::GetRatingPageBase(const Json& body, const Action& action) {
    const auto list = std::make_shared<std::vector<RatingPlayerInfo>>();
    SendToMainSocket("userRank", body, InTime([=, this](const WebResponse& reply) {
                         RatingPageServerData page;
                         if (reply.Read(page)) {
                             dataService->Promotions().LeaderBoardDailyTotalPlayers = page.totalPlayers;
                             page.Merge(*list);
                         }
                         if (action) action();
                     }));
    return list;
}

// --- Missions and bonuses

void NetworkService::RequestDailyMissions(const AsyncResult<bool>& result) {
    SendToMainSocket("dailyMissions", {}, InTime([=, this](const WebResponse& reply) {
                         result.Complete(DailyMissionsParser(dataService->Missions()).Parse(reply));
                     }));
}

void NetworkService::RequestBonusLever(const AsyncResult<>& result) {
    SendToMainSocket("bonusLever", {}, InTime([=, this](const WebResponse& reply) {
                         BonusLeverParser(dataService->LiveOps()).TryParse(reply.text);
                         log.Info("{}", dataService->LiveOps().ToString());
                         result.Complete();
                     }));
}

void NetworkService::RequestBonus(const BonusData& bonus, const BonusAction& after) {
    SendToMainSocket(
        "bonus", Json().Add("bonus", bonus.bonusId), InTime([=](const WebResponse& reply) {
            const std::optional<Reward> reward = RewardHelper::FromLinkBonus(Json::Parse(reply.text));
            if (after) {
                after(bonus, reward.value_or(Reward(CurrencyFlowPlace::None)), reply.IsAccepted(), reply);
            }
        }));
}

void NetworkService::CollectNow() {
    SendToMainSocket("collectNow", Json().Add("appVersion", App::Version()), [this](const WebResponse&) {
        if (LoadStoredProfile()) return;
        RequestProfileInfo("", [this](const WebResponse& reply) { OnProfileLoadedAfterCollect(reply); });
    });
}

// --- Tournaments

void NetworkService::UpdateTournamentDescription(std::string_view json) {
    TournamentTablesInfo tables;
    if (!Level::I || !WebResponse::Ok(json).Read(tables)) return;
    Level::I->CurrentTournamentTablesState = tables;
    OnTournamentInfoUpdated.Raise();
}

void NetworkService::TournamentDataTableHandler() {
    if (!Level::I || !Level::I->CurrentTournamentTablesState) return;
    const TournamentTablesInfo info = *Level::I->CurrentTournamentTablesState;
    for (const TournamentTable& table : info.tables) {
        for (int place = 0; const SimplePlayerInfo& player : table.players) {
            OnPlayerEntered.Raise(player, place++);
        }
    }
}
