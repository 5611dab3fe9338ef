#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Callback.h"
#include "game/basics/SecretValues.h"

#include <string>
#include <string_view>
#include <vector>

class NetworkService;
class SettingsDataMock;

// How matches against bots have ended, for the server. Each result is kept on this device until the server
// has taken it over: the player may have played where there was no connection.
class StoredHttpRequests : public Host {
public:
    StoredHttpRequests(NetworkService& network, Ref<SettingsDataMock> settingsDataMock);

    // True once the server knows it. With experience only once, however often a result is sent.
    AsyncResult<bool> Send(std::string_view roomId, bool isWinner, bool earnXp);
    // All that are left, one after the other. The handle is that of the sending.
    Handle SendAll();
    // The action runs once all were sent, but after ten seconds in any case. At once if there are none.
    void SendAllBefore(const Callback<>& action);
    bool AreLeft() const { return !RoomIds().empty(); }
    void RemoveAll();

private:
    std::vector<std::string> RoomIds() const;
    void Store(const std::string& roomId, const std::string& url);
    void Remove(const std::string& roomId);

    Routine SendOne(std::string roomId, std::string url, AsyncResult<bool> isKnown);
    Routine SendStored();
    Routine RunAfter(Handle sending, Callback<> action);

    NetworkService& network;
    const Ref<SettingsDataMock> settingsDataMock;
    SecretValues stored{"storedHttpRequests"};
    Handle sending;
};
