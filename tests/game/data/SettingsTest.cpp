/*
 * Checks what the game keeps about the player and his phone: options, language, graphics quality,
 * advertising id, seen tutorials and offline records. Most tests change something, call Restart()
 * and look at what comes back, some after damaging the stored text in between. Where the phone
 * itself matters, a DesktopPhone or a class derived from it is put into the services to answer
 * with chosen values. Two tests need no storage and check the roman numbers of levels and the
 * order of chat packs.
 */
#include "engine/draw/Device.h"
#include "engine/services/DesktopPhone.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/services/Services.h"
#include "tests/LogLines.h"
#include "tests/game/data/PlayersPhone.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// With so much memory, in megabytes.
class SmallPhone : public DesktopPhone {
public:
    explicit SmallPhone(int memory) : memory(memory) {}
    int Memory() const override { return memory; }

private:
    int memory;
};

// Binary mode keeps the bytes as given. The stream is a temporary, so the file is written and
// closed by the end of the statement and can be read right after.
void PutFile(const std::filesystem::path& file, std::string_view bytes) {
    std::ofstream(file, std::ios::binary) << bytes;
}

}

TEST(Options, are_kept_with_every_change) {
    PlayersPhone phone;
    // Each row ties a stored key to its getter and setter and to its first value, so a new option
    // needs one more row.
    const struct {
        const char* key;
        bool (GeneralData::*is)() const;
        void (GeneralData::*set)(bool);
        bool isAtFirst;
    } options[] = {
        {"isMusicOn", &GeneralData::IsMusicOn, &GeneralData::SetMusicOn, true},
        {"isSoundOn", &GeneralData::IsSoundOn, &GeneralData::SetSoundOn, true},
        {"isAutoSort", &GeneralData::IsAutoSort, &GeneralData::SetAutoSort, true},
        {"isHints", &GeneralData::IsHints, &GeneralData::SetHints, true},
        {"isBoardCount", &GeneralData::IsBoardCount, &GeneralData::SetBoardCount, true},
        {"isTightLine", &GeneralData::IsTightLine, &GeneralData::SetTightLine, true},
        {"isAutomaticDraw", &GeneralData::IsAutomaticDraw, &GeneralData::SetAutomaticDraw, false},
        {"zezedaRiravPlayed", &GeneralData::ZezedaRiravPlayed, &GeneralData::SetZezedaRiravPlayed, false},
    };
    for (const auto& [key, is, set, isAtFirst] : options) {
        // The fallback of -1 equals neither false nor true, so this passes only if the first start
        // has already stored the option under its key.
        EXPECT_EQ(Preferences::Whole(key, -1), isAtFirst) << key;
        EXPECT_EQ((phone.data->Settings().General.*is)(), isAtFirst) << key;
        (phone.data->Settings().General.*set)(!isAtFirst);
        phone.Restart();
        EXPECT_EQ((phone.data->Settings().General.*is)(), !isAtFirst) << key;
    }
    // The loop has left this option switched on. During the tutorial match it reads as off all the
    // same.
    EXPECT_TRUE(phone.data->Settings().General.IsAutomaticDraw());
    Set(phone.data->Match().isTutorial, true);
    EXPECT_FALSE(phone.data->Settings().General.IsAutomaticDraw()) << "the first match teaches it";
}

TEST(Options, greet_the_player_in_the_phones_language_until_he_chooses) {
    PlayersPhone phone;
    Services::Add<IPhone>(Make<DesktopPhone>());
    auto& desktop = dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>());
    // No language has been chosen yet, so each restart asks the phone anew. "pt" becomes "pt-BR",
    // while "es" falls back to "en-US", although "es-MX" can be chosen by hand below.
    for (const auto& [language, code] : {std::pair("pt", "pt-BR"), std::pair("es", "en-US")}) {
        desktop.language = language;
        phone.Restart();
        EXPECT_EQ(phone.data->Settings().General.Language(), code);
    }
    phone.data->Settings().General.SetLanguage("es-MX");
    phone.Restart();
    EXPECT_EQ(phone.data->Settings().General.Language(), "es-MX");
}

TEST(Graphics, spare_a_phone_with_little_memory) {
    // The limit lies at 600 megabytes: 599 gives the lowest quality, 600 already the highest.
    for (const auto& [memory, quality] : {std::pair(599, 0), std::pair(600, Device::highestQuality)}) {
        Services::Clear();
        Services::Add<IPhone>(Make<SmallPhone>(memory));
        Device::SetQuality(1);
        // Constructing the object is what sets the quality, and it reads the memory from the phone
        // service, so that service has to be added first.
        const Graphics graphics;
        EXPECT_EQ(Device::Quality(), quality) << memory;
    }
}

TEST(AdvertisingId, stays_known_where_the_phone_does_not_tell_it) {
    struct Phone : DesktopPhone {
        std::string id;
        std::string AdvertisingId() const override { return id; }
    };
    PlayersPhone phone;
    auto& told = dynamic_cast<Phone&>(Services::Add<IPhone>(Make<Phone>()));
    AdvertisingIdData& advertising = phone.data->Settings().AdvertisingId;
    EXPECT_EQ(advertising.GetAdvertisingId(), "editor");
    // The order matters: "ad-1" is learned in the first round and has to be given again when the
    // phone tells nothing in the second.
    for (const char* id : {"ad-1", ""}) {
        told.id = id;
        EXPECT_EQ(advertising.GetAdvertisingId(), "ad-1");
    }
}

TEST(Levels, above_a_hundred_are_counted_in_roman_numbers) {
    // From 110 on, each full ten above a hundred counts one: 149 gives 4, written " IV", and 199
    // gives 9. From 200 on it stays at " X". The blank in front lets the text be added to a name
    // directly.
    const std::pair<int, const char*> levels[] = {{109, ""},    {110, " I"}, {119, " I"}, {149, " IV"},
                                                  {199, " IX"}, {200, " X"}, {350, " X"}};
    for (const auto& [level, postfix] : levels) EXPECT_EQ(OldUiFlow::LevelNamePostfix(level), postfix);
}

TEST(ChatPacks, are_in_the_order_they_tell) {
    ChatPackData packs;
    // Sized beforehand, because transform writes into existing elements and does not make the list
    // grow.
    std::vector<ChatPackStoreData> list(4);
    const std::pair<const char*, const char*> sent[] = {{"a", "10"}, {"b", "9"}, {"c", "10"}, {"d", "x"}};
    std::ranges::transform(sent, list.begin(), [](const auto& pack) {
        return ChatPackStoreData{._id = pack.first, .order = pack.second};
    });
    packs.SetChatPackData(list);
    std::string ids;
    for (const ChatPackStoreData& pack : packs.ChatPackList) ids += pack._id;
    // The order comes as text but is compared as a number, so 9 stands before 10, which comparing
    // text would turn round. "x" is no number and goes first. "a" and "c" are equal and keep the
    // order in which they came.
    EXPECT_EQ(ids, "dbac");
}

TEST(Tutorials, that_were_seen_are_remembered) {
    PlayersPhone phone;
    phone.data->Tutorial().Tutorial.Set(TutorialType::DominoTutorial, true);
    phone.data->Tutorial().Tutorial.Set(TutorialType::HiloHowToPlay, true);
    phone.data->Tutorial().Tutorial.Set(TutorialType::DominoTutorial, true); // again
    // Set() writes the file by itself, without a call to save. The repeated tutorial is listed
    // once, and the list holds the numbers of the types.
    EXPECT_EQ(Files::Read(phone.folder.path / "tutorial.txt"), R"({"complitedTutorial":[1,200]})");
    phone.Restart();
    EXPECT_TRUE(phone.data->Tutorial().Tutorial[TutorialType::HiloHowToPlay]);
    EXPECT_FALSE(phone.data->Tutorial().Tutorial[TutorialType::FirstEnterMainMenu]);

    // What a kill while it was written could have left behind.
    for (const char* damaged : {"", R"({"complitedTutorial":[1,2)"}) {
        // The second text still shows the 1 of the tutorial asked for below, but a list that is
        // cut off is not read in part.
        PutFile(phone.folder.path / "tutorial.txt", damaged);
        phone.Restart();
        EXPECT_FALSE(phone.data->Tutorial().Tutorial[TutorialType::DominoTutorial]) << damaged;
    }
    phone.data->Tutorial().Tutorial.Set(TutorialType::DominoTutorial, true);
    // Removes the file that the line above has just written. Without this the restart would find
    // the tutorial as seen.
    TutorialData::DeleteSave();
    phone.Restart();
    EXPECT_FALSE(phone.data->Tutorial().Tutorial[TutorialType::DominoTutorial]);
}

TEST(Tutorials, that_are_passed_stay_so) {
    PlayersPhone phone;
    EXPECT_TRUE(phone.data->Tutorial().IsNeedToSendTutorialAnalytics());
    phone.data->Tutorial().SetTutorialPassed(true);
    phone.Restart();
    EXPECT_TRUE(phone.data->Tutorial().IsTutorialPassed());
    EXPECT_FALSE(phone.data->Tutorial().IsNeedToSendTutorialAnalytics());
}

TEST(Records, that_are_damaged_are_empty_and_one_line_in_the_log) {
    PlayersPhone phone;
    phone.data->Player().firstName = "Ana";
    phone.data->Player().SaveOffline();
    phone.data->User().userId = "u7";
    phone.data->User().SaveOffline();
    // Both records were saved whole, and only now is one of them cut off, so the other shows that
    // damage does not spread.
    Secrets::SetText("PlayerData", R"({"firstName":"An)");
    // Collects from here on, so the count below covers the restart.
    const LogLines log;
    phone.Restart();
    EXPECT_EQ(
        std::ranges::count_if(log.lines, [](const auto& line) { return line.find("Not JSON") != line.npos; }),
        1);
    // Loaded once more after the lines were counted, to see what each record holds: the damaged
    // one is empty instead of keeping "Ana".
    phone.data->Player().LoadOffline();
    phone.data->User().LoadOffline();
    EXPECT_EQ(phone.data->Player().firstName, "");
    EXPECT_EQ(phone.data->User().userId, "u7") << "the others are whole";
}
