/*
 * Checks that secrets come back after a restart, while their values cannot be found in any file of
 * the data folder. The tests search the raw bytes, look at the permissions of the key file and
 * take that file away. Secrets and preferences are used side by side to show that neither touches
 * the other.
 */
#include "engine/store/Secrets.h"
#include "engine/store/Preferences.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Account {
    std::string userId;
    std::int64_t chips = 0;
    void Fields(FieldList& f) {
        f("userId", userId);
        f("chips", chips);
    }
};

std::string AllBytesIn(const std::filesystem::path& folder) {
    std::string bytes;
    // Each entry has to be a readable file, as the result is used unchecked.
    for (const auto& file : std::filesystem::directory_iterator(folder)) bytes += *Files::Read(file.path());
    return bytes;
}

}

TEST(Secrets, are_read_back_by_the_game_and_by_nobody_else) {
    const DataFolder folder;
    Secrets::SetText("token", "open-sesame");
    Secrets::Write("UserData", Account{"player-one", 1'000'000});
    Preferences::SetText("token", "plain");
    // Names may be seen, values may not. Finding "plain" proves that the search does reach stored
    // texts.
    EXPECT_THAT(AllBytesIn(folder.path),
                testing::AllOf(HasSubstr("UserData"), HasSubstr("plain"), testing::Not(HasSubstr("sesame")),
                               testing::Not(HasSubstr("player-one"))));
    EXPECT_EQ(std::filesystem::status(folder.path / "store.key").permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

    folder.Restart();
    for (const std::string& key : Preferences::Keys()) Preferences::Remove(key);
    EXPECT_EQ(Secrets::Text("token"), "open-sesame");
    Account account;
    EXPECT_TRUE(Secrets::Read("UserData", account));
    EXPECT_EQ(account.userId, "player-one");
    EXPECT_EQ(account.chips, 1'000'000);
    EXPECT_FALSE(Secrets::Read("PlayerData", account));
    // A failed read leaves the record as it was.
    EXPECT_EQ(account.chips, 1'000'000);

    Secrets::Remove("token");
    folder.Restart();
    EXPECT_FALSE(Secrets::Has("token"));
    EXPECT_TRUE(Secrets::Has("UserData"));
}

TEST(Secrets, that_cannot_be_deciphered_are_absent_and_one_log_line) {
    const DataFolder folder;
    Secrets::SetText("token", "open-sesame");
    folder.Restart();
    // Without its key, the old value can no longer be deciphered.
    std::filesystem::remove(folder.path / "store.key");

    const LogLines log;
    EXPECT_FALSE(Secrets::Has("token"));
    EXPECT_EQ(Secrets::Text("token", "none"), "none");
    // Two look-ups, but one line.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("token")));
    Secrets::SetText("token", "new");
    folder.Restart();
    EXPECT_EQ(Secrets::Text("token"), "new");
}
