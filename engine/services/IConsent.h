#pragma once
#include <optional>
#include <string>

// What the player allows advertisers to do, as the phone keeps it after its consent form was answered.
class IConsent {
public:
    virtual ~IConsent() = default;

    // One of the form's own keys. Empty if it was answered without one.
    virtual std::optional<std::string> Read(const std::string& key) const = 0;
    // All keys, for the log.
    virtual std::string Describe() const = 0;
    // The form is shown again.
    virtual void Clear() = 0;

    virtual bool IsGiven() const = 0;
    virtual bool IsSaleRefused() const = 0; // of the player's data
};
