/*
 * Keeps the address of a match result under its room id, beside a list of those ids, and drops
 * both once the answer is accepted. Send stores before it starts the request, so a result outlives
 * a request that fails, and SendAll can repeat it later. Both ways run through SendOne, which puts
 * the present server in front of the route.
 */
#include "game/net/http/StoredHttpRequests.h"

#include "engine/net/Url.h"
#include "engine/scene/Clock.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/http/EmptyHttpApi.h"
#include "game/net/http/HttpProvider.h"
#include "game/net/http/SaveRoomHttpStringParser.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

constexpr std::string_view idsKey = "StoredHttpRequestsKey";
constexpr std::string_view route = "v1/save-room-result";
constexpr std::string_view withExperience = "earnXp=True";
constexpr double longestWait = 10; // in seconds of real time

}

StoredHttpRequests::StoredHttpRequests(NetworkService& network, Ref<SettingsDataMock> settingsDataMock)
    : network(network),
      settingsDataMock(settingsDataMock) {}

AsyncResult<bool> StoredHttpRequests::Send(std::string_view roomId, bool isWinner, bool earnXp) {
    const std::string id(roomId);
    std::string url = fmt::format("{}{}?roomId={}&isWinner={}&earnXp={}", settingsDataMock->actualServerUrl,
                                  route, Url::Encode(roomId), isWinner, earnXp ? "True" : "False");
    // The results screen tells it once more, without experience.
    const std::string before = stored.Get<std::string>(id);
    // If the stored address ends with earnXp=True and this call says False, the stored one goes
    // out again, with its own isWinner.
    if (before.ends_with(withExperience)) url = before;
    Store(id, url);
    AsyncResult<bool> isKnown;
    Start(SendOne(id, url, isKnown));
    return isKnown;
}

Routine StoredHttpRequests::SendOne(std::string roomId, std::string url, AsyncResult<bool> isKnown) {
    // The server may have moved since, or the match was played before any was known.
    url.replace(0, url.find(route), settingsDataMock->actualServerUrl);
    const Own<HttpProvider> server = Make<HttpProvider>(std::make_unique<StartRoomHttpApi>(url),
                                                        std::make_unique<SaveRoomHttpStringParser>(&network));
    const bool isAccepted = co_await server->Request();
    if (isAccepted) Remove(roomId);
    isKnown.Complete(isAccepted);
}

Handle StoredHttpRequests::SendAll() {
    // While one sending runs, callers share its handle, so two runs do not send the same rooms
    // side by side.
    if (!sending) sending = Start(SendStored());
    return sending;
}

Routine StoredHttpRequests::SendStored() {
    // RoomIds gives a copy, so SendOne can take ids off the stored list during the loop.
    for (const std::string& roomId : RoomIds()) {
        const std::string url = stored.Get<std::string>(roomId);
        if (!url.empty()) co_await SendOne(roomId, url, {});
    }
}

void StoredHttpRequests::SendAllBefore(const Callback<>& action) {
    AreLeft() ? void(Start(RunAfter(SendAll(), action))) : action();
}

Routine StoredHttpRequests::RunAfter(Handle sending, Callback<> action) {
    const double end = Clock::RealTime() + longestWait;
    // Past the limit the action runs while the sending goes on; nothing here stops it.
    co_await Until([=] { return !sending || Clock::RealTime() >= end; });
    action();
}

// --- What is kept

std::vector<std::string> StoredHttpRequests::RoomIds() const {
    std::vector<std::string> ids = stored.Get<std::vector<std::string>>(idsKey);
    // A list that starts with an empty id counts as no list, so AreLeft gives false for it.
    if (!ids.empty() && ids.front().empty()) ids.clear();
    return ids;
}

void StoredHttpRequests::Store(const std::string& roomId, const std::string& url) {
    if (roomId.empty()) return;
    std::vector<std::string> ids = RoomIds();
    if (std::ranges::find(ids, roomId) == ids.end()) ids.push_back(roomId);
    stored.Set(idsKey, ids);
    stored.Keep(roomId, url);
}

void StoredHttpRequests::Remove(const std::string& roomId) {
    if (roomId.empty()) return;
    std::vector<std::string> ids = RoomIds();
    std::erase(ids, roomId);
    stored.Set(idsKey, ids);
    stored.Remove(roomId);
    stored.Save();
}

void StoredHttpRequests::RemoveAll() {
    stored.RemoveAll();
    stored.Save();
}
