#pragma once
#include "engine/scene/AsyncResult.h"

#include <string>

// The phone in the player's hand.
class IPhone {
public:
    virtual ~IPhone() = default;

    virtual std::string Kind() const = 0; // "Handheld"
    virtual std::string Model() const = 0;
    virtual std::string System() const = 0;
    virtual std::string Language() const = 0; // "pt"
    virtual std::string Country() const = 0;  // "BR"
    virtual int Memory() const = 0;           // in megabytes
    virtual std::string DeviceId() const = 0; // the same after the game was installed anew
    // Empty if the player does not let apps know it.
    virtual std::string AdvertisingId() const = 0;
    // Of the installed game. Empty if the phone does not know it.
    virtual std::string BuildNumber() const = 0;
    // How the game came here: "Store", "DeveloperBuild", "Adhoc", "Enterprise", "Editor" or "Unknown".
    virtual std::string InstallMode() const = 0;

    virtual bool IsNetworkReachable() const = 0;
    // Whether it has what push messages, links, analytics, crash reports and remote configuration need.
    virtual AsyncResult<bool> CheckOnlineServices() = 0;
    virtual bool HasApp(const std::string& package) const = 0;

    // In the browser, or in the store if it is a page of it.
    virtual void OpenLink(const std::string& link) = 0;
    // Has the store ask for stars, over the game. It decides itself whether it does.
    virtual void RequestReview() = 0;
    virtual void KeepAwake(bool isKept) = 0;
    // Ends what an earlier run of the game left to do in the background.
    virtual void CancelBackgroundJobs() = 0;
    // Ends the game and starts it anew.
    virtual void Relaunch() = 0;
};
