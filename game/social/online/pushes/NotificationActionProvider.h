#pragma once
#include <string_view>

class NetworkService;
class UserData;

// Has the server give what a message to the phone has promised. It gives such things once.
class NotificationActionProvider {
public:
    static void TryToCallAction(std::string_view action, const UserData& user, NetworkService& network);
};
