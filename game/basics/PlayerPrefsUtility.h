#pragma once
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"

#include <string_view>

// Preferences of other kinds than numbers and texts, and such as are there as soon as they are first asked
// for.
class PlayerPrefsUtility {
public:
    // Keeps the default if there is none: a later version with another default does not change it.
    static int GetInt(std::string_view key, int defaultValue);
    static bool GetBoolFromInt(std::string_view key, bool defaultValue) {
        return GetInt(key, defaultValue) == 1;
    }
    static void SetIntFromBool(std::string_view key, bool value) { Preferences::SetWhole(key, value); }

    // Keeps what the operation makes of the number, and gives it.
    template<class Modification>
    static int GetAndSetInt(std::string_view key, const Modification& modification, int defaultValue) {
        const int value = modification(GetInt(key, defaultValue));
        Preferences::SetWhole(key, value);
        return value;
    }

    // False, with an empty target, if there is none or it is damaged.
    template<class T>
    static bool GetObjectFromJsonString(std::string_view key, T& target) {
        target = {};
        return OverwrightObjectFromJsonString(key, target);
    }
    // Leaves alone what is not there.
    template<class T>
    static bool OverwrightObjectFromJsonString(std::string_view key, T& target) {
        return Json::Read(Preferences::Text(key), target);
    }
    template<class T>
    static void SetObjectToJsonString(std::string_view key, const T& data) {
        Preferences::SetText(key, Json::Write(data));
    }
};
