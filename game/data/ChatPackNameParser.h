#pragma once
#include <string>
#include <string_view>

// What players say to each other at the table travels as the id of a phrase: its chat pack's, and its own in
// the pack, as in "pack.07".
class ChatPackNameParser {
public:
    struct Phrase {
        std::string chatPackId;
        std::string elementId;
    };

    static Phrase Parse(std::string_view message);
    static std::string Encode(std::string_view chatPackId, int elementIndex);
};
