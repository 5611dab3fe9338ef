/*
 * Replaces every option of a dropdown, which starts as a key, with its text, once on creation;
 * nothing here does so again when the language changes.
 */
#include "game/shelf/ui/texts/DropdownLocalization.h"

#include "engine/ui/DropDown.h"
#include "game/ui/texts/LocalizationService.h"

void DropdownLocalization::Fields(FieldList& f) {
    f("dropdown", dropdown);
}

void DropdownLocalization::Created() {
    std::vector<std::string> options = dropdown->Options();
    for (std::string& option : options) option = LocalizationService::I->GetString(option);
    dropdown->SetOptions(std::move(options));
}
