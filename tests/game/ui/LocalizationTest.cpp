/*
 * Checks the texts from two sides: the language files, read straight from the resource folder, and
 * the service that hands them to labels. The first two tests compare keys and places in the files;
 * later ones change the language or patch a table and watch what labels and GetString give. The
 * service starts in English, and log lines from the setup are cleared, so a test counts just the
 * lines it caused. The last test concerns a separate table with one column for each language.
 */
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "engine/text/Json.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "game/core/AllClasses.h"
#include "game/data/DataService.h"
#include "game/data/SettingsData.h"
#include "game/services/Services.h"
#include "game/shelf/ui/texts/DropdownLocalization.h"
#include "game/shelf/ui/texts/LocaleManager.h"
#include "game/ui/dialogs/DialogsData.h"
#include "game/ui/texts/LocalizationHelper.h"
#include "game/ui/texts/LocalizationJSONParser.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/texts/LocalizedUIText.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <regex>
#include <set>

using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr std::array languages = {"en-US", "pt-BR", "es-ES", "es-MX"};

std::map<std::string, std::string> TextsOf(const std::string& language) {
    const Json table =
        Json::Parse(Files::Read(Files::ResourceFolder() / "texts" / (language + ".json")).value());
    std::map<std::string, std::string> texts;
    for (const Json::Member& member : table.Members()) {
        EXPECT_TRUE(texts.emplace(member.name, member.value.Text()).second) << member.name;
    }
    return texts;
}

std::set<std::string> PlacesIn(const std::string& text) {
    // From an opening brace to the next closing one. The result is a set, so order and repetition
    // do not matter: "{1} beats {0}, {0}" gives {0} and {1}, and a translation may turn them
    // around.
    const std::regex place("\\{[^}]*\\}");
    return {std::sregex_token_iterator(text.begin(), text.end(), place), std::sregex_token_iterator()};
}

// A player who reads English at first.
struct Localization : testing::Test {
    DataFolder folder;
    LogLines log;

    Localization() {
        AddAllClasses();
        Log::SetConsole(false);
        Services::Add<IDataService>(Make<DataService>());
        Services::Add<LocalizationService>(Make<LocalizationService>(Services::Get<IDataService>(), nullptr));
        log.lines.clear();
    }
    ~Localization() override { Services::Clear(); }

    static LocalizationService& Service() { return *LocalizationService::I; }
    static void Choose(const char* language) {
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
    }
    static Text& Label(const char* text, const char* key = "") {
        SceneObject& object = SceneObject::New("label");
        // Switched off while it is put together, so that the text and the key are both there when
        // the components first become active. With an empty key the text itself serves as the key.
        object.SetActive(false);
        object.Add<Text>().text = text;
        object.Add<LocalizedUIText>().localizationKey = key;
        object.SetActive(true);
        return *object.Get<Text>();
    }
};

}

TEST_F(Localization, has_the_same_texts_with_the_same_places_in_every_language) {
    const auto english = TextsOf("en-US");
    for (const char* language : languages) {
        const auto texts = TextsOf(language);
        // With the same number of keys and each English key present, no language can have a key of
        // its own.
        EXPECT_EQ(texts.size(), english.size()) << language;
        for (const auto& [key, text] : english) {
            ASSERT_TRUE(texts.contains(key)) << language << ": " << key;
            EXPECT_EQ(PlacesIn(texts.at(key)), PlacesIn(text)) << language << ": " << key;
        }
    }
}

TEST_F(Localization, has_the_texts_of_every_dialog_and_of_every_view) {
    const auto texts = TextsOf("en-US");
    // Goes by number, so a type added after UpsellRoomTier10 is not looked at until this bound is
    // moved.
    for (int type = 0; type <= static_cast<int>(UniversalDialogType::UpsellRoomTier10); ++type) {
        const DialogContentProvider& content =
            DialogsData::GetDialogContent(static_cast<UniversalDialogType>(type));
        if (content.dialogType == UniversalDialogType::Error) continue;
        for (std::string_view key :
             {content.headerId, content.messageId, content.yesMessageId, content.noMessageId}) {
            EXPECT_TRUE(key.empty() || texts.contains(std::string(key))) << key;
        }
    }
    // Takes a value for a key if it consists of small letters and digits with at least one
    // underscore between them: menu_dialog_no counts, Close does not. The names are not anchored,
    // so an attribute such as subtitle matches by its ending.
    const std::regex keys(R"re((?:text|title|message|hint|localizationKey)="([a-z0-9]+(?:_[a-z0-9]+)+)")re");
    int found = 0;
    for (const char* assets : {"views", "scenes"}) {
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(Files::ResourceFolder() / assets)) {
            if (!file.is_regular_file()) continue;
            const std::string xml = Files::Read(file.path()).value();
            for (std::sregex_iterator key(xml.begin(), xml.end(), keys), end; key != end; ++key, ++found) {
                EXPECT_TRUE(texts.contains((*key)[1])) << file.path() << ": " << (*key)[1];
            }
        }
    }
    // Without this the test would also pass if the pattern no longer matched anything.
    EXPECT_GT(found, 0);
}

TEST_F(Localization, finds_a_text_by_its_key_in_any_letters_and_tells_of_a_missing_one) {
    EXPECT_EQ(Service().GetString(" Menu_Dialog_Close\r\n"), "Close");
    EXPECT_EQ(Service().GetString("menu_dialog_close", true), "CLOSE");
    // An amount comes back as it is, without a line in the log. The two unknown texts below come
    // back as well, but the log has two lines afterwards.
    EXPECT_EQ(Service().GetString("1,250 (50%)"), "1,250 (50%)");
    EXPECT_THAT(log.lines, IsEmpty());
    EXPECT_EQ(Service().GetString("No such Text"), "No such Text");
    EXPECT_EQ(Service().GetString("+5"), "+5");
    EXPECT_THAT(log.lines, SizeIs(2));
}

TEST_F(Localization, puts_values_into_their_places_and_leaves_alone_what_stands_in_them) {
    Service().CurrentLocalizationStack().MergePatch({{"odd", "{1}, {0}, {2} {x} {0"}, {"two", "one<br>two"}});
    // {0} takes "{1}" and {1} takes 5. The {1} that came in as a value is not filled again, {2}
    // has no value, {x} is no number and {0 is not closed, so all of these stay.
    EXPECT_EQ(Service().GetString("odd", "{1}", 5), "5, {1}, {2} {x} {0");
    EXPECT_EQ(Service().GetString("two"), "one\ntwo");
    EXPECT_EQ(Service().GetString("menu_dialog_rematch_message", std::string("<br>")),
              "<br> wants to play again.");
}

// The name alone would make it run from the right.
TEST_F(Localization, a_sentence_that_begins_with_a_name_in_hebrew_runs_from_the_left) {
    const std::string sentence = Service().GetString("menu_dialog_challenge_invite_header", "דוד");
    EXPECT_TRUE(sentence.starts_with("\u200E")) << sentence;
    EXPECT_NE(sentence.find("דוד"), std::string::npos);
}

TEST_F(Localization, one_point_is_not_written_as_several) {
    Text& unit = Label("label_points");
    const std::pair<const char*, std::array<const char*, 3>> cases[] = {
        {"en-US", {"points", "point", "points"}}, {"es-MX", {"puntos", "punto", "puntos"}}};
    for (const auto& [language, texts] : cases) {
        Choose(language);
        for (const int count : {0, 1, 2}) {
            unit.Object().Get<LocalizedUIText>()->CountAs(count);
            EXPECT_EQ(unit.text, texts[static_cast<std::size_t>(count)]);
        }
    }
}

TEST_F(Localization, a_change_of_language_reaches_every_label_once) {
    Text& byKey = Label("", "menu_dialog_no");
    Text& byText = Label("menu_dialog_yes");
    Text& hidden = Label("menu_dialog_close");
    hidden.Object().SetActive(false);
    Text& filled = Label("menu_dialog_close");
    // Overwritten after it was translated, so the label no longer shows its own translation and a
    // change of language must leave it alone.
    filled.text = "3";
    Text& name = Label("Maria");
    EXPECT_EQ(byKey.text + byText.text + hidden.text, "NoYesClose");

    struct Counter : Component {
        int changes = 0;
        void Count() { ++changes; }
    };
    Counter& counter = SceneObject::New("counter").Add<Counter>();
    Service().OnLocalizationUpdate.Add(&counter, &Counter::Count);
    Choose("pt-BR");
    // The same language again tells nobody anything, hence one change and not two.
    Choose("pt-BR");
    EXPECT_EQ(counter.changes, 1);
    EXPECT_EQ(byKey.text + byText.text + hidden.text, "NãoSimFechar");
    EXPECT_EQ(filled.text, "3");
    EXPECT_EQ(name.text, "Maria");

    Choose("xx");
    EXPECT_EQ(Service().CurrentLocalizationStack().LanguageCode(), "en-US");
    byKey.Object().Get<LocalizedUIText>()->ReinitializeLocalization("menu_play_vs_robot_ai_level_3");
    EXPECT_EQ(byKey.text, LocalizationHelper::GetLocalizedAiName(Difficulty::Guru));
    // The names of the levels do not tell what a robot is called: Master is shown as "Easy robot".
    EXPECT_EQ(LocalizationHelper::GetLocalizedAiName(Difficulty::Master), "Easy robot");
}

TEST_F(Localization, takes_over_what_the_server_changes_in_the_language_that_was_asked_for) {
    Text& label = Label("menu_dialog_close");
    LocalizationStack& english = Service().CurrentLocalizationStack();
    // Loaded while English is on. It has to be the very object the service turns to later, or the
    // patch would be lost at the change of language.
    LocalizationStack& portuguese = *LocalizationStack::Load("pt-BR");
    const char* patch =
        R"({"news": ["Olá!", "Há uma \"sala\" nova."], "empty": "", "news": "old", "number": 3,
        "menu_dialog_close": "Pronto", "written": "a\\nb", "older": "a\nb", "letter": "\u00e9"})";
    // The first news wins over the second, and its lines are joined. An empty text and a number
    // are passed over, so their keys are absent afterwards.
    Service().ParseResponse(patch, portuguese);
    EXPECT_EQ(label.text, "Close");
    Choose("pt-BR");
    EXPECT_EQ(label.text, "Pronto");
    EXPECT_EQ(Service().GetString("menu_dialog_no"), "Não");
    EXPECT_EQ(portuguese.GetValue("news"), "Olá!\nHá uma \"sala\" nova.");
    // In the patch this one has two backslashes and is stored as a real line break. The one with a
    // single backslash is stored as a backslash and an n, and GetString breaks the line there.
    EXPECT_EQ(portuguese.GetValue("written"), "a\nb");
    EXPECT_EQ(portuguese.GetValue("older"), R"(a\nb)");
    EXPECT_EQ(Service().GetString("older"), "a\nb");
    EXPECT_EQ(portuguese.GetValue("letter"), "é");
    EXPECT_FALSE(portuguese.Has("empty") || portuguese.Has("number"));

    Choose("en-US");
    log.lines.clear();
    // An answer that is no JSON leaves the table as it was and costs one line in the log.
    Service().ParseResponse("<html>", english);
    EXPECT_THAT(log.lines, SizeIs(1));
    EXPECT_EQ(label.text, "Close");
    Service().ParseResponse(R"({"menu_dialog_close": "Done"})", english);
    EXPECT_EQ(label.text, "Done");

    const LocalizationStack::Texts texts{{"a", "say \"hi\""}, {"b", "one\ntwo"}};
    EXPECT_EQ(LocalizationJSONParser::FromJSON(LocalizationJSONParser::ToJSON(texts)), texts);
}

TEST_F(Localization, the_chosen_language_is_the_one_that_is_on) {
    Choose("es-ES");
    SceneObject& dialog = Template::Load("dialogs/LanguageSettingsDialog")->Create();
    SceneObject& choices = *dialog.Find("card/extra/languages");
    const auto chosen = [&] { return choices.Get<ToggleGroup>()->Chosen()->Object().name; };
    EXPECT_EQ(chosen(), "es");
    EXPECT_EQ(choices.Find("mx/languageName")->Get<Text>()->text, "Español (México)");
    choices.Find("mx")->Get<Toggle>()->SetValue(true);
    EXPECT_EQ(chosen(), "mx");
    EXPECT_EQ(dialog.Find("card/title")->Get<Text>()->text, "Idioma");
    EXPECT_EQ(Service().CurrentLocalizationStack().LanguageCode(), "es-MX");
    Frames::Run(0.1);
    // After going off and on again, the group must show the language chosen last, not the one from
    // when the dialog was made.
    choices.SetActive(false);
    choices.SetActive(true);
    EXPECT_EQ(chosen(), "mx");
}

TEST_F(Localization, phrases_are_translated_if_the_game_knows_their_pack) {
    ChatPackStoreData pack;
    pack._id = "kind-words";
    pack.name = "Words";
    EXPECT_EQ(Service().GetLocalizedChatPackTitle(&pack), "Kind words");
    EXPECT_EQ(Service().GetLocalizedChatPackElement("kind-words.03"), "So close!");
    pack._id = "new-words";
    // For a pack the tables do not know, the title falls back to the name of the pack and a phrase
    // to its own key.
    EXPECT_EQ(Service().GetLocalizedChatPackTitle(&pack), "Words");
    EXPECT_EQ(Service().GetLocalizedChatPackElement("new-words.03"), "new-words.03");
    EXPECT_EQ(Service().GetLocalizedChatPackTitle(nullptr), "");
}

TEST_F(Localization, a_table_with_a_column_for_each_language_is_read_by_line) {
    LocaleManager& manager = LocaleManager::instance();
    // The first cell of each line is empty and the key stands in the second. Lines end with or
    // without a carriage return, and doubled quotes become one. The row for stop has no English
    // cell, which gives an empty text, while an unknown key comes back in angle brackets.
    manager.mainTextsAsset = "\tkey\tru\ten\r\n\tplay\tIgrat\tPlay \"\"now\"\"\r\n\t\tx\ty\n\tstop\tStoi";
    manager.SetLocale(static_cast<int>(Locale::LanguageFolders::en));
    EXPECT_EQ(Locale::GetLocalized("play"), "Play \"now\"");
    EXPECT_EQ(Locale::GetLocalized("stop"), "");
    EXPECT_EQ(Locale::GetLocalized("leave"), "<leave>");
}
