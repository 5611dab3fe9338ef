/*
 * Compares the lengths first, then the bytes without regard to case, so neither view needs a
 * closing zero.
 */
#include "engine/text/Names.h"

#include <strings.h>

bool IsSameName(std::string_view a, std::string_view b) {
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}
