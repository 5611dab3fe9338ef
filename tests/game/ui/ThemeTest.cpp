/*
 * Checks how room colours reach the pictures of menus and dialogs, and how the animation of board
 * points restarts. ColorfulUIData is told of a room, and the components built from markup pass its
 * colours on to the objects their attributes name. In the menu the change takes time, so the tests
 * wait for part of it; in a dialog the colours are read straight after a call. Classes must be
 * registered before Build can use their names.
 */
#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceClasses.h"
#include "game/core/AllClasses.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/ui/theme/BoardCountAnimation.h"
#include "game/ui/theme/ColorfulUIData.h"
#include "game/ui/theme/DialogColorfulUI.h"
#include "game/ui/theme/MenuColorfulUI.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

void Wait(double seconds) {
    // Adding 0.5 rounds to the nearest frame count. 0.6 / 0.05 may come out just below 12, and the
    // cast alone would then cut it to 11.
    RunFrames(static_cast<int>(seconds / 0.05 + 0.5), 0.05);
}

struct RoomColorsTest : testing::Test {
    ColorfulUIData& colors;

    // The reference is bound through MakeColors, so all classes are registered before the
    // component is added and before a test body runs.
    RoomColorsTest() : colors(MakeColors()) {}

    static ColorfulUIData& MakeColors() {
        AddInterfaceClasses();
        Classes::AddForPanels<DialogColorfulUI>("DialogColorfulUI");
        Classes::AddForPanels<MenuColorfulUI>("MenuColorfulUI");
        AddAllClasses();
        return SceneObject::New("colors").Add<ColorfulUIData>();
    }
    static const RoomTheme& Room(std::string_view name) { return RoomThemes::Of(name); }
};

}

TEST_F(RoomColorsTest, come_into_the_menu_and_leave_it_softly) {
    SceneObject& menu = Build(R"(<object name="menu">
        <Image color="#000000"/>
        <MenuColorfulUI MenuMainColorObjects="#menu"/>
    </object>)");
    const Ref<Image> card = menu.Get<Image>();
    Wait(0.6);
    EXPECT_EQ(card->color, ColorfulUIData::DefaultRoomMainColor);

    colors.SetMenuColors("Night Club");
    Wait(0.2);
    const Color between = card->color;
    EXPECT_NE(between, ColorfulUIData::DefaultRoomMainColor);
    EXPECT_NE(between, Room("Night Club").glow);
    colors.SetMenuColors("Hawaii"); // before the last one is there
    // A new target must start from the colour now shown; a jump to either end would be seen.
    EXPECT_EQ(card->color, between);
    Wait(0.6);
    EXPECT_EQ(card->color, Room("Hawaii").glow);

    // The change back must also reach a card whose object is inactive while the time passes.
    menu.SetActive(false); // another screen is open
    colors.BackToDefault();
    Wait(0.6);
    EXPECT_EQ(card->color, ColorfulUIData::DefaultRoomMainColor);
}

TEST_F(RoomColorsTest, of_a_dialog_are_those_of_the_room_that_it_tells_of) {
    // Set before the dialog is built, so the dialog must take up Hawaii by itself.
    colors.SetRoomColors("Hawaii");
    SceneObject& dialog = Build(R"(<object>
        <DialogColorfulUI MainColorObjects="#plate" SecondaryColorObjects="#line"/>
        <object name="plate"><Image/></object>
        <object name="line"><Image color="#FFFFFF80"/></object>
    </object>)");
    const Ref<DialogColorfulUI> colorful = dialog.Get<DialogColorfulUI>();
    const Ref<Image> plate = dialog.Find("plate")->Get<Image>(), line = dialog.Find("line")->Get<Image>();
    EXPECT_EQ(plate->color, Room("Hawaii").wood);
    EXPECT_EQ(line->color, Room("Hawaii").glow);
    colorful->SetData(Room("Regalis"));
    EXPECT_EQ(plate->color, Room("Regalis").wood);

    // Colouring replaces red, green and blue but keeps the alpha that the picture has at that
    // moment.
    line->color.a = 0.5f;
    // Without a room of its own, the dialog goes back from Regalis to the room set in
    // ColorfulUIData.
    colorful->SetColors(); // as on other screens
    EXPECT_EQ(line->color, Room("Hawaii").glow.WithAlpha(0.5f));
}

TEST(BoardCountAnimation, shows_the_points_of_each_move_to_the_end) {
    Classes::AddForPanels<Animator>("Animator");
    Classes::AddForPanels<BoardCountAnimation>("BoardCountAnimation");
    SceneObject& points = Build(R"(<object active="false">
        <Animator><state name="Rise"><curve value="scale" keys="0:1 1:2:Linear"/></state></Animator>
        <BoardCountAnimation/>
    </object>)");
    const Ref<BoardCountAnimation> animation = points.Get<BoardCountAnimation>();
    animation->StartBoardPointsAnimation();
    Wait(0.8);
    EXPECT_GT(points.Scale().x, 1.5f);
    // Starts again 0.8 s into a curve that lasts 1 s. After another 0.8 s the scale is near 1.8,
    // so it is below 1.9 only if the curve began anew, and the end of the first run must not hide
    // the object.
    animation->StartBoardPointsAnimation();
    Wait(0.8);
    EXPECT_TRUE(points.IsActive());
    EXPECT_LT(points.Scale().x, 1.9f);
    Wait(0.4);
    EXPECT_FALSE(points.IsActive());
}
