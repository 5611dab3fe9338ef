/*
 * Turns a JSON object into a map of texts by key, and such a map back into JSON. In both
 * directions a line break inside a text stands for a step between the elements of a list.
 */
#include "game/ui/texts/LocalizationJSONParser.h"

#include "engine/text/Json.h"
#include "game/basics/StringExtensions.h"

namespace {

std::string TextOf(const Json& value) {
    // A number or a nested object becomes an empty text, which FromJSON then leaves out.
    if (!value.IsText()) return {};
    const std::string written = value.Print();
    std::string text = written.substr(1, written.size() - 2); // without its quotes
    StringExtensions::ReplaceAll(text, R"(\")", "\"");
    StringExtensions::ReplaceAll(text, R"(\\n)", "\n");
    return text;
}

std::string LinesOf(const Json& value) {
    if (!value.IsList()) return TextOf(value);
    std::string text;
    for (const Json& line : value.Elements()) {
        // Compares addresses, not contents, so a line equal to the first still gets its break.
        if (&line != &value.Elements().front()) text += '\n';
        text += TextOf(line);
    }
    return text;
}

}

LocalizationStack::Texts LocalizationJSONParser::FromJSON(std::string_view json) {
    const Json patch = Json::Parse(json);
    LocalizationStack::Texts texts;
    for (const Json::Member& member : patch.Members()) {
        std::string text = LinesOf(member.value);
        if (!member.name.empty() && !text.empty()) texts.emplace(member.name, std::move(text));
    }
    return texts;
}

std::string LocalizationJSONParser::ToJSON(const LocalizationStack::Texts& texts) {
    std::string json = "{";
    for (const auto& [key, text] : texts) {
        std::string lines = text;
        StringExtensions::ReplaceAll(lines, "\"", R"(\")");
        // Has to follow the escaping of quotes, or the quotes put in here would be escaped too. A
        // text of the lines a and b becomes a","b, and the next two steps make it ["a","b"].
        StringExtensions::ReplaceAll(lines, "\n", R"(",")");
        lines = '"' + lines + '"';
        if (text.find('\n') != text.npos) lines = '[' + lines + ']';
        if (json.size() > 1) json += ',';
        json += '"' + key + "\": " + lines;
    }
    return json + '}';
}
