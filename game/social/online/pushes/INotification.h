#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

// What the team or the phone itself tells the player. By its data the processors know what they are to do.
class INotification {
public:
    using Payload = std::map<std::string, std::string, std::less<>>;

    virtual ~INotification() = default;

    virtual const std::string& Title() const = 0;
    virtual const std::string& Body() const = 0;
    virtual const Payload& Data() const = 0;

    bool Has(std::string_view key) const { return Data().contains(key); }
    // Empty if there is none.
    std::string Value(std::string_view key) const {
        const auto found = Data().find(key);
        return found == Data().end() ? std::string() : found->second;
    }
    std::string ToString() const; // for the log
};
