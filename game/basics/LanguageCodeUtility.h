#pragma once
#include <string>
#include <string_view>

// Which of the game's languages a phone's player is greeted in.
class LanguageCodeUtility {
public:
    static constexpr std::string_view ptBR = "pt-BR";
    static constexpr std::string_view enUS = "en-US";

    // Of the phone's language, as in "pt".
    static std::string GetCode(std::string_view language) {
        return std::string(language == "pt" ? ptBR : enUS);
    }
};
