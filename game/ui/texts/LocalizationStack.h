#pragma once
#include <map>
#include <string>
#include <string_view>

// All texts of one language by their keys. What the server changes comes on top.
class LocalizationStack {
public:
    using Texts = std::map<std::string, std::string, std::less<>>;

    explicit LocalizationStack(std::string_view languageCode) : LanguageCode(languageCode) {}

    const std::string LanguageCode; // "en-US"

    // Reads assets/texts/en-US.json when its language is first chosen.
    void InitializeDictionary();

    // A key without a text is its own text.
    std::string GetValue(std::string_view key) const;

    void MergePatch(const Texts& patch);

    // The texts of such a file. Throws if it is none.
    static Texts Parse(std::string_view json);

private:
    Texts localizationDictionary;
    bool isInitialized = false;
};
