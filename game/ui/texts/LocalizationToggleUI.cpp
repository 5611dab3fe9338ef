/*
 * Ties a toggle to one language. On creation the toggle takes its state from the settings, and
 * when it is switched on it writes its language there. The localization service listens to the
 * settings, not to this toggle, and its update event brings the label up to date.
 */
#include "game/ui/texts/LocalizationToggleUI.h"

#include "engine/text/Log.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"

void LocalizationToggleUI::Fields(FieldList& f) {
    f("toggle", toggle);
    f("targetStack", targetStack);
    f("languageText", languageText);
    f.Action("OnValueChangedHandler", &LocalizationToggleUI::OnValueChangedHandler);
}

void LocalizationToggleUI::Created() {
    dataService = Services::Get<IDataService>();
    const std::string& language = dataService->Settings().General.Language();
    Log::Info("#language: {} - {}", targetStack->LanguageCode(), language);
    toggle->SetValue(targetStack->LanguageCode() == language);
}

void LocalizationToggleUI::Enabled() {
    LocalizationService::I->OnLocalizationUpdate.AddForNow(this, &LocalizationToggleUI::Refresh);
    // The language may have changed while this was disabled, so the label is set at once and not
    // only at the next event.
    Refresh();
}

void LocalizationToggleUI::Refresh() {
    languageText->text = targetStack->LanguageLocalizedTitle();
}

void LocalizationToggleUI::OnValueChangedHandler(bool isOn) {
    // A toggle that goes off does not say which language comes next; the one that goes on does.
    if (!isOn) return;
    GeneralData& options = Services::Get<IDataService>()->Settings().General;
    options.SetLanguage(targetStack->LanguageCode());
    Log::Info("#language: {} - {}", targetStack->LanguageCode(), options.Language());
}
