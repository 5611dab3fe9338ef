/*
 * Turns exceptions into log lines and holds back floods of the same one. Report writes a new line
 * at once and from then on counts it in a shared map. LogRepeated has to be called regularly: it
 * writes the counts once their second is over and drops the lines that did not come again.
 */
#include "engine/scene/Errors.h"

#include "engine/scene/Clock.h"
#include "engine/text/Log.h"

#include <cstdlib>
#include <cxxabi.h>
#include <map>

namespace {

constexpr double secondsBetweenLines = 1;

struct Repeated {
    double nextLine = 0;
    int count = 0;
};

// What was logged within the last second, and how often it came again.
std::map<std::string, Repeated>& Recent() {
    // Never deleted, so an error reported while statics are being destroyed still finds the map.
    static auto& recent = *new std::map<std::string, Repeated>;
    return recent;
}

std::string Describe(const std::exception_ptr& error) {
    try {
        // An exception_ptr can be looked into only by throwing it again. It must not be null.
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "an unknown error";
    }
}

}

void Errors::Report(std::string_view place, std::exception_ptr error) {
    const std::string line = fmt::format("{}: {}", place, Describe(error));
    const auto [found, isNew] = Recent().try_emplace(line, Clock::RealTime() + secondsBetweenLines);
    if (isNew) {
        Log::Error("{}", line);
    } else {
        ++found->second.count;
    }
}

void Errors::LogRepeated() {
    for (auto at = Recent().begin(); at != Recent().end();) {
        auto& [line, repeated] = *at;
        if (Clock::RealTime() < repeated.nextLine) {
            ++at;
        } else if (repeated.count == 0) {
            // After a quiet second the line is forgotten, so its next occurrence is logged at
            // once.
            at = Recent().erase(at);
        } else {
            Log::Error("{} ({} more times)", line, repeated.count);
            // A line logged at 10.0 that came 59 more times is written at about 11.0 with 59, and
            // then counts from 0 again.
            repeated = {Clock::RealTime() + secondsBetweenLines, 0};
            ++at;
        }
    }
}

std::string Errors::TypeName(const std::type_info& type) {
    int status = 0;
    // The text comes from malloc, or is null on failure, which free accepts. It is copied into
    // name before it is freed.
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    const std::string name = status == 0 ? readable : type.name();
    std::free(readable);
    return name;
}
