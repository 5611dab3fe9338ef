/*
 * Finds the key of a label, shows its text and keeps that up to date when the texts change.
 * SetText remembers what it wrote, and the update handler compares the label with it before
 * writing again. Until the service exists, the texts come from the English stack.
 */
#include "game/ui/texts/LocalizedUIText.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/LanguageCodeUtility.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

// Views and scenes that are looked at by themselves have no service, and speak English.
LocalizationStack& PresentTexts() {
    const Ref<LocalizationService> service = LocalizationService::I;
    return service ? service->CurrentLocalizationStack()
                   : *LocalizationStack::Load(LanguageCodeUtility::enUS);
}

}

void LocalizedUIText::Fields(FieldList& f) {
    f("localizationKey", localizationKey);
    f("uppercase", uppercase);
}

void LocalizedUIText::Enabled() {
    // Once subscribed, the label is kept up to date by the event, and a second subscription would
    // be one too many.
    if (isSubscribed) return;
    const std::string& written = Object().Get<Text>()->text;
    const bool isKey = localizationKey.empty() && PresentTexts().Has(written);
    // Fixed at the first time, before SetText replaces the written key with its translation. If
    // the written text is no known key, this stays empty and SetText leaves the label alone.
    if (key.empty()) key = isKey ? written : localizationKey;
    SetText();
    Start(Subscribe());
}

// A label may be there before the service is.
Routine LocalizedUIText::Subscribe() {
    const bool isEarly = !LocalizationService::I;
    while (!LocalizationService::I) co_await NextFrame();
    isSubscribed = true;
    LocalizationService::I->OnLocalizationUpdate.Add(this, &LocalizedUIText::OnLocalizationUpdateHandler);
    // The label was filled before there was a service, so its text is set again in the player's
    // language.
    if (isEarly) OnLocalizationUpdateHandler();
}

void LocalizedUIText::ReinitializeLocalization(const std::string& newKey) {
    localizationKey = key = newKey;
    SetText();
}

void LocalizedUIText::CountAs(int number) {
    isForOne = number == 1;
    SetText();
}

void LocalizedUIText::OnLocalizationUpdateHandler() {
    if (Object().Get<Text>()->text == shown) SetText();
}

void LocalizedUIText::SetText() {
    if (key.empty()) return;
    // After CountAs(1) the key "points" becomes "points_singular"; any other number, 0 included,
    // uses "points".
    const std::string present = isForOne ? key + "_singular" : key;
    shown = LocalizationService::I ? LocalizationService::I->GetString(present)
                                   : PresentTexts().GetValue(present);
    if (uppercase) shown = StringExtensions::Uppercase(shown);
    Object().Get<Text>()->text = shown;
}
