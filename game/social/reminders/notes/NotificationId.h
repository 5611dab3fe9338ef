#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

// By what a phone knows a note: Android by a number, iOS by a name.
struct NotificationId {
    static constexpr int none = -1;

    int AndroidId = none;
    std::string iOSId;

    NotificationId() = default;
    explicit NotificationId(int androidId) : AndroidId(std::max(androidId, none)) {}
    explicit NotificationId(std::string iOSId) : iOSId(std::move(iOSId)) {}

    bool IsValid() const { return AndroidId != none || !iOSId.empty(); }
    void Invalidate() { *this = {}; }
    // Only the numbers count: what has none is like nothing else, not even itself.
    bool Equals(const NotificationId& other) const {
        return AndroidId != none && AndroidId == other.AndroidId;
    }
};

// Keeps the numbers among the preferences.
class NotificationIdHelper {
public:
    static void SavePref(std::string_view key, const NotificationId& id);
    static NotificationId LoadPref(std::string_view key);
};
