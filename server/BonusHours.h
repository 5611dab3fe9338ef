#pragma once
#include "engine/text/Json.h"

// The hours of each day in which matches bring more experience.
namespace BonusHours {

Json Describe();
// What comes on top of so much experience now.
int BonusFor(int xp);

}
