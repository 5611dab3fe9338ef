/*
 * Builds ids with at least two digits: 1 gives "01", negatives "00".
 */
#include "game/store/upsells/UpsellButtonIdentifier.h"

#include <algorithm>
#include <fmt/format.h>

std::string UpsellButtonIdentifier::GetButtonId(int i) {
    return fmt::format("{}{:02}{}", Prefix, std::max(i, 0), Sufix);
}
