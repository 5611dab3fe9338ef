// Parts of the menu that its present screens do without, or show only to some.

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/PlayerData.h"
#include "game/data/RemoteConfigData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/SmallBlocksGrid.h"
#include "game/menu/player/TokenDisplay.h"
#include "game/ui/windows/MenuHistory.h"
#include "tests/engine/scene/Probe.h"
#include "tests/game/core/RunningGame.h"

namespace {

struct MenuPartsTest : RunningGame {
    MenuPartsTest() {
        OpenMenu();
        Run(3);
    }

    static SceneObject& Create(const std::string& xml) {
        WriteAsset("views/Part.xml", xml);
        Template::ForgetAll();
        SceneObject& part =
            Template::Load("Part")->Create(MainMenuManager::I->Object().Find("screens/windows"));
        Run(0.1);
        return part;
    }
};

}

TEST_F(MenuPartsTest, a_room_for_vips_is_locked_for_all_others_until_they_become_some) {
    SceneObject& room = Create(R"(<object name="room">
        <RoomBlockVipStatusBlocker panelBlock="#lock" bttnUnlock="#unlock" originalBttn="#play"/>
        <object name="lock"/><object name="unlock"><Button/></object><object name="play"><Button/></object></object>)");
    const auto seen = [&] {
        std::string names;
        for (const SceneObject* part : room.Children()) names += part->IsActive() ? part->name + " " : "";
        return names;
    };
    EXPECT_EQ(seen(), "lock unlock ");
    Data().User().vip = true;
    Data().User().OnUpdated.Raise(Data().User());
    EXPECT_EQ(seen(), "play ");
}

TEST_F(MenuPartsTest, a_board_of_small_blocks_comes_and_goes_as_all_screens_do) {
    SceneObject& screen = Create(R"(<object name="board" anchors="stretch" active="false">
        <SmallBlocksGrid grid="#grid"/>
        <object name="grid" size="400 100">
            <object name="a" size="100 100" x="-100"><SmallBlockBehavior/><object name="face"><Button/></object></object>
            <object name="b" size="100 100" x="100"><SmallBlockBehavior/><object name="face"><Button/></object></object>
            <object name="away" size="100 100" x="9000"><SmallBlockBehavior/><object name="face"><Button/></object></object>
        </object></object>)");
    const Ref<SmallBlocksGrid> board = screen.Get<SmallBlocksGrid>();
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    history.GoToScreen(&screen);
    Run(3);
    EXPECT_FALSE(history.CanNotSwitchWindow());
    EXPECT_EQ(history.CurrentScreen(), &screen);
    EXPECT_EQ(board->GetVisibleItems().size(), 2u);
    const SceneObject& first = *screen.Find("grid/a");
    EXPECT_EQ(first.Scale().x, 1);
    board->DisableAll();
    EXPECT_FALSE(first.Find("face")->Get<Button>()->isInteractable);
    history.Back();
    Run(3);
    EXPECT_FALSE(screen.IsActive());
    EXPECT_EQ(history.CurrentScreen(), history.MainMenu());
    EXPECT_TRUE(first.Find("face")->Get<Button>()->isInteractable);
}

TEST_F(MenuPartsTest, a_game_is_called_new_once_it_can_be_played) {
    const Ref<SceneObject> ribbon =
        MainMenuManager::I->Object().Find("screens/windows/games/row/cards/draw/card/ribbon");
    EXPECT_FALSE(ribbon->IsActive());
    Data().Player().SetLevel(Data().RemoteConfig().UnlockDrawAndBlockLevel);
    Data().Player().OnUpdated.Raise(Data().Player());
    EXPECT_TRUE(ribbon->IsActive());
}

TEST_F(MenuPartsTest, tokens_that_are_left_are_counted_and_free_ones_announced) {
    SceneObject& tokens = Create(R"(<object name="tokens">
        <TokenDisplay tokenCount="#count" freeTokenCount="#free" zeroToken="#zero"/>
        <object name="count"><Text/></object><object name="free"><Text/></object>
        <object name="zero"><Animator><state name="Still"/><state name="Pulse"/></Animator></object></object>)");
    const struct {
        int tokens;
        bool hasFree, isVip;
        std::string count, free;
    } cases[] = {{0, false, false, "", "0"}, {7, true, false, "7", "+1"}, {7, true, true, "7", "+3"}};
    UserData& user = Data().User();
    for (const auto& each : cases) {
        user.SetTokensAmount(each.tokens);
        user.freeToken = each.hasFree;
        user.vip = each.isVip;
        tokens.Get<TokenDisplay>()->UpdateWindow();
        Run(1.2);
        const Ref<SceneObject> count = tokens.Find("count");
        EXPECT_EQ(count->IsActive() ? count->Get<Text>()->text : "", each.count);
        EXPECT_NE(tokens.Find("zero")->IsActive(), count->IsActive());
        EXPECT_EQ(tokens.Find("free")->Get<Text>()->text, each.free);
    }
}
