/*
 * Stores the default before reading if the key is missing, so later calls get that number whatever
 * default they pass.
 */
#include "game/basics/PlayerPrefsUtility.h"

int PlayerPrefsUtility::GetInt(std::string_view key, int defaultValue) {
    if (!Preferences::Has(key)) Preferences::SetWhole(key, defaultValue);
    return static_cast<int>(Preferences::Whole(key, defaultValue));
}
