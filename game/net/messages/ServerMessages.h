#pragma once
#include "engine/scene/Host.h"
#include "engine/text/Json.h"
#include "game/data/LiveOpsData.h"

#include <algorithm>
#include <string>

class EngineLog;
class IDataService;
class NetworkService;
class SettingsDataMock;

// What the two connections have in common in taking over the server's messages.
class ServerMessages : public Host {
public:
    ServerMessages(NetworkService& network, Ref<IDataService> dataService,
                   Ref<SettingsDataMock> settingsDataMock);

protected:
    // What is done on a code, an event or the like.
    template<class Key, class Handler>
    struct On {
        Key key;
        Handler handle;
    };

    // Does what a table says for this code or event. False if it is not in it.
    template<class Self, class Table, class Key, class Message>
    static bool Handle(Self& self, const Table& table, const Key& key, const Message& message) {
        const auto known = std::ranges::find(table, key, &Table::value_type::key);
        if (known == table.end()) return false;
        (self.*known->handle)(message);
        return true;
    }

    // A member that is null says as little as one that is not there.
    static bool IsSaid(const Json& member) { return !member.IsMissing() && !member.IsNull(); }

    // For a message with a member that cannot be: it changes nothing.
    void Refuse(const Json& message) const;

    // The player's own, which is taken over, or another's, which is handed on. True if it was his own.
    bool TakeProfile(const Json& message);
    void SetCurrentRoomId(const Json& message);
    // What the bonus of the day has added, to be told later. Returns which bonus it was.
    LiveOpsData::Type CollectBonus(const Json& message, int value) const;
    void LetPlayerIn(const Json& message);
    // Somebody does not want another match.
    void RejectRematch(const std::string& userId);

    NetworkService& network;
    const EngineLog& log;
    const Ref<IDataService> dataService;
    const Ref<SettingsDataMock> settingsDataMock;
};
