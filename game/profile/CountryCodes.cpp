#include "game/profile/CountryCodes.h"

#include "engine/text/Log.h"
#include "game/data/StringExtensions.h"

#include <algorithm>

void CodeFlag::Fields(FieldList& f) {
    f("code", code);
    f("fullName", fullName);
    f("flag", flag);
}

void CountryCodes::Fields(FieldList& f) {
    f("undefinedCountry", undefinedCountry);
    f("flags", flags);
}

Ref<Picture> CountryCodes::GetFlag(std::string_view code) const {
    if (code.empty()) return undefinedCountry;
    const std::string wanted = StringExtensions::Uppercase(code);
    const auto found = std::ranges::find_if(
        flags, [&](const CodeFlag& flag) { return StringExtensions::Uppercase(flag.code) == wanted; });
    if (found != flags.end()) return found->flag;
    Log::Info("undefined country");
    return undefinedCountry;
}
