#include "game/ui/texts/LocalizationStack.h"

#include "engine/store/Files.h"
#include "engine/text/Json.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

namespace {

constexpr std::string_view space = " \t\r\n";

// As keys are stored: in small letters, without space around them.
std::string Normalized(std::string_view key) {
    const std::size_t start = key.find_first_not_of(space);
    if (start == std::string_view::npos) return {};
    std::string normalized(key.substr(start, key.find_last_not_of(space) - start + 1));
    std::ranges::transform(normalized, normalized.begin(), [](unsigned char c) { return std::tolower(c); });
    return normalized;
}

// Amounts and the like are shown through the same texts, and have no translation.
bool IsForReading(std::string_view key) {
    return std::ranges::any_of(
        key, [](unsigned char c) { return !std::isspace(c) && !std::isdigit(c) && !std::ispunct(c); });
}

// A text, or the lines of one.
std::string TextOf(const Json& value) {
    if (!value.IsList()) return value.Text();
    std::string text;
    for (const Json& line : value.Elements()) {
        if (&line != &value.Elements().front()) text += '\n';
        text += line.Text();
    }
    return text;
}

}

void LocalizationStack::InitializeDictionary() {
    if (isInitialized) return;
    isInitialized = true;
    const std::string file = "texts/" + LanguageCode + ".json";
    localizationDictionary = Parse(Files::Read(Files::ResourceFolder() / file).value_or(""));
}

std::string LocalizationStack::GetValue(std::string_view key) const {
    const auto found = localizationDictionary.find(Normalized(key));
    if (found != localizationDictionary.end()) return found->second;
    if (IsForReading(key)) Log::Info("NO LOCALIZATION FOR : [{}]", key);
    return std::string(key);
}

void LocalizationStack::MergePatch(const Texts& patch) {
    for (const auto& [key, text] : patch) localizationDictionary[key] = text;
}

LocalizationStack::Texts LocalizationStack::Parse(std::string_view json) {
    const Json table = Json::Parse(json);
    if (!table.IsObject()) throw std::invalid_argument("This is no table of texts.");
    Texts texts;
    for (const Json::Member& member : table.Members()) {
        std::string text = TextOf(member.value);
        if (!member.name.empty() && !text.empty()) texts.emplace(member.name, std::move(text));
    }
    return texts;
}
