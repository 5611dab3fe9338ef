#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IPhone.h"

#include <set>
#include <vector>

// The computer on which the game runs. Tests, which have no window, only note what the game wants of it.
class DesktopPhone : public DesktopService, public IPhone {
public:
    DesktopPhone();

    std::string language = "en";
    std::string country = "US";
    bool isOnline = true; // a server on the same computer can be reached in any case
    bool hasOnlineServices = true;
    std::set<std::string> apps;

    std::vector<std::string> openedLinks;
    int reviewRequests = 0;
    int relaunches = 0;
    bool isKeptAwake = false;

    std::string Kind() const override { return "Desktop"; }
    std::string Model() const override { return "Desktop"; }
    std::string System() const override;
    std::string Language() const override { return language; }
    std::string Country() const override { return country; }
    int Memory() const override;
    std::string DeviceId() const override;
    std::string AdvertisingId() const override { return ""; }
    std::string BuildNumber() const override { return ""; }
    std::string InstallMode() const override { return "DeveloperBuild"; }

    bool IsNetworkReachable() const override { return isOnline; }
    AsyncResult<bool> CheckOnlineServices() override {
        return AnswerLater([this] { return hasOnlineServices; });
    }
    bool HasApp(const std::string& package) const override { return apps.contains(package); }

    void OpenLink(const std::string& link) override;
    void RequestReview() override { ++reviewRequests; }
    void KeepAwake(bool isKept) override;
    void CancelBackgroundJobs() override {}
    void Relaunch() override;

    // The same program with the same arguments takes the place of this one, in this process.
    static void StartAgain();
    static bool IsStartedAgain();

    // To be called once, before the game starts. False if it runs with this data folder in another process.
    static bool SwitchOn();
};
