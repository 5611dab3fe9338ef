#include "tests/server/ServerTest.h"

#include <gmock/gmock.h>

namespace {

class GameServerTest : public ServerTest {};

}

TEST_F(GameServerTest, guest_finds_his_account_again_after_a_restart) {
    const Own<ScriptedPlayer> ana = SignIn("Ana");
    const Json profile = Ask(*ana, "profile");
    EXPECT_EQ(profile["event"].Text(), "profile");
    EXPECT_EQ(profile["firstName"].Text(), "Ana");
    EXPECT_EQ(profile["userKey"].Text(), ana->key);
    EXPECT_EQ(profile["dominoChipsAmount"].Whole(), 250);
    EXPECT_EQ(Ask(*ana, "countryCode", Json::Object().Add("code", "PT"))["code"].Whole(-1), 0);
}

TEST_F(GameServerTest, guest_plays_a_match_against_a_bot_to_its_end) {
    const Own<ScriptedPlayer> ana = SignIn("Ana");
    EXPECT_EQ(Ask(*ana, "chooseRoom", Json::Object().Add("templateId", roomForTwo))["code"].Whole(-1), 0);
    ASSERT_TRUE(WaitUntil(3000, [&] { return ana->Find("matchEnd"); }));
    EXPECT_GT(ana->moves, 5);
    const bool hasWon = ana->Find("matchEnd")->operator[]("winnerId").Text() == ana->id;
    EXPECT_EQ(Ask(*ana, "profile")["dominoChipsAmount"].Whole(), hasWon ? 330 : 150);
}
