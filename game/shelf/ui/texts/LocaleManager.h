#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <cstdint>
#include <map>
#include <string>

// The language of the texts that come from one table.
class Locale {
public:
    enum class LanguageFolders : std::uint8_t { ru, en, de, sv, es }; // the table's columns after the key

    static inline LanguageFolders LocaleFolder = LanguageFolders::en;

    // A text that is not there shows its key: "<menu_play>".
    static std::string GetLocalized(const std::string& key);
};

// Texts from a table with a column for each language. The game's own texts are those of LocalizationService.
class LocaleManager : public Component {
public:
    static inline Event<> OnLocalized;

    static LocaleManager& instance(); // made when it is first asked for, and kept from scene to scene

    std::map<std::string, std::string> mainTexts;
    std::string mainTextsAsset; // the table itself

    void SetLocale(int locale);
    void SetInitialLocale(); // that of the phone

    void Fields(FieldList& f) override;
};
