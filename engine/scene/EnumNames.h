#pragma once
#include <array>
#include <cstddef>
#include <optional>
#include <string_view>
#include <utility>

// The names of an enumeration's values, as they stand in the code: for templates, logs and the diagnostics.
// Works for values from 0 to 127.
template<class Enum>
class EnumNames {
public:
    static constexpr std::string_view Of(Enum value) {
        const auto index = static_cast<std::size_t>(value);
        return index < count ? names[index] : std::string_view();
    }
    static constexpr std::optional<Enum> Find(std::string_view name) {
        for (std::size_t i = 0; i < count; ++i) {
            if (!name.empty() && names[i] == name) return static_cast<Enum>(i);
        }
        return std::nullopt;
    }

private:
    static constexpr std::size_t count = 128;

    // The compiler writes a named value as "... value = Suit::Hearts]" and any other as "... = (Suit)7]".
    template<Enum value>
    static constexpr std::string_view Name() {
        std::string_view text = __PRETTY_FUNCTION__;
        text.remove_suffix(1);
        const std::size_t start = text.find_last_of(":)= ");
        return text[start] == ':' ? text.substr(start + 1) : std::string_view();
    }
    template<std::size_t... indexes>
    static constexpr std::array<std::string_view, count> All(std::index_sequence<indexes...>) {
        return {Name<static_cast<Enum>(indexes)>()...};
    }

    static constexpr std::array<std::string_view, count> names = All(std::make_index_sequence<count>());
};
