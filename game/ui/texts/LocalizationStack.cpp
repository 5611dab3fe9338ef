/*
 * Keeps one table of texts per language, read from a JSON file at the first lookup. GetValue and
 * Has bring the key into its normal form and go through Find, which fills the table if needed.
 * MergePatch writes over single entries, and they last until the table is read again.
 */
#include "game/ui/texts/LocalizationStack.h"

#include "engine/store/Files.h"
#include "engine/text/Json.h"
#include "engine/text/Log.h"
#include "game/basics/StringExtensions.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>
#include <cctype>
#include <unordered_map>

namespace {

// Signs such as + and $ are none of these.
constexpr std::string_view punctuation = "!\"#%&'()*,-./:;?@[\\]_{}";

std::filesystem::path FileOf(std::string_view languageCode) {
    return Files::ResourceFolder() / "texts" / fmt::format("{}.json", languageCode);
}

// Turns " Menu_Close " into "menu_close". Keys in the files and in patches are stored as they are
// written, so they must already have this form to be found.
std::string Normalized(std::string_view key) {
    std::string normalized(StringExtensions::Trim(key));
    std::ranges::transform(normalized, normalized.begin(), [](unsigned char c) { return std::tolower(c); });
    return normalized;
}

// Amounts and the like go the same way to the screen, and have no translation.
bool IsForReading(std::string_view key) {
    // One character that is no space, digit or listed punctuation is enough. So "12:30" is not for
    // reading, but "12 pts" is, and so is "$5".
    return std::ranges::any_of(key, [](unsigned char c) {
        return !std::isspace(c) && !std::isdigit(c) &&
               punctuation.find(static_cast<char>(c)) == punctuation.npos;
    });
}

}

Ref<LocalizationStack> LocalizationStack::Load(std::string_view languageCode) {
    // Never deleted, so the stacks last until the program ends. A language code gives the same
    // stack each time, and a patch merged into it is seen by everyone who loaded it.
    static auto& loaded = *new std::unordered_map<std::string, Own<LocalizationStack>>;
    Own<LocalizationStack>& stack = loaded[std::string(languageCode)];
    if (!stack) {
        stack.reset(new LocalizationStack(languageCode));
        stack->isStandIn = !std::filesystem::exists(FileOf(languageCode));
    }
    return stack.get();
}

std::string LocalizationStack::LanguageLocalizedTitle() const {
    return LocalizationService::I->GetString("language_pop_up_point_" + LanguageCode());
}

void LocalizationStack::InitializeDictionary() {
    // Set even if the file turns out to be missing, so that a failed read is not repeated at every
    // lookup.
    isInitialized = true;
    localizationDictionary.clear();
    // A missing file counts as empty text. The table then stays empty, and each key is shown as
    // its own text.
    const Json table = Json::Parse(Files::Read(FileOf(LanguageCode())).value_or(""));
    if (!table.IsObject()) Log::Error("There are no texts for {}", LanguageCode());
    for (const Json::Member& text : table.Members()) {
        localizationDictionary.emplace(text.name, text.value.Text());
    }
}

std::string LocalizationStack::GetValue(std::string_view key) {
    const std::string normalized = Normalized(key);
    if (const std::string* text = Find(normalized)) return *text;
    if (IsForReading(key)) Log::Warning("<color=red>>NO LOCALIZATION FOR : [{}]</color>", normalized);
    // Gives back the key as the caller wrote it, with its capitals and spaces, since it may be a
    // plain text and not a key.
    return std::string(key);
}

bool LocalizationStack::Has(std::string_view key) {
    return Find(Normalized(key)) != nullptr;
}

const std::string* LocalizationStack::Find(std::string_view normalizedKey) {
    if (!isInitialized) InitializeDictionary();
    const auto found = localizationDictionary.find(normalizedKey);
    return found == localizationDictionary.end() ? nullptr : &found->second;
}

void LocalizationStack::MergePatch(const Texts& patch) {
    // The file has to be read before the patch goes in. Otherwise the first lookup would read it
    // later and clear the patch away.
    if (!isInitialized) InitializeDictionary();
    for (const auto& [key, text] : patch) localizationDictionary[key] = text;
}
