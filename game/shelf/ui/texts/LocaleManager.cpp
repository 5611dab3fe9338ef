/*
 * Fills a map from key to text out of one column of a CSV table, and looks texts up in it.
 * SetInitialLocale takes the language from the phone and hands it to SetLocale, which rebuilds the
 * map and raises OnLocalized when it is complete. The map starts empty, so a lookup before that
 * gives the key in angle brackets.
 */
#include "game/shelf/ui/texts/LocaleManager.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/services/IPhone.h"
#include "game/services/Services.h"
#include "game/shelf/ui/texts/CSVReader.h"

#include <stdexcept>

namespace {

constexpr std::size_t keyColumn = 1;

// A language that is not among the enum's names falls back to en.
Locale::LanguageFolders ColumnOf(std::string_view language) {
    const auto column = EnumNames<Locale::LanguageFolders>::Find(language);
    return column.value_or(Locale::LanguageFolders::en);
}

}

std::string Locale::GetLocalized(const std::string& key) {
    const auto found = LocaleManager::instance().mainTexts.find(key);
    return found == LocaleManager::instance().mainTexts.end() ? "<" + key + ">" : found->second;
}

LocaleManager& LocaleManager::instance() {
    static Ref<LocaleManager> present;
    if (!present) {
        SceneObject& object = SceneObject::New("LocaleManager");
        Scenes::KeepAcrossLoads(object);
        present = &object.Add<LocaleManager>();
    }
    return *present;
}

void LocaleManager::SetLocale(int locale) {
    Locale::LocaleFolder = static_cast<Locale::LanguageFolders>(locale);
    const CSVReader::Grid grid = CSVReader::SplitCsvGrid(mainTextsAsset);
    // The languages follow the key in the order of the enum: en is 1, so its texts stand in column
    // 1 + 1 + 1 = 3.
    const std::size_t column = keyColumn + 1 + static_cast<std::size_t>(locale);
    mainTexts.clear();
    // The grid is indexed by column first, then by row. Row 0 is passed over, and a table too
    // narrow for the column leaves the map empty.
    for (std::size_t row = 1; column < grid.size() && row < grid[0].size(); ++row) {
        const std::string& key = grid[keyColumn][row];
        if (key.empty()) continue;
        // emplace does not overwrite an entry but reports it, which is how a repeated key is
        // noticed.
        if (!mainTexts.emplace(key, grid[column][row]).second) {
            throw std::invalid_argument("The table of texts has \"" + key + "\" twice.");
        }
    }
    OnLocalized.Raise();
}

void LocaleManager::SetInitialLocale() {
    const Ref<IPhone> phone = Services::Get<IPhone>();
    SetLocale(static_cast<int>(ColumnOf(phone ? phone->Language() : "")));
}

void LocaleManager::Fields(FieldList& f) {
    f("mainTextsAsset", mainTextsAsset);
}
