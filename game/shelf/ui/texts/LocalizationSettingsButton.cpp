/*
 * Shows the title of the current language, and opens the language dialog on a press. Enabled
 * subscribes Refresh to the service's updates and also calls it once itself, since the title has
 * to be right before any update comes.
 */
#include "game/shelf/ui/texts/LocalizationSettingsButton.h"

#include "engine/ui/Text.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

void LocalizationSettingsButton::Fields(FieldList& f) {
    f("languageText", languageText);
    f.Action("Press", &LocalizationSettingsButton::Press);
}

void LocalizationSettingsButton::Press() {
    DialogManager::Instance->ShowLanguageSettings();
}

void LocalizationSettingsButton::Enabled() {
    LocalizationService::I->OnLocalizationUpdate.AddForNow(this, &LocalizationSettingsButton::Refresh);
    Refresh();
}

void LocalizationSettingsButton::Refresh() {
    languageText->text = LocalizationService::I->CurrentLocalizationStack().LanguageLocalizedTitle();
}
