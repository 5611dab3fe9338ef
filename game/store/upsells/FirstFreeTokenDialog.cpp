/*
 * Fills both texts from one number: a localized sentence that takes the count, and a short form,
 * so 3 gives "x3".
 */
#include "game/store/upsells/FirstFreeTokenDialog.h"

#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizationService.h"

void FirstFreeTokenDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("txtTokens", txtTokens);
    f("txtTokenValue", txtTokenValue);
}

void FirstFreeTokenDialog::Initialize(int tokens) {
    txtTokens->text = LocalizationService::I->GetString("label_daily_free_tokens", tokens);
    txtTokenValue->Print("x{}", tokens);
}
