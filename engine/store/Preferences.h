#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What the game remembers on this device: the player's options, the last room, counters. A change that has
// returned survives a kill of the game, and costs some microseconds.
//
//     Preferences::SetText("language", "en");
//
// Who reads a value as another kind than it was kept gets the fallback. Sign-in tokens and keys do not belong
// here but to the Secrets, under the same names.
namespace Preferences {

std::int64_t Whole(std::string_view key, std::int64_t fallback = 0);
double Fraction(std::string_view key, double fallback = 0);
std::string Text(std::string_view key, std::string_view fallback = {});

void SetWhole(std::string_view key, std::int64_t value);
void SetFraction(std::string_view key, double value);
void SetText(std::string_view key, std::string_view value);

bool Has(std::string_view key);
void Remove(std::string_view key);
std::vector<std::string> Keys();

}
