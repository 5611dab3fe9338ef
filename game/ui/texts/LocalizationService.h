#pragma once
#include "engine/scene/Event.h"
#include "game/basics/StringExtensions.h"
#include "game/ui/texts/LocalizationResourcesLinks.h"

#include <fmt/format.h>
#include <string>
#include <string_view>
#include <vector>

class IDataService;
class NetworkService;
struct ChatPackStoreData;

// The one source of all that players read, in their language.
//
//     LocalizationService::I->GetString("menu_dialog_challenge_invite_header", friendsName)
class LocalizationService : public Host {
public:
    static inline Ref<LocalizationService> I;

    LocalizationService(Ref<IDataService> dataService, Ref<NetworkService> networkService);

    Event<> OnLocalizationUpdate; // other texts than before

    LocalizationStack& CurrentLocalizationStack() const { return *currentLocalizationStack; }

    std::string GetString(std::string_view key, bool uppercase = false) const;
    // With values in the places of "{0}", "{1}" and so on. What a player has typed stays as he typed it.
    template<class First, class... More>
    std::string GetString(std::string_view key, const First& first, const More&... more) const {
        return FromLeft(
            StringExtensions::Format(GetString(key), {fmt::format("{}", first), fmt::format("{}", more)...}));
    }

    bool HasChatPack(std::string_view id) const;
    // Of the packs that the game has no words for, what the server calls them.
    std::string GetLocalizedChatPackTitle(const ChatPackStoreData* data) const;
    std::string GetLocalizedChatPackElement(const std::string& message) const;

    // An unknown language is English.
    void UpdateLocalizationStack(const std::string& language);

    // The server may have corrected texts since this version of the game was made.
    void TryToFetchLocalizationFromServer();
    void ParseResponse(std::string_view json, LocalizationStack& stack);
    // "localization_patch_pt-BR.json"
    static std::string GetFileName(std::string_view localizationType, const LocalizationStack& stack);
    static std::string GetPatchFileName(const LocalizationStack& stack) {
        return GetFileName("patch", stack);
    }

private:
    static std::string FromLeft(std::string sentence);
    void OnServersUrlFetchedHandler(const std::string& assetsUrl);
    void SetLocalizationStack(std::string_view code);

    std::vector<Ref<LocalizationStack>> localizationStacks; // English first
    ChatPackLocalizationConfig chatPackLocalizationConfig;
    Ref<LocalizationStack> currentLocalizationStack;
    Ref<NetworkService> networkService;
};
