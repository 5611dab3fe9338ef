#pragma once
#include "game/social/online/pushes/INotification.h"

#include <string>
#include <string_view>

// What a note carries as one text: {"bonus":"welcome","action":"hiLo"}.
class NotificationDataHelper {
public:
    static std::string ToString(const INotification::Payload& data);
    static INotification::Payload FromString(std::string_view text);
};
