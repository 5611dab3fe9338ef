/*
 * Passes user id, custom values, log lines and exceptions on to the engine's ICrashReports, which
 * it asks for anew in each call. Whether reporting may be used is not checked here but in
 * CloudCrashReportService.
 */
#include "game/services/CloudCrashReportService.h"

#include "engine/services/ICrashReports.h"
#include "game/services/Services.h"

void CloudCrashReportProvider::SetUserId(const std::string& userId) {
    Services::Get<ICrashReports>()->SetUserId(userId);
}

void CloudCrashReportProvider::SetCustomData(const std::string& key, const std::string& value) {
    Services::Get<ICrashReports>()->SetValue(key, value);
}

void CloudCrashReportProvider::Log(const std::string& message) {
    Services::Get<ICrashReports>()->LogLine(message);
}

void CloudCrashReportProvider::LogException(const std::exception& exception) {
    // Only the text of what() goes on, not the type of the exception.
    Services::Get<ICrashReports>()->Report(exception.what());
}
