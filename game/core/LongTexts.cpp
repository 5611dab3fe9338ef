/*
 * Lengthens texts for a trial and puts them back. Each change starts from the remembered
 * originals, so lengthening twice does not add up.
 */
#include "game/core/LongTexts.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

#include <cctype>

namespace {

// Doubles each third letter, so that words stay words and break where they did.
std::string Longer(const std::string& text) {
    std::string longer;
    int letters = 0;
    for (const char letter : text) {
        longer += letter;
        const bool isLetter = std::isalpha(static_cast<unsigned char>(letter));
        // The second of each three letters is doubled, in lower case: "Table" becomes "Taablee".
        // Other characters are not counted.
        if (isLetter && ++letters % 3 == 2) longer += static_cast<char>(std::tolower(letter));
    }
    return longer;
}

}

void LongTexts::Lengthen(bool isLong) {
    for (const Shortened& each : changed) {
        // A text may have been destroyed since.
        if (each.text) each.text->text = each.original;
    }
    changed.clear();
    if (!isLong) return;
    for (const Ref<Text>& text : Object().GetAllDown<Text>(true)) {
        changed.push_back({text, text->text});
        text->text = Longer(text->text);
    }
}

void LongTexts::Fields(FieldList& f) {
    f.Action("Lengthen", &LongTexts::Lengthen);
}
