#pragma once
#include "engine/text/Json.h"

#include <cstdint>
#include <string>
#include <string_view>

// Each day something brings more than usual, from midnight to midnight, UTC.
namespace DayBonus {

Json Describe();
std::string Type(); // as games number them

// What comes on top today, if it is the day for it.
int ForExperience(int xp);
int ForWin(int prize);
std::int64_t ForClaim(std::string_view reason, std::int64_t chips);

}
