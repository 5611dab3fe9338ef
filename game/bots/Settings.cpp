/*
 * Maps a difficulty to one of three constant settings, which live as long as the program, so
 * AiController can keep a pointer to them.
 */
#include "game/bots/Settings.h"

const Settings& Settings::GetSettingByDifficulty(Difficulty difficulty) {
    static constexpr Settings easy{Difficulty::Easy, 0.5f, 0.5f};
    static constexpr Settings medium{Difficulty::Medium, 0.25f, 0.25f};
    static constexpr Settings guru{Difficulty::Guru, 0, 0};
    switch (difficulty) {
    // Simple gets the object marked Easy, so IsCareful is false for it too.
    case Difficulty::Easy:
    case Difficulty::Simple: return easy;
    case Difficulty::Medium: return medium;
    default: return guru;
    }
}
