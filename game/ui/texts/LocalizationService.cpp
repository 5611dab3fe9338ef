#include "game/ui/texts/LocalizationService.h"

#include "engine/text/Log.h"
#include "game/core/SettingsDataMock.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/net/NetworkService.h"

#include <algorithm>

namespace {

void ReplaceAll(std::string& text, std::string_view old, std::string_view now) {
    for (std::size_t at = 0; (at = text.find(old, at)) != std::string::npos; at += now.size()) {
        text.replace(at, old.size(), now);
    }
}

}

LocalizationService::LocalizationService(Ref<IDataService> dataService, Ref<NetworkService> networkService)
    : networkService(networkService) {
    if (I) return;
    I = this;
    SettingsDataMock::OnAssetsUrlFetched.Add(this, &LocalizationService::AskForPatch);
    GeneralData& options = dataService->Settings().General;
    options.OnLanguageChosen.Add(this, &LocalizationService::UpdateLocalizationStack);
    Select(StackOf(options.Language()));
}

std::string LocalizationService::GetString(std::string_view key) const {
    std::string text = currentLocalizationStack->GetValue(key);
    ReplaceAll(text, "<br/>", "\n");
    ReplaceAll(text, "<br>", "\n");
    return text;
}

// Also the letters with accents of the game's languages, which are two bytes each.
std::string LocalizationService::Uppercase(std::string text) {
    constexpr char accented = '\xC3';
    constexpr char divisionSign = '\xB7';
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool isAccented =
            i > 0 && text[i - 1] == accented && text[i] >= '\xA0' && text[i] != divisionSign;
        if (isAccented || (text[i] >= 'a' && text[i] <= 'z')) text[i] -= 'a' - 'A';
    }
    return text;
}

std::string LocalizationService::GetString(std::string_view key, std::string_view formatParam) const {
    std::string text = currentLocalizationStack->GetValue(key);
    ReplaceAll(text, "{0}", formatParam);
    return text;
}

void LocalizationService::UpdateLocalizationStack(std::string_view language) {
    LocalizationStack& stack = StackOf(language);
    if (&stack != currentLocalizationStack) Select(stack);
}

void LocalizationService::Select(LocalizationStack& stack) {
    currentLocalizationStack = &stack;
    stack.InitializeDictionary();
    OnLocalizationUpdate.Raise();
    Log::Info("LocalizationManager: Set localization to {}", stack.LanguageCode);
}

LocalizationStack& LocalizationService::StackOf(std::string_view languageCode) {
    const auto found = std::ranges::find(localizationStacks, languageCode, &LocalizationStack::LanguageCode);
    return found == localizationStacks.end() ? localizationStacks.front() : *found;
}

// The server may have corrected texts since this version of the game was made.
void LocalizationService::AskForPatch(const std::string&) {
    if (!networkService) return;
    const std::string code = currentLocalizationStack->LanguageCode;
    const auto take = [this, code](bool isUsable, const std::string& json) {
        if (isUsable) {
            ParseResponse(json, code);
        } else {
            Log::Warning("LocalizationManager: There is no localization patch for [{}]", code);
        }
    };
    networkService->GetLocalizationPatch(code, {this, take});
}

void LocalizationService::ParseResponse(std::string_view json, std::string_view languageCode) {
    LocalizationStack& stack = StackOf(languageCode);
    stack.MergePatch(LocalizationStack::Parse(json));
    if (&stack == currentLocalizationStack) OnLocalizationUpdate.Raise();
}
