#pragma once
#include "engine/ui/Alignment.h"
#include "engine/ui/TextStyle.h"

#include <fmt/format.h>
#include <iterator>
#include <string>
#include <string_view>

// What a text says, and how it lies in its rectangle. What does not fit shrinks to 75 percent, but never
// below 28 units, then takes one more line, then ends with an ellipsis.
//
// Parts of it can have a colour, and can be links: "Read our <link=terms><color=brass>terms</color></link>."
struct TextContent {
    std::string text;
    TextStyle style;
    Across align = Across::Center;
    Upright vertical = Upright::Middle;
    bool wraps = false;   // takes as many lines as there is room for, rather than shrink
    bool isPlain = false; // shows tags as they are written: names of players, what somebody types

    void SetStyle(std::string_view name) { style = TextStyle::Named(name); }

    // Sets the text without asking for memory: for numbers that count in every frame.
    template<class... Args>
    void Print(fmt::format_string<Args...> format, Args&&... args) {
        text.clear();
        fmt::format_to(std::back_inserter(text), format, std::forward<Args>(args)...);
    }

    bool operator==(const TextContent&) const = default;

    void Fields(FieldList& f);
};
