/*
 * Holds the steps that both connections share, so that a profile, a bonus, a room id or an
 * arriving player has the same effect whichever of them brings it. The methods take the raw JSON
 * and read from it what they need. Results go into the data service or out through the network
 * service, and a profile or player that cannot be read is logged and dropped.
 */
#include "game/net/messages/ServerMessages.h"

#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/data/player/ProfileInfoStringParser.h"
#include "game/data/rooms/RoomData.h"
#include "game/net/NetworkService.h"
#include "game/net/messages/BonusLeverParser.h"
#include "game/table/SimplePlayerInfo.h"

ServerMessages::ServerMessages(NetworkService& network, Ref<IDataService> dataService,
                               Ref<SettingsDataMock> settingsDataMock)
    : network(network),
      log(LogProvider::GetLogger("NetworkService")),
      dataService(dataService),
      settingsDataMock(settingsDataMock) {}

void ServerMessages::Refuse(const Json& message) const {
    log.Warn("The server's message makes no sense: {}", message.Print());
}

bool ServerMessages::TakeProfile(const Json& message) {
    ProfileInfoServer profile;
    if (!message.ToStrictly(profile)) {
        Refuse(message);
    } else if (profile.userKey.empty()) {
        // Without a userKey the profile is another player's. The result stays false, so callers do
        // not go on as if their own player had changed.
        network.InvokeOnAnotherProfileUpdated(profile);
    } else {
        return ProfileInfoStringParser(*dataService).Apply(profile, message.Print());
    }
    return false;
}

// After midnight the game may know another bonus already, or still the old one.
LiveOpsData::Type ServerMessages::CollectBonus(const Json& message, int value) const {
    // The type that the message names comes first; the game's present one stands in if none is
    // recognized.
    const LiveOpsData::Type type =
        BonusLeverParser::TypeOf(message["type"].Text()).value_or(dataService->LiveOps().type);
    PW2118_HasCollectedCondition().CollectMain(value, type);
    return type;
}

void ServerMessages::SetCurrentRoomId(const Json& message) {
    if (IsSaid(message["roomId"])) dataService->Room().SetCurrentRoomId(message["roomId"].Text());
}

void ServerMessages::LetPlayerIn(const Json& message) {
    SimplePlayerInfo player;
    if (message["player"].ToStrictly(player) && !player.Id.empty()) {
        network.OnPlayerEnter.Raise(player);
    } else {
        Refuse(message);
    }
}

void ServerMessages::RejectRematch(const std::string& userId) {
    const GameState state = Situation::PresentState();
    if (state == GameState::Victory || state == GameState::MatchMaking)
        network.OnReplayRejected.Raise(userId);
}
