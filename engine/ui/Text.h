#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/IContent.h"
#include "engine/ui/TextLayout.h"

#include <cstdint>
#include <fmt/format.h>
#include <glm/vec2.hpp>
#include <iterator>
#include <string>
#include <string_view>

// A text in its object's rectangle. What does not fit shrinks to 75 percent, but never below 28 units, then
// takes more lines, then ends with an ellipsis. In a rectangle without a size it has all the room it wants.
//
// Parts of it can have a colour, and can be links: "Read our
// <link=terms><color=#DDA84A>terms</color></link>".
class Text : public Graphic, public IContent {
public:
    std::string text;
    TextStyle style;
    TextLayout::Across align = TextLayout::Across::Center;
    TextLayout::Upright vertical = TextLayout::Upright::Middle;
    bool wraps = false;     // takes another line rather than shrink
    bool isPlain = false;   // shows tags as they are written: names of players, what somebody types
    bool hasShadow = false; // for text that lies on bare cloth or on a picture

    Text();

    void SetStyle(std::string_view name) { style = TextStyle::Named(name); }

    // Sets the text without asking for memory: for numbers that count in every frame.
    template<class... Args>
    void Print(fmt::format_string<Args...> format, Args&&... args) {
        text.clear();
        fmt::format_to(std::back_inserter(text), format, std::forward<Args>(args)...);
    }

    // The size that it wants, now.
    float ContentWidth() override;
    float ContentHeight(float width) override;

    // Where a character stands, in the object's own space. The index counts the text's bytes, tags included;
    // the one after the last gives the place where typing goes on.
    Rect CharacterPlace(std::size_t index);
    std::size_t CharacterAt(glm::vec2 ownPoint);
    // The name of the link under a point of the object's own space; empty if there is none.
    std::string_view LinkAt(glm::vec2 ownPoint);

    void Fields(FieldList& f) override;

protected:
    bool IsOutdated() override;
    void Draw(Brush& brush) override;

private:
    const TextLayout& Layout();

    TextLayout layout;
};
