/*
 * Holds the stacks of four languages, one of them current, and answers all lookups from that one.
 * The constructor loads the stacks, picks the language from the settings and then listens for a
 * new choice and for the assets URL. A new choice swaps the current stack, while the URL leads to
 * a request for a patch that is merged into the stack it was asked for. Both raise
 * OnLocalizationUpdate when the texts on the screen may have changed, so whoever shows texts has
 * to listen to it.
 */
#include "game/ui/texts/LocalizationService.h"

#include "engine/text/Letters.h"
#include "engine/text/Log.h"
#include "engine/text/Utf8.h"
#include "game/data/ChatPackNameParser.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/Constants.h"
#include "game/ui/texts/LocalizationJSONParser.h"

#include <algorithm>

LocalizationService::LocalizationService(Ref<IDataService> dataService, Ref<NetworkService> networkService)
    : networkService(networkService) {
    Log::Info("# LocalizationService 0");
    // The first service stays the one in I. A later one ends here with no languages and no
    // subscriptions, and its GetString gives back the keys.
    if (I) return;
    I = this;
    const Ref<LocalizationResourcesLinks> links =
        LoadData<LocalizationResourcesLinks>(Constants::ResourcesLocalization::Links);
    localizationStacks = {links->En, links->Pt, links->Es, links->EsMx};
    chatPackLocalizationConfig = links->chatPackLocalizationConfig;
    // Each stack will read its file anew at its next lookup, so no patch merged earlier survives.
    for (const Ref<LocalizationStack>& stack : localizationStacks) stack->OnStart();

    GeneralData& options = dataService->Settings().General;
    SetLocalizationStack(options.Language());
    options.OnLanguageChosen.Add(this, &LocalizationService::UpdateLocalizationStack);
    SettingsDataMock::OnAssetsUrlFetched.Add(this, &LocalizationService::OnServersUrlFetchedHandler);
}

// --- Texts

// Texts from the server may write a line break in three more ways.
std::string LocalizationService::GetString(std::string_view key, bool uppercase) const {
    if (!currentLocalizationStack) return std::string(key);
    std::string text = currentLocalizationStack->GetValue(key);
    // The last of these is a backslash followed by an n, two characters and not a line break.
    for (const char* lineBreak : {"<br/>", "<br>", R"(\n)"}) {
        StringExtensions::ReplaceAll(text, lineBreak, "\n");
    }
    return uppercase ? StringExtensions::Uppercase(text) : text;
}

// Else one that begins with a name in Arabic or Hebrew would run from the right, as the name does.
std::string LocalizationService::FromLeft(std::string sentence) {
    constexpr std::string_view markOfLeft = "\u200E";
    for (std::size_t at = 0; at < sentence.size();) {
        // Next moves the position on by a whole character. The first one that is not plain puts a
        // single mark in front and ends the search; a sentence of plain ones comes back unchanged.
        if (!Letters::IsPlain(Utf8::Next(sentence, at))) return sentence.insert(0, markOfLeft);
    }
    return sentence;
}

bool LocalizationService::HasChatPack(std::string_view id) const {
    return chatPackLocalizationConfig.TryGetLocalizationId(id).has_value();
}

std::string LocalizationService::GetLocalizedChatPackTitle(const ChatPackStoreData* data) const {
    if (!data) return {};
    const auto id = chatPackLocalizationConfig.TryGetLocalizationId(data->_id);
    // An id "animals" would look up "chat_pack_animals_title".
    return id ? GetString(fmt::format("chat_pack_{}_title", *id)) : data->name;
}

std::string LocalizationService::GetLocalizedChatPackElement(const std::string& message) const {
    const ChatPackNameParser::Phrase phrase = ChatPackNameParser::Parse(message);
    const auto id = chatPackLocalizationConfig.TryGetLocalizationId(phrase.chatPackId);
    // For a pack without an id the whole message comes back as it was, not just its parsed
    // element.
    return id ? GetString(fmt::format("chat_pack_{}.{}", *id, phrase.elementId)) : message;
}

// --- Languages

void LocalizationService::UpdateLocalizationStack(const std::string& language) {
    SetLocalizationStack(language);
}

void LocalizationService::SetLocalizationStack(std::string_view code) {
    const auto known = std::ranges::find(localizationStacks, code, &LocalizationStack::LanguageCode);
    const Ref<LocalizationStack> stack = known == localizationStacks.end() ? localizationStacks[0] : *known;
    // Choosing the current language again raises no event. The same goes for an unknown code while
    // English is on.
    if (stack == currentLocalizationStack) return;
    // Comes before the event, because listeners look up their new texts through this stack.
    currentLocalizationStack = stack;
    OnLocalizationUpdate.Raise();
    Log::Info("LocalizationManager: Set localization to {}", stack->LanguageCode());
}

// --- What the server changes

void LocalizationService::OnServersUrlFetchedHandler(const std::string& assetsUrl) {
    Log::Info("*OnServersUrlFetchedHandler - {}", assetsUrl);
    TryToFetchLocalizationFromServer();
}

void LocalizationService::TryToFetchLocalizationFromServer() {
    if (!currentLocalizationStack || !networkService) return;
    // Keeps the stack that was current at the request. The player may change the language before
    // the answer arrives, and the patch still belongs to the one that was asked for.
    const auto take = [this, stack = currentLocalizationStack](bool isUsable, const std::string& json) {
        if (isUsable) return ParseResponse(json, *stack);
        Log::Warning("LocalizationManager: There is no localization patch for [{}]", stack->LanguageCode());
    };
    networkService->GetLocalizationPatch(currentLocalizationStack->LanguageCode(), {this, take});
}

std::string LocalizationService::GetFileName(std::string_view localizationType,
                                             const LocalizationStack& stack) {
    return fmt::format("localization_{}_{}.json", localizationType, stack.LanguageCode());
}

void LocalizationService::ParseResponse(std::string_view json, LocalizationStack& stack) {
    const LocalizationStack::Texts patch = LocalizationJSONParser::FromJSON(json);
    // An answer without usable texts changes nothing and raises no event.
    if (patch.empty()) return;
    stack.MergePatch(patch);
    // A patch for a language that is no longer current stays in its stack until that language is
    // chosen again, and needs no refresh now.
    if (&stack == currentLocalizationStack.Get()) OnLocalizationUpdate.Raise();
    Log::Info("LocalizationManager: Localization parse response success for [{}] with json [{}]",
              stack.LanguageCode(), json);
}
