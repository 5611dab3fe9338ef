/*
 * Builds regular expressions from tag formats, then searches or replaces with them. GetTagPattern
 * fills in a name and a value, or a wildcard group where one is left out.
 */
#include "game/social/reminders/TagUtility.h"

#include "game/basics/StringExtensions.h"

#include <regex>

namespace {

constexpr std::string_view anySymbolPattern = "(.*?)";

using Match = std::match_results<std::string_view::const_iterator>;

Match Find(std::string_view input, const std::string& pattern) {
    Match match;
    std::regex_search(input.begin(), input.end(), match, std::regex(pattern));
    return match;
}

}

std::string TagUtility::GetTagPattern(std::string_view formatString, Tag tag, Tag value) {
    return StringExtensions::Format(formatString,
                                    {tag.value_or(anySymbolPattern), value.value_or(anySymbolPattern)});
}

// The value is the first group of the match, so the tag's name must not contain a group itself.
// The text is copied out, since a match only points into the input.
std::optional<std::string> TagUtility::TryGetTagValue(std::string_view input, std::string_view tag) {
    const Match match = Find(input, GetTagPattern(PairTagType::Simple, tag, {}));
    return match.empty() ? std::nullopt : std::optional(match.str(1));
}

bool TagUtility::ContainsTag(std::string_view formatString, std::string_view input, Tag tag) {
    return !Find(input, GetTagPattern(formatString, tag)).empty();
}

std::string TagUtility::ReplaceTag(std::string_view input, const std::string& tagPattern,
                                   const std::string& replacement) {
    return std::regex_replace(std::string(input), std::regex(tagPattern), replacement);
}

// Opening tags go first, then closing ones. Without a tag name the first pass already takes both,
// because the wildcard also matches a slash and a name.
std::string TagUtility::ReplaceAllTags(std::string_view input, Tag tag, const std::string& replacement) {
    return ReplaceTag(TagType::Close, ReplaceTag(TagType::Open, input, tag, replacement), tag, replacement);
}
