#pragma once
#include "engine/scene/Event.h"
#include "game/ui/texts/LocalizationStack.h"

#include <array>
#include <concepts>
#include <string>
#include <string_view>

class IDataService;
class NetworkService;

// The one source of all that players read, in their language.
class LocalizationService : public Host {
public:
    static inline Ref<LocalizationService> I;

    LocalizationService(Ref<IDataService> dataService, Ref<NetworkService> networkService);

    Event<> OnLocalizationUpdate; // other texts than before

    const LocalizationStack& CurrentLocalizationStack() const { return *currentLocalizationStack; }

    std::string GetString(std::string_view key) const;
    std::string GetString(std::string_view key, std::same_as<bool> auto uppercase) const {
        return uppercase ? Uppercase(GetString(key)) : GetString(key);
    }
    // With a text in the place of "{0}".
    std::string GetString(std::string_view key, std::string_view formatParam) const;

    // An unknown language is English.
    void UpdateLocalizationStack(std::string_view language);

    // Takes over what the server has changed in the texts of a language.
    void ParseResponse(std::string_view json, std::string_view languageCode);

private:
    void AskForPatch(const std::string& assetsUrl);
    static std::string Uppercase(std::string text);
    void Select(LocalizationStack& stack);
    LocalizationStack& StackOf(std::string_view languageCode);

    // English first: it stands in for languages that are not known.
    std::array<LocalizationStack, 4> localizationStacks{
        LocalizationStack("en-US"), LocalizationStack("pt-BR"), LocalizationStack("es-ES"),
        LocalizationStack("es-MX")};
    LocalizationStack* currentLocalizationStack = &localizationStacks.front();
    Ref<NetworkService> networkService;
};
