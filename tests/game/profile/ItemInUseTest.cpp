#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

struct ItemInUseTest : OnlinePlayer {
    ItemInUseTest() {
        ShowDialogs();
        SignIn();
        Wait(1);
    }
};

}

TEST_F(ItemInUseTest, the_player_waits_for_a_change_but_not_for_ever) {
    const auto change = [this](const Json& reply) {
        server.replies["activeBone"] = reply;
        network.SetActiveSkin("ebony");
        EXPECT_TRUE(DialogManager::Instance->IsLoading());
    };
    for (const int code : {0, 1}) {
        change(Json().Add("code", code));
        Wait(0.5);
        EXPECT_FALSE(DialogManager::Instance->IsLoading()) << code;
    }
    change(Json()); // no reply
    Wait(9);
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    Wait(1.5);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());

    change(Json());
    network.ReportSlowConnectionMain(true);
    Wait(0.5);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}
