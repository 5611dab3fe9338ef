/*
 * Checks that the profile leaves out a ring one win short of winsForRing and shows one with
 * exactly that many.
 */
#include "server/Profile.h"

#include <gtest/gtest.h>

TEST(Profile, has_a_ring_once_it_is_won) {
    PlayerAccount account;
    account.rings = {{"regalis", GameRoom::winsForRing - 1}, {"hawaii", GameRoom::winsForRing}};
    const Json rings = Profile::Own(account, "")["rings"];
    ASSERT_EQ(rings.Elements().size(), 1u);
    EXPECT_EQ(rings.Elements()[0]["id"].Text(), "hawaii");
}
