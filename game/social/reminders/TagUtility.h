#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

enum class TagType : std::uint8_t { Open, Close };
enum class PairTagType : std::uint8_t { Simple };

class TagTypeUtility {
public:
    static constexpr std::string_view openTag = "<{0}>";
    static constexpr std::string_view closeTag = "</{0}>";
    static constexpr std::array items = {openTag, closeTag};

    static constexpr std::string_view ToString(TagType type) { return items[static_cast<std::size_t>(type)]; }
};

class PairTagTypeUtility {
public:
    static constexpr std::string_view simple = "<{0}:{1}>";

    static constexpr std::string_view ToString(PairTagType) { return simple; }
};

// Finds, reads and replaces what texts carry in angle brackets: <b>, </b> and <room:Hawaii>.
//
// A tag's name may be a regular expression, and none stands for any tag. With it, all between an angle
// bracket and the next closing one counts as a tag.
class TagUtility {
public:
    using Tag = std::optional<std::string_view>;

    static std::string GetTagPattern(std::string_view formatString, Tag tag, Tag value = {});
    static std::string GetTagPattern(TagType type, Tag tag) {
        return GetTagPattern(TagTypeUtility::ToString(type), tag);
    }
    static std::string GetTagPattern(PairTagType type, Tag tag, Tag value) {
        return GetTagPattern(PairTagTypeUtility::ToString(type), tag, value);
    }

    // Of the first such tag: "Hawaii" for "room". None if there is none.
    static std::optional<std::string> TryGetTagValue(std::string_view input, std::string_view tag);

    static bool ContainsTag(std::string_view formatString, std::string_view input, Tag tag);
    static bool ContainsTag(TagType type, std::string_view input, Tag tag) {
        return ContainsTag(TagTypeUtility::ToString(type), input, tag);
    }

    // "$1" and the like in the replacement stand for parts of the tag.
    static std::string ReplaceTag(std::string_view input, const std::string& tagPattern,
                                  const std::string& replacement);
    static std::string ReplaceTag(std::string_view input, std::string_view formatString, Tag tag,
                                  const std::string& replacement) {
        return ReplaceTag(input, GetTagPattern(formatString, tag), replacement);
    }
    static std::string ReplaceTag(TagType type, std::string_view input, Tag tag,
                                  const std::string& replacement) {
        return ReplaceTag(input, GetTagPattern(type, tag), replacement);
    }

    static std::string ReplaceAllTags(std::string_view input, Tag tag, const std::string& replacement);
    static std::string RemoveAllTags(std::string_view input, Tag tag = {}) {
        return ReplaceAllTags(input, tag, {});
    }
};
