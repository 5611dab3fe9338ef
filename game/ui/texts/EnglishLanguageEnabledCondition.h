/*
 * Declares a condition that asks the localization service anew at each check, so it follows a
 * change of language.
 */
#pragma once
#include "game/data/conditions/ICondition.h"

class LocalizationService;

// Whether the player reads English.
class EnglishLanguageEnabledCondition : public ICondition {
public:
    explicit EnglishLanguageEnabledCondition(const LocalizationService& localizationService)
        : localizationService(localizationService) {}

    bool Condition() const override;

private:
    // Not owned: the service has to outlive this condition.
    const LocalizationService& localizationService;
};
