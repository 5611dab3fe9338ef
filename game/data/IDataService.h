/*
 * Gives the rest of the game one interface to its records, so that callers depend neither on the
 * class behind it nor on how the records are made.
 */
#pragma once

// Declared by name here, since references need no more; whoever uses a record's members must
// include its own header.
struct AdIds;
class ChallengeData;
class LiveOpsData;
class MatchData;
class MiniGamesData;
class MissionsData;
class OfflineRoomData;
class PlayerData;
class PromotionData;
class RemoteConfigData;
class RoomData;
class RoomsCollection;
class SettingsData;
class TournamentData;
class TutorialData;
class UserData;

// Where all of the game finds its records. Each is always the same object: what is in it changes.
//
//     Services::Get<IDataService>()->User().dominoChipsAmount
class IDataService {
public:
    virtual ~IDataService() = default;

    virtual SettingsData& Settings() = 0;
    virtual TutorialData& Tutorial() = 0;
    virtual UserData& User() = 0;
    virtual PlayerData& Player() = 0;
    virtual MatchData& Match() = 0;
    virtual MiniGamesData& MiniGames() = 0;
    virtual PromotionData& Promotions() = 0;
    virtual TournamentData& Tournament() = 0;
    virtual RoomData& Room() = 0;
    virtual ChallengeData& Challenge() = 0;
    virtual RemoteConfigData& RemoteConfig() = 0;
    // The leading colons name the type, which the method of the same name hides inside this class.
    virtual ::AdIds& AdIds() = 0;
    virtual ::RoomsCollection& RoomsCollection() = 0;
    virtual OfflineRoomData& OfflineRoom() = 0;
    virtual MissionsData& Missions() = 0;
    virtual LiveOpsData& LiveOps() = 0;
};
