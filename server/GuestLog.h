#pragma once
#include "engine/text/Log.h"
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
        if (hasLimit) {
            Allowance& allowance = lines.Of(home);
            if (allowance.Wait() > 0) return;
            allowance.Take();
        }
        Log::Warning(text, std::forward<Args>(args)...);
    }

private:
    static constexpr double atOnce = 5, aSecond = 5 / 60.0;

    const bool hasLimit;
    Allowances lines{atOnce, aSecond};
};
