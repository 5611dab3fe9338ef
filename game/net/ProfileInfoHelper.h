#pragma once
#include "engine/store/Preferences.h"

#include <string_view>

// The chips that the player has lost to bots, for the server. They are counted on this device until it has
// taken them over.
class ProfileInfoHelper {
public:
    static int PlayerLoseToBotAmount() { return static_cast<int>(Preferences::Whole(key)); }
    static void AddLoseToBotAmount(int amount) {
        Preferences::SetWhole(key, PlayerLoseToBotAmount() + amount);
    }
    static void ResetLoseToBotAmount() { Preferences::SetWhole(key, 0); }

private:
    static constexpr std::string_view key = "profileLoseToBot";
};
