/*
 * Compares today's local date with that of the last answer, and keeps for the store's header the
 * opposite of the result.
 */
#include "game/data/conditions/NeedChipsUpsellCondition.h"

#include "game/basics/SecretValues.h"
#include "game/basics/SerializableDateTime.h"

using std::chrono::days;
using std::chrono::floor;

namespace {

constexpr std::string_view container = "NeedChipsUpsellCondition";
constexpr std::string_view lastAnswer = "lastPurchaseDateKey";
constexpr std::string_view storeHeader = "needToFormatStoreHeaderKey";

}

bool NeedChipsUpsellCondition::Condition() const {
    // Stands in where no answer is kept. It lies so far back that the offer is due at once.
    const SerializableDateTime never(Clock::Local{});
    const Clock::Local last = SecretValues(container).Get(lastAnswer, never).Value();
    // Whole calendar days count, not hours: after an answer late on Monday it is due from
    // Thursday's midnight on, as 3 > 2.
    const bool isDue = floor<days>(Clock::LocalNow()) - floor<days>(last) > days(2);
    SetNeedToFormatStoreHeader(!isDue);
    return isDue;
}

void NeedChipsUpsellCondition::SetPurchaseDate() const {
    SecretValues(container).Keep(lastAnswer, SerializableDateTime(Clock::LocalNow()));
}

bool NeedChipsUpsellCondition::NeedToFormatStoreHeader() const {
    return SecretValues(container).Get<bool>(storeHeader);
}
void NeedChipsUpsellCondition::SetNeedToFormatStoreHeader(bool isNeeded) const {
    SecretValues(container).Keep(storeHeader, isNeeded);
}
