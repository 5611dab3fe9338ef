#pragma once
#include "game/ui/texts/LocalizationStack.h"

// The format in which the server sends corrected texts: an object with a member for each. A text of several
// lines may be a list of them.
//
//     {"menu_dialog_close": "Pronto", "news": ["Olá!", "Há uma sala nova."]}
//
// It is a little older than our use of JSON: a line break is written "\\n", and other escapes stay as they
// are written, except those of quotes and letters.
class LocalizationJSONParser {
public:
    // Empty for what is no such object.
    static LocalizationStack::Texts FromJSON(std::string_view json);
    static std::string ToJSON(const LocalizationStack::Texts& texts);
};
