#pragma once
#include <string_view>

class NetworkService;
class UserData;

// Has the server give what a message to the phone has promised. Each account gets one such thing, and has it
// as soon as the phone claims it: no other message offers him one from then on.
class NotificationActionProvider {
public:
    static void TryToCallAction(std::string_view action, UserData& user, NetworkService& network);
};
