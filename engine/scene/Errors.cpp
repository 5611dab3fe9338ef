#include "engine/scene/Errors.h"

#include "engine/scene/Clock.h"
#include "engine/text/Log.h"

#include <cstdlib>
#include <cxxabi.h>
#include <map>

namespace {

constexpr double repeatSeconds = 1;

struct Repeated {
    double lastLogged = 0;
    int unlogged = 0;
};

std::string Describe(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "an unknown error";
    }
}

}

void Errors::Report(std::string_view place, std::exception_ptr error) {
    static std::map<std::string, Repeated> reported;

    const std::string line = fmt::format("{}: {}", place, Describe(error));
    const auto [found, isNew] = reported.try_emplace(line);
    Repeated& repeated = found->second;
    if (!isNew && Clock::RealTime() < repeated.lastLogged + repeatSeconds) {
        ++repeated.unlogged;
        return;
    }
    if (repeated.unlogged > 0) {
        Log::Error("{} ({} more times)", line, repeated.unlogged);
    } else {
        Log::Error("{}", line);
    }
    repeated = {Clock::RealTime(), 0};
}

std::string Errors::TypeName(const std::type_info& type) {
    int status = 0;
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    const std::string name = status == 0 ? readable : type.name();
    std::free(readable);
    return name;
}
