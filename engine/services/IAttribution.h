#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"

#include <string>
#include <utility>
#include <vector>

// The advertisement that led a player to install the game. What is not known is empty.
struct InstallSource {
    std::string trackerName = {};
    std::string trackerToken = {};
    std::string network = {};
    std::string campaign = {};
    std::string group = {};
    std::string creative = {};
    std::string clickLabel = {};
};

// Finds out where installs come from, and is told what these players do later.
class IAttribution {
public:
    struct Options {
        std::string appToken;
        bool isSandbox = true; // tests and the team's own players do not count
    };
    using Values = std::vector<std::pair<std::string, std::string>>;

    virtual ~IAttribution() = default;

    virtual void Start(const Options& options) = 0;
    virtual AsyncResult<bool> IsOn() = 0;
    virtual void SetConsent(bool isGiven) = 0;

    // What the service calls this device. Empty if it does not know it.
    virtual AsyncResult<std::string> DeviceId() = 0;

    // Goes with every event from now on. Without a value it no longer does.
    virtual void SetCommonValue(const std::string& name, const std::string& value) = 0;
    virtual void LogEvent(const std::string& token, const Values& values) = 0;

    Event<const InstallSource&> OnSourceChanged;
};
