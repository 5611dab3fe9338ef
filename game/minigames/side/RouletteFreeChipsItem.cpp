/*
 * Prints a slot's amount, and lights the slot by making its foreground transparent and its glow
 * opaque, or darkens it the other way round.
 */
#include "game/minigames/side/RouletteFreeChipsItem.h"

#include "engine/ui/Text.h"

void RouletteFreeChipsItem::Fields(FieldList& f) {
    f("txtValue", txtValue);
    f("imgForeground", imgForeground);
    f("glow", glow);
}

void RouletteFreeChipsItem::SetupItem(const RouletteFreeChipsConfig::Item& item) {
    Value = item.amount;
    txtValue->Print("{}", Value);
}

void RouletteFreeChipsItem::SetLit(bool isLit) {
    imgForeground->color.a = isLit ? 0 : 1;
    glow->color.a = isLit ? 1 : 0;
}
