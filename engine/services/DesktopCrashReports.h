/*
 * Stores each call in a public field, and nothing is sent from here.
 */
#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/ICrashReports.h"

#include <map>
#include <vector>

// Keeps what was reported, for tests to look at.
class DesktopCrashReports : public DesktopService, public ICrashReports {
public:
    std::string userId;
    std::map<std::string, std::string> values;
    std::vector<std::string> lines;
    std::vector<std::string> errors;

    void SetUserId(const std::string& id) override { userId = id; }
    // The last value set for a name counts.
    void SetValue(const std::string& name, const std::string& value) override { values[name] = value; }
    // Lines and errors go into separate lists, so their order among each other is not kept.
    void LogLine(const std::string& line) override { lines.push_back(line); }
    void Report(const std::string& error) override { errors.push_back(error); }
};
