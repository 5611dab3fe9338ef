// Parts of the menu that its present screens do without, or show only to some.

#include "engine/scene/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/data/SettingsData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/SmallBlocksGrid.h"
#include "game/shelf/menu/ScreenFaq.h"
#include "game/shelf/menu/cards/MainMenuBlocksColorBehavior.h"
#include "game/shelf/menu/player/TokenDisplay.h"
#include "game/shelf/menu/rooms/PlayersButtonScript.h"
#include "game/shelf/tutorial/CloudTip.h"
#include "game/ui/theme/ColorfulUIData.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"
#include "tests/game/core/RunningGame.h"

namespace {

// Puts small pieces of view into the running menu, so that each part is tried with the real data
// and history around it.
struct MenuPartsTest : RunningGame {
    MenuPartsTest() {
        OpenMenu();
        Run(3);
    }

    // Writes the view under one fixed name, so the loaded templates have to be forgotten first;
    // otherwise a second call would get the view of the first. The part hangs below the menu's own
    // objects, and the short run lets it start before a test looks at it. Whatever data a part
    // reads at its start must be set before this call.
    static SceneObject& Create(const std::string& xml, std::string_view parent = "screens/windows") {
        WriteAsset("views/Part.xml", xml);
        Template::ForgetAll();
        SceneObject& part = Template::Load("Part")->Create(MainMenuManager::I->Object().Find(parent));
        Run(0.1);
        return part;
    }
};

}

TEST_F(MenuPartsTest, a_room_for_vips_is_locked_for_all_others_until_they_become_some) {
    SceneObject& room = Create(R"(<object name="room">
        <RoomBlockVipStatusBlocker panelBlock="#lock" bttnUnlock="#unlock" originalBttn="#play"/>
        <object name="lock"/><object name="unlock"><Button/></object><object name="play"><Button/></object></object>)");
    // Names the children that are active, in their order, so one comparison also catches a part
    // that should have gone.
    const auto seen = [&] {
        std::string names;
        for (const SceneObject* part : room.Children()) names += part->IsActive() ? part->name + " " : "";
        return names;
    };
    EXPECT_EQ(seen(), "lock unlock ");
    Data().User().vip = true;
    // The part learns of the change from this event; setting the field alone tells nobody.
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
        </object>
        <object name="players"><PlayersButtonScript grid="#board"/></object></object>)");
    const Ref<SmallBlocksGrid> board = screen.Get<SmallBlocksGrid>();
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    // Goes through the history and not straight to the board, since its coming and going is what
    // is tried here.
    history.GoToScreen(&screen);
    Run(3);
    EXPECT_FALSE(history.CanNotSwitchWindow());
    EXPECT_EQ(history.CurrentScreen(), &screen);
    // Three blocks are in the grid, but the one at 9000 lies far outside and does not count.
    EXPECT_EQ(board->GetVisibleItems().size(), 2u);
    const SceneObject& first = *screen.Find("grid/a");
    // Its entrance must have ended at full size and not partway.
    EXPECT_EQ(first.Scale().x, 1);
    const Ref<PlayersButtonScript> players = screen.Find("players")->Get<PlayersButtonScript>();
    // While the script is disabled a press must do nothing, so the blocks stay as they were. After
    // Enable the same press makes them deaf to taps.
    players->Disable();
    players->Press();
    EXPECT_TRUE(first.Find("face")->Get<Button>()->isInteractable);
    players->Enable();
    players->Press();
    EXPECT_FALSE(first.Find("face")->Get<Button>()->isInteractable);
    history.Back();
    Run(3);
    EXPECT_FALSE(screen.IsActive());
    EXPECT_EQ(history.CurrentScreen(), history.MainMenu());
    // The board was left with its blocks shut, and going back has to open them again for the next
    // visit.
    EXPECT_TRUE(first.Find("face")->Get<Button>()->isInteractable);
}

TEST_F(MenuPartsTest, a_game_is_called_new_once_it_can_be_played) {
    const Ref<SceneObject> ribbon =
        MainMenuManager::I->Object().Find("screens/windows/games/row/cards/draw/card/ribbon");
    EXPECT_FALSE(ribbon->IsActive());
    // Exactly the level at which the game opens, so the limit itself must count as reached.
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
        // An empty count means that the number is hidden and the sign for no tokens stands in its
        // place.
        std::string count, free;
    } cases[] = {{0, false, false, "", "0"}, {7, true, false, "7", "+1"}, {7, true, true, "7", "+3"}};
    // Free tokens are announced apart from those that are left: none gives "0", one gives "+1",
    // and a VIP gets "+3" with the same 7 tokens.
    UserData& user = Data().User();
    for (const auto& each : cases) {
        user.SetTokensAmount(each.tokens);
        user.freeToken = each.hasFree;
        user.vip = each.isVip;
        tokens.Get<TokenDisplay>()->UpdateWindow();
        // The numbers are read only after the display has had time to change from the case before.
        Run(1.2);
        const Ref<SceneObject> count = tokens.Find("count");
        EXPECT_EQ(count->IsActive() ? count->Get<Text>()->text : "", each.count);
        // Exactly one of the two is seen, never both and never neither.
        EXPECT_NE(tokens.Find("zero")->IsActive(), count->IsActive());
        EXPECT_EQ(tokens.Find("free")->Get<Text>()->text, each.free);
    }
}

TEST_F(MenuPartsTest, what_the_game_gives_away_is_decided_from_afar) {
    const struct {
        // An empty flow is a case of its own and not the same as "a" or "b": it gives 15000 for
        // Facebook as "b" does, but 75 for free and the first card as "a" does.
        const char *inflow, *forFacebook, *free;
        bool hasSecondCard;
    } cases[] = {{"a", "500", "75", false}, {"b", "15000", "600", true}, {"", "15000", "75", false}};
    for (const auto& each : cases) {
        Data().RemoteConfig().FreeInflow = each.inflow;
        // Made anew in each round, after the flow is set, because the texts are read as soon as
        // the part has started.
        SceneObject& part = Create(R"(<object name="gifts"><ScratcherAbTest scratcherA="#a" scratcherB="#b"/>
            <object name="facebook"><Text/><FacebookChipsAbText text="#facebook"/></object>
            <object name="free"><Text/><FreeChipsAbTestText text="#free"/></object>
            <object name="a"/><object name="b"/></object>)");
        EXPECT_EQ(part.Find("facebook")->Get<Text>()->text, each.forFacebook);
        EXPECT_EQ(part.Find("free")->Get<Text>()->text, each.free);
        EXPECT_EQ(part.Find("b")->IsActive(), each.hasSecondCard);
        // The two cards exclude each other, so the first must be gone wherever the second is seen.
        EXPECT_NE(part.Find("a")->IsActive(), each.hasSecondCard);
    }
}

TEST_F(MenuPartsTest, a_new_player_is_shown_a_top_bar_of_his_own) {
    Data().Player().firstName = "Ana";
    Data().Player().activeCharm.id = "hawaii";
    // Differs from the 3,000 expected below, so the check can tell the promised chips from those
    // he has.
    Data().User().dominoChipsAmount = 250;
    Data().User().SetTokensAmount(2);
    const SceneObject& bar = Create(R"(<object name="bar">
        <OnboardingTopBarFiller txtPlayerName="#name" txtTokensValue="#tokens" txtGoldBonesValue="#bones"
                                txtDominoChipsValue="#chips" imgUserAvatar="#portrait" imgUserRing="#ring"/>
        <object name="name"><Text/></object><object name="tokens"><Text/></object><object name="bones"><Text/></object>
        <object name="chips"><Text/></object><object name="portrait"><Image/></object><object name="ring"><Image/></object>
        </object>)");
    EXPECT_EQ(bar.Find("name")->Get<Text>()->text, "Ana");
    EXPECT_EQ(bar.Find("tokens")->Get<Text>()->text, "2");
    EXPECT_EQ(bar.Find("chips")->Get<Text>()->text, "3,000") << "those that he is about to get";
    // Only that there is a picture is checked, and not which one.
    EXPECT_TRUE(bar.Find("portrait")->Get<Image>()->picture);
    EXPECT_TRUE(bar.Find("ring")->Get<Image>()->picture);
}

TEST_F(MenuPartsTest, a_scene_that_is_laid_over_the_menu_brings_its_window_there) {
    // It is made below the table, outside the windows, so that its move can be seen.
    SceneObject& scene = Create(
        R"(<object name="scene"><MainMenuConnector window="#window"/><object name="window"/></object>)",
        "table");
    Run(2);
    const MenuHistory& history = *MainMenuManager::I->menuHistory;
    EXPECT_EQ(history.CurrentScreen(), &scene);
    // The scene itself has moved in among the windows, and its window has come out of it to stand
    // beside it as the last child.
    EXPECT_EQ(scene.Parent(), MainMenuManager::I->Object().Find("screens/windows").Get());
    EXPECT_EQ(scene.Parent()->Children().back()->name, "window");
}

TEST_F(MenuPartsTest, parts_of_the_menu_can_be_put_away_and_coloured) {
    SceneObject& part = Create(R"(<object name="part">
        <ABTestFlowObjectsMoverMainMenuScene middleButton="#a" leaderboardButton="#b" freeChipsButton="#c"/>
        <MainMenuBlocksColorBehavior><colorPalette><c>#FF0000</c></colorPalette>
            <mainMenuBlocks><b images="#a #b"/></mainMenuBlocks></MainMenuBlocksColorBehavior>
        <object name="a"><Image color="#00FF0080"/></object><object name="b"><Image color="#0000FF"/></object><object name="c"/>
        <object name="faq"><ScreenFaq/><Animator><state name="Lies"/><state name="HideNext"/></Animator></object></object>)");
    // Put away by being moved far off in all three directions; it is not switched off.
    EXPECT_EQ(part.Find("c")->Position(), glm::vec3(1000));

    const Ref<MainMenuBlocksColorBehavior> colors = part.Get<MainMenuBlocksColorBehavior>();
    // A reference, so it follows every later change of the image, while the next line keeps a copy
    // of the colour it began with.
    const Color& first = part.Find("a")->Get<Image>()->color;
    const Color green = first;
    // Called before there is anything to go back to, and must then leave the colour alone.
    colors->ColorizeBlocksWithPreviousColor();
    EXPECT_EQ(first, green) << "it had no other colour yet";
    colors->ColorizeBlocks();
    // The palette gives the red, but the image keeps its own alpha of 0x80.
    EXPECT_EQ(first, Color::Hex(0xFF0000, green.a));
    colors->ColorizeBlocksWithPreviousColor();
    EXPECT_EQ(first, green);
    // This image was blue. The block remembers one colour for all its images, that of the first,
    // so going back turns this one green too.
    EXPECT_EQ(part.Find("b")->Get<Image>()->color, Color::Hex(0x00FF00)) << "a block has one colour";

    part.Find("faq")->Get<ScreenFaq>()->Hide();
    // Still there right after the call, because it goes only once its animation has had its time;
    // 0.4 seconds later it is away.
    EXPECT_TRUE(part.Find("faq")->IsActive());
    Run(0.4);
    EXPECT_FALSE(part.Find("faq")->IsActive());
}

TEST_F(MenuPartsTest, the_sign_is_hung_up_once_and_stirs_now_and_then) {
    const std::string sign = R"(<object name="sign"><MainMenuAnimator/>
        <Animator><state name="Still"/><state name="Start"/><state name="End"/><state name="Flow"/></Animator></object>)";
    // The first sign must find that none has been hung up yet, or it would not play its start.
    Data().Settings().OldUiFlow.WasMainSignBoardAnimated = false;
    const Ref<Animator> first = Create(sign).Get<Animator>();
    EXPECT_EQ(first->State(), "Start");
    Run(20);
    EXPECT_EQ(first->State(), "End");
    // The same view again, with nothing reset in between: that the first sign was hung up is all
    // that makes this one begin with Flow.
    const Ref<Animator> next = Create(sign).Get<Animator>();
    Run(0.2);
    EXPECT_EQ(next->State(), "Flow");
}

TEST_F(MenuPartsTest, a_tip_lies_over_the_dark_with_what_it_speaks_of_until_the_player_taps) {
    // Announced before the part is made, since an error that no test expects would count against
    // it.
    ExpectError("There is no sound"); // beside the views of this test
    SceneObject& part = Create(R"(<object name="tips">
        <CloudTipBehavior storeTip="#store" blockPanel="#dark"/>
        <object name="dark" active="false"><Button/></object>
        <object name="cloud" active="false"><Animator><state name="Still"/><state name="Show"/><state name="Hide"/></Animator></object>
        <object name="bar">
            <object name="chips" x="40"><TopPanelCloudTipHelper imgBack="#ground" buttonsForDisable="#shop"/>
                <object name="ground"><Image color="#FFFFFF00"/></object></object>
            <object name="shop"><Button/></object></object>
        <object name="store"><StoreCloudTip cloud="#cloud" blackCover="#dark" objectsForHighlighting="#chips"/></object></object>)");
    // Taken before the tip is shown, because the chips change their parent then and could no
    // longer be found below the bar.
    const Ref<SceneObject> dark = part.Find("dark"), bar = part.Find("bar"), chips = bar->Find("chips");
    const Ref<Button> shop = bar->Find("shop")->Get<Button>();
    part.Find("store")->Get<CloudTip>()->Show();
    Run(0.5);
    EXPECT_TRUE(dark->IsActive());
    // What the tip speaks of is moved into the dark cover, so that it is seen above it while the
    // rest of the bar lies below.
    EXPECT_EQ(chips->Parent(), dark.Get());
    EXPECT_FALSE(shop->isInteractable);

    // The tap falls on the cover and not on the tip. Two seconds then let the cloud hide before
    // everything is looked at.
    dark->Get<Button>()->OnClick.Raise();
    Run(2);
    EXPECT_FALSE(dark->IsActive());
    // The chips must be back under their old parent, and the button that was shut must work again,
    // or the bar would stay broken after a tip.
    EXPECT_EQ(chips->Parent(), bar.Get());
    EXPECT_TRUE(shop->isInteractable);
}

TEST_F(MenuPartsTest, the_menu_and_the_store_take_the_colour_of_the_room_that_is_seen) {
    const Color glow = RoomThemes::Of("Night Club").glow;
    // Finds the line in the face of a button by the path of that button, so the menu and the store
    // are read in the same way.
    const auto lineOf = [](std::string_view button) {
        return MainMenuManager::I->Object().Find(fmt::format("{}/face/line", button))->Get<Panel>()->color;
    };
    ColorfulUIData::I->SetMenuColors("Night Club");
    // The colour may take a while to change, so it is read after a second.
    Run(1);
    EXPECT_EQ(lineOf("screens/edges/heading/back"), glow);
    // The store is opened only after the colours were set, so it has to take them although it was
    // not seen at that moment.
    MainMenuManager::I->info->OpenWindow(WindowType::Store);
    Run(3);
    EXPECT_EQ(lineOf("screens/windows/store/room/back"), glow);

    ColorfulUIData::I->BackToDefault();
    Run(1);
    // The glow must not stay behind once the menu has gone back to its own colours.
    EXPECT_EQ(lineOf("screens/edges/heading/back"), ColorfulUIData::DefaultRoomButtonMainColor);
}
