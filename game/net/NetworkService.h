#pragma once
#include "engine/scene/Event.h"

#include <string_view>

struct ProfileInfoServer;

// The one way to the game server.
class NetworkService : public Host {
public:
    Event<const ProfileInfoServer&> OnAnotherProfileUpdated;

    // Opens the connection for all but matches.
    void AppendMainServer(std::string_view token, bool forReconnecting = false);

    void InvokeOnAnotherProfileUpdated(const ProfileInfoServer& profile) {
        OnAnotherProfileUpdated.Raise(profile);
    }
};
