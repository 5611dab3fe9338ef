/*
 * Fills one sector of the wheel with the amount, currency word and picture of its prize, and tells
 * at which angle the sector lies. Init keeps a pointer to the prize and not a copy, so the prize
 * has to live as long as the sector may be updated.
 */
#include "game/minigames/wheel/SpinwheelWheelElement.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/minigames/SpinwheelPrize.h"
#include "game/store/CurrencyInfo.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>
#include <cmath>

namespace {

struct CurrencyName {
    MiniGamePrizeType type;
    std::string_view one;
    std::string_view several;
};
constexpr CurrencyName names[] = {
    {MiniGamePrizeType::Chips, "", ""}, // their picture is enough
    {MiniGamePrizeType::GoldBone, "menu_currency_gold_bone_singular", "menu_currency_gold_bone_plural"},
    {MiniGamePrizeType::Token, "menu_mini_game_token_singular", "menu_mini_game_token_plural"},
};

}

void SpinwheelWheelElement::Init(const SpinwheelPrize& newPrize) {
    prize = &newPrize;
    UpdateUI();
}

void SpinwheelWheelElement::UpdateUI() {
    // A missing prize is treated like a type that the table lacks: the sector keeps what it showed
    // before.
    const auto* name = prize ? std::ranges::find(names, prize->type, &CurrencyName::type) : std::end(names);
    if (name == std::end(names)) return;

    // An amount of 1 takes the singular and 2 the plural; 0 takes the singular too.
    const std::string_view key = prize->amount < 2 ? name->one : name->several;
    label->text = prize->amount > 0 || !key.empty() ? AmountHelper::GetFullText(prize->amount) : "";
    currency->Object().SetActive(!key.empty());
    currency->ReinitializeLocalization(std::string(key));
    icon->picture = CurrencyInfo::I->GetIcon(prize->type);
}

int SpinwheelWheelElement::Angle() const {
    const float angle = Object().Angles().z;
    // An angle of -30 becomes 330. The remainder comes after the rounding, because 359.7 is
    // rounded to 360 and has to end as 0.
    return static_cast<int>(std::lround(angle < 0 ? angle + 360 : angle)) % 360;
}

void SpinwheelWheelElement::Fields(FieldList& f) {
    f("label", label);
    f("currency", currency);
    f("icon", icon);
}
