#pragma once
#include <exception>
#include <string>

// Where errors on players' phones are told, with what led to them.
class ICrashReportProvider {
public:
    virtual ~ICrashReportProvider() = default;

    virtual void SetUserId(const std::string& userId) = 0;
    virtual void SetCustomData(const std::string& key, const std::string& value) = 0;
    virtual void Log(const std::string& message) = 0;
    virtual void LogException(const std::exception& exception) = 0;
};

// The same, as long as the phone has what it needs.
class ICrashReportService : public ICrashReportProvider {
public:
    virtual ICrashReportProvider& Provider() = 0;
};
