#include "game/ui/texts/LocalizedUIText.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizationService.h"

void LocalizedUIText::Fields(FieldList& f) {
    f("localizationKey", localizationKey);
    f("uppercase", uppercase);
}

void LocalizedUIText::Enabled() {
    if (!LocalizationService::I) return;
    LocalizationService::I->OnLocalizationUpdate.AddForNow(this, &LocalizedUIText::Apply);
    Apply();
}

void LocalizedUIText::ReinitializeLocalization(const std::string& newKey) {
    localizationKey = newKey;
    if (LocalizationService::I) Apply();
}

void LocalizedUIText::Apply() {
    Object().Get<Text>()->text = LocalizationService::I->GetString(localizationKey, uppercase);
}
