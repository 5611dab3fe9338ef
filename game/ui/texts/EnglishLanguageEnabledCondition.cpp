/*
 * Holds while the current texts are those of "en-US". The code is compared exactly, so "en-us"
 * would not count.
 */
#include "game/ui/texts/EnglishLanguageEnabledCondition.h"

#include "engine/text/Log.h"
#include "game/ui/texts/LocalizationService.h"

bool EnglishLanguageEnabledCondition::Condition() const {
    const std::string& code = localizationService.CurrentLocalizationStack().LanguageCode();
    Log::Info("Language code: {}", code);
    return code == "en-US";
}
