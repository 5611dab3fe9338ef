/*
 * Writes the count, with its own wording for exactly one token, then flies the coin to its counter
 * and hides the dialog only when that flight is over.
 */
#include "game/store/upsells/FreeTokenDialog.h"

#include "engine/scene/Tween.h"
#include "engine/ui/Text.h"
#include "game/rewards/FlyingCurrencyTarget.h"

void FreeTokenDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("txtTokenValue", txtTokenValue);
    f("coin", coin);
}

void FreeTokenDialog::Initialize(int tokens) {
    txtTokenValue->text = tokens == 1 ? "1 FREE TOKEN" : fmt::format("{} FREE TOKENS", tokens);
}

Routine FreeTokenDialog::Leave() {
    co_await FlyingCurrencyTarget::ShowAndFly(*coin, StoreBuyableItem::Token);
    HideDialog();
}
