#pragma once

// All chance in this process comes from one number: also the ids and keys that nobody should foresee.
namespace Chance {

void Seed(unsigned seed);

}
