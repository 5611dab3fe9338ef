#include "game/menu/MatchmakingWindow.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "game/core/AllClasses.h"
#include "game/menu/MatchmakingWindowTab.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

using MatchmakingWindowTest = OnlinePlayer;

}

TEST_F(MatchmakingWindowTest, a_player_sees_his_opponent_come_and_the_match_begin) {
    AddAllClasses();
    Screen::SetSize({1920, 1080});
    const Ref<MatchmakingWindow> window =
        Template::Load("menu/MatchmakingWindow")->Create().Get<MatchmakingWindow>();
    window->ShowWindow({.playerCount = 2, .prize = 180});
    EXPECT_EQ(MainManager::I->State(), GameState::MatchMaking);
    ComeToTable();
    EXPECT_FALSE(window->matchStart);

    server.Say(R"({"event":"playerEntered","player":{"Id":"bob","firstName":"Bob"}})");
    Wait(0.1);
    const std::vector<Ref<MatchmakingWindowTabElement>>& seats = window->currentTab->players;
    EXPECT_EQ(seats.at(0)->data->Id, "ana");
    EXPECT_EQ(seats.at(1)->data->Id, "bob");

    table.Say(R"({"event":"matchStart","players":[{"Id":"ana","index":0},{"Id":"bob","index":1}]})");
    Wait(0.1);
    EXPECT_TRUE(window->matchStart);

    window->CloseMatchmaking();
    ComeToTable();
    EXPECT_EQ(table.guests, 1) << "who has stopped waiting goes to no table";
}
