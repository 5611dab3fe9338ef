/*
 * Finds a country's flag by its code in a list filled through Fields, with one picture standing in
 * for codes that are empty or unknown.
 */
#include "game/profile/CountryCodes.h"

#include "engine/text/Log.h"
#include "engine/text/Names.h"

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
    const auto found =
        std::ranges::find_if(flags, [=](const CodeFlag& flag) { return IsSameName(flag.code, code); });
    // The first entry that matches counts. Only an unknown code is logged, not an empty one.
    if (found != flags.end()) return found->flag;
    Log::Info("undefined country");
    return undefinedCountry;
}
