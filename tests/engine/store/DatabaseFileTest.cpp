#include "engine/store/DatabaseFile.h"
#include "engine/store/StoredValues.h"
#include "tests/DataFolder.h"

#include <gtest/gtest.h>
#include <unistd.h>

TEST(DatabaseFile, keeps_changes_together_or_not_at_all) {
    const DataFolder folder;
    const std::filesystem::path path = folder.path / "bank.db";
    const auto count = [&] {
        const DatabaseFile file(path);
        StoredValues accounts;
        accounts.Open(file, "accounts");
        return accounts.All().size();
    };
    const auto pay = [&](bool isKilled) {
        const DatabaseFile file(path);
        StoredValues accounts;
        accounts.Open(file, "accounts");
        const DatabaseFile::Together together(file);
        accounts.Set("ana", std::int64_t(-100));
        {
            const DatabaseFile::Together inner(file);
            accounts.Set("bob", std::int64_t(100));
        }
        if (isKilled) _exit(0);
    };
    EXPECT_EXIT(pay(true), testing::ExitedWithCode(0), "");
    EXPECT_EQ(count(), 0);
    pay(false);
    EXPECT_EQ(count(), 2);
}
