/*
 * Owns the game's records and gives them out by reference, so whoever asks works on the same
 * record and not on a copy. Members are built in the order of their declaration, whatever order
 * the constructor's list has, and some receive the service itself while it is still being built.
 * Moving a member can therefore let one record read another that does not exist yet.
 */
#pragma once
#include "engine/scene/Host.h"
#include "game/data/AdIds.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/MiniGamesData.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/TournamentData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/table/MatchData.h"

// Holds the records from the start of the game to its end. What they keep on this device is read here;
// the account and the player's profile come later.
class DataService final : public Host, public IDataService {
public:
    // Its body gives match the address of offlineRoom's domino type, which is possible only once
    // both are built.
    DataService();

    SettingsData& Settings() override { return settings; }
    TutorialData& Tutorial() override { return tutorial; }
    UserData& User() override { return user; }
    PlayerData& Player() override { return player; }
    MatchData& Match() override { return match; }
    MiniGamesData& MiniGames() override { return miniGames; }
    PromotionData& Promotions() override { return promotions; }
    TournamentData& Tournament() override { return tournament; }
    RoomData& Room() override { return room; }
    ChallengeData& Challenge() override { return challenge; }
    RemoteConfigData& RemoteConfig() override { return remoteConfig; }
    ::AdIds& AdIds() override { return adIds; }
    ::RoomsCollection& RoomsCollection() override { return roomsCollection; }
    OfflineRoomData& OfflineRoom() override { return offlineRoom; }
    MissionsData& Missions() override { return missions; }
    LiveOpsData& LiveOps() override { return liveOps; }

private:
    // In the order in which they are made: some read others then.
    PromotionData promotions;
    UserData user;
    PlayerData player;
    TutorialData tutorial;
    // Gets the service when only promotions, user, player and tutorial exist; its constructor must
    // not reach for the others.
    SettingsData settings;
    // Built before offlineRoom and destroyed after it, so its destructor must not read the rules
    // it was given.
    MatchData match;
    MiniGamesData miniGames;
    TournamentData tournament;
    // Must stay above roomsCollection, which is given this record and settings when it is made.
    RoomData room;
    OfflineRoomData offlineRoom;
    ChallengeData challenge;
    RemoteConfigData remoteConfig;
    ::AdIds adIds;
    ::RoomsCollection roomsCollection;
    MissionsData missions;
    LiveOpsData liveOps;
};
