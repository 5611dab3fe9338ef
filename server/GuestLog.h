#pragma once
#include "engine/text/Log.h"
#include "engine/text/Utf8.h"
#include "server/Allowances.h"

#include <string>
#include <utility>

// What players make the server write into its log. From one home it takes so few lines that nobody fills the
// disk with them; the developers of the game read all of their own.
class GuestLog {
public:
    explicit GuestLog(bool isForDevelopers) : hasLimit(!isForDevelopers) {}

    template<class... Args>
    void Write(const std::string& home, fmt::format_string<Args...> text, Args&&... args) {
        if (!hasLimit) return Log::Warning(text, std::forward<Args>(args)...);
        Allowance& allowance = lines.Of(home);
        if (allowance.Wait() > 0) return;
        allowance.Take();
        const std::string line = fmt::format(text, std::forward<Args>(args)...);
        Log::Warning("{}", Utf8::Mend(line.substr(0, longestLine)));
    }

private:
    // Eight megabytes a day.
    static constexpr double atOnce = 5, aSecond = 5 / 60.0;
    static constexpr std::size_t longestLine = 1080;

    const bool hasLimit;
    Allowances lines{atOnce, aSecond};
};
