/*
 * Puts a check of readiness before crash reporting. The service owns its provider by value, and
 * its four reporting methods hand on to it only while IsInitialized is true, which they ask anew
 * each time.
 */
#pragma once
#include "game/services/CloudService.h"
#include "game/services/ICrashReportService.h"

class CloudCrashReportProvider : public ICrashReportProvider {
public:
    void SetUserId(const std::string& userId) override;
    void SetCustomData(const std::string& key, const std::string& value) override;
    void Log(const std::string& message) override;
    void LogException(const std::exception& exception) override;
};

// What is reported before the outside services have started is dropped.
class CloudCrashReportService : public CloudService, public ICrashReportService {
public:
    // Calls through this reference go past the checks below, so a caller has to ask IsInitialized
    // first.
    ICrashReportProvider& Provider() override { return provider; }

    void SetUserId(const std::string& userId) override {
        if (IsInitialized()) provider.SetUserId(userId);
    }
    void SetCustomData(const std::string& key, const std::string& value) override {
        if (IsInitialized()) provider.SetCustomData(key, value);
    }
    void Log(const std::string& message) override {
        if (IsInitialized()) provider.Log(message);
    }
    void LogException(const std::exception& exception) override {
        if (IsInitialized()) provider.LogException(exception);
    }

protected:
    // Nothing is left to do here, since the methods above ask for the state themselves.
    void FinalizeInit(bool) override {}

private:
    CloudCrashReportProvider provider;
};
