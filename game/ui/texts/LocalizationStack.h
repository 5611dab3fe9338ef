#pragma once
#include "engine/scene/Asset.h"

#include <map>
#include <string>
#include <string_view>

// All texts of one language by their keys. What the server changes comes on top.
class LocalizationStack : public Asset {
public:
    using Texts = std::map<std::string, std::string, std::less<>>;

    // "en-US" is assets/texts/en-US.json. It is read when the first text is looked up.
    static Ref<LocalizationStack> Load(std::string_view languageCode);

    const std::string& LanguageCode() const { return ResourcePath(); }
    std::string LanguageLocalizedTitle() const; // "Português (Brasil)"

    // Forgets what the server has changed.
    void OnStart() { isInitialized = false; }
    void InitializeDictionary();

    // A key counts in any letter case, and without the space around it. One without a text is its own text,
    // and the log tells of it.
    std::string GetValue(std::string_view key);
    bool Has(std::string_view key);

    void MergePatch(const Texts& patch);

private:
    using Asset::Asset;

    const std::string* Find(std::string_view normalizedKey);

    Texts localizationDictionary;
    bool isInitialized = false;
};
