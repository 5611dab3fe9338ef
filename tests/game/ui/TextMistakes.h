#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

#include <string>
#include <string_view>

// What a player could not read of what an object shows. Some buttons have a picture in place of a label.
inline std::string TextMistakes(const SceneObject& shown) {
    const auto isCut = [](Text& text) {
        std::string_view letters = text.text;
        while (letters.ends_with('>')) letters = letters.substr(0, letters.rfind('<')); // tags at its end
        std::size_t last = letters.find_last_not_of(" \n");
        while ((text.text[last] & 0xC0) == 0x80) --last; // where its last letter begins
        return text.CharacterPlace(last).size.x == 0;
    };
    std::string mistakes;
    for (const Ref<Text>& text : shown.GetAllDown<Text>()) {
        if (text->text.empty()) continue;
        if (text->text.find('_') != std::string::npos) {
            mistakes += text->text + " is no text\n";
        } else if (isCut(*text)) {
            mistakes += text->text + " is cut\n";
        }
    }
    return mistakes;
}
