#include "game/profile/CountryCodes.h"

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

Ref<Picture> CountryCodes::GetFlag(std::string_view country) const {
    const auto found = std::ranges::find(flags, country, &CodeFlag::code);
    return found == flags.end() ? undefinedCountry : found->flag;
}
