#pragma once
#include <string>

// Tells the team of errors on players' phones, with what led to them.
class ICrashReports {
public:
    virtual ~ICrashReports() = default;

    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetValue(const std::string& name, const std::string& value) = 0;
    virtual void LogLine(const std::string& line) = 0;
    // An error after which the game went on.
    virtual void Report(const std::string& error) = 0;
};
