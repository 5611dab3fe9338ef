#pragma once
#include "game/net/messages/ServerMessages.h"

#include <string>

// What the server says on the main connection: replies as well as what nobody has asked for. The same code or
// event has the same effect in both.
class MainServerMessages : public ServerMessages {
public:
    using ServerMessages::ServerMessages;

    void OnMainServerResponse(const Json& json);

private:
    struct Message;

    using Self = MainServerMessages;
    using Handler = void (MainServerMessages::*)(const Message& message);
    using OnCode = On<int, Handler>;
    using OnText = On<std::string_view, Handler>;

    // True if the message is dealt with.
    bool StartMaintenance(const Message& message);
    bool HandleCode(const Message& message);
    void HandleEvent(const Message& message);
    bool CanBeInterrupted() const;

    void BeginMaintenance(const Message& message);
    void TellServerError(const Message& message);
    void TellServerMessage(const Message& message);
    void TellOldVersion(const Message& message);

    void TakeOwnProfile(const Message& message);
    void TakeStoreList(const Message& message);
    template<class T, auto event>
    void TakeList(const Message& message);
    void CollectBonusLever(const Message& message);
    void EnterPlayer(const Message& message);
    void RejectReplay(const Message& message);

    void ChallengeLeft(const Message& message);
    void ChallengeRejected(const Message& message);
    void ChallengeAccepted(const Message& message);
    void PrepareChallenge(const Message& message);
    void ChallengeArrived(const Message& message);

    void TakeRoomInfo(const Message& message);
    void SaveGameServerUrl(const Message& message);
    bool IsSeeking() const; // opponents, or a tournament
    void EnterRoom(const Message& message);
    void CallBack();
    Routine GoToTable();
    void LogEvent(const Message& message);
};
