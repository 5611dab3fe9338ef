/*
 * Watches two effects of the running game's state: buttons and offers that rest while the
 * connection is lost, and the phone that is kept awake. The first test loses the connection, taps
 * a resting button and brings the connection back; the second switches menu windows and opens and
 * closes dialogs. Both start from the open menu that the fixture brings up.
 */
#include "engine/input/Pointer.h"
#include "engine/scene/Template.h"
#include "engine/services/DesktopPhone.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/menu/MenuHistory.h"
#include "game/shelf/ui/theme/InternetConnectionButtonFader.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

namespace {

struct ConnectionStateTest : RunningGame {
    ConnectionStateTest() { OpenMenu(); }

    // Over everything else.
    static SceneObject& NewCanvas() {
        SceneObject& canvas = SceneObject::New("canvas");
        canvas.Add<Canvas>().order = 100;
        return canvas;
    }
    static bool IsNoInternetTold() {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::WarningNoInternet);
    }
};

}

TEST_F(ConnectionStateTest, lets_buttons_rest_that_need_the_server_and_they_say_why) {
    SceneObject& canvas = NewCanvas();
    SceneObject& play = *Template::Load("sheet/More")->Create(&canvas).Find("shop/body/buttons/offline");
    const Ref<Button> button = play.Get<Button>();
    const Ref<Text> label = play.GetDown<Text>();
    const Color ink = label->color;
    SceneObject& offer = SceneObject::New("offer", &canvas);
    const Image& banner = offer.Add<Image>();
    offer.Add<InternetConnectionButtonFader>();
    Run(0.1);
    EXPECT_TRUE(button->isInteractable);
    EXPECT_TRUE(banner.IsOn());

    Hub().SetState(GameState::Game); // where the hub itself says nothing
    LoseConnection();
    Run(3.1);
    EXPECT_FALSE(button->isInteractable);
    EXPECT_EQ(label->color, ink * 0.5f);
    EXPECT_FALSE(banner.IsOn());
    // Fatal, since a dialog already open here would let the check after the tap pass without the
    // tap.
    ASSERT_FALSE(IsNoInternetTold());
    const glm::vec2 middle(play.ToWorld(glm::vec3(play.Rectangle().Center(), 0)));
    Pointer::Press(0, middle);
    // Press and release fall into different frames, as with a real finger.
    Run(0.1);
    Pointer::Release(0, middle);
    Run(0.1);
    EXPECT_TRUE(IsNoInternetTold());

    // No frame runs after this: the button, the label's colour and the banner must come back
    // within the call itself.
    Hub().SetLostConnectionMain(false);
    EXPECT_TRUE(button->isInteractable);
    EXPECT_EQ(label->color, ink);
    EXPECT_TRUE(banner.IsOn());
}

TEST_F(ConnectionStateTest, the_screen_goes_dark_only_in_the_menu_without_a_dialog) {
    const auto& phone = dynamic_cast<const DesktopPhone&>(*Services::Get<IPhone>());
    DialogManager& dialogs = *DialogManager::Instance;
    dialogs.CloseAllOpenDialogs();
    Run(1);
    MenuHistory::SwitchWindow(WindowType::Store);
    EXPECT_TRUE(phone.isKeptAwake);
    MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    EXPECT_FALSE(phone.isKeptAwake);

    dialogs.ShowSignoutDialog();
    dialogs.ShowServerMessageDialog("Hello!");
    EXPECT_TRUE(phone.isKeptAwake);
    // One of the two dialogs goes; the other alone must still keep the phone awake.
    dialogs.HideOpenedDialog(UniversalDialogType::Signout);
    Run(1);
    EXPECT_TRUE(phone.isKeptAwake);
    dialogs.CloseAllOpenDialogs();
    Run(1);
    EXPECT_FALSE(phone.isKeptAwake);
}
