#include "engine/draw/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "game/core/MatchAlone.h"
#include "game/match/SelfPlayer.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/WindowService.h"
#include "tests/game/core/RunningGame.h"

namespace {

// What stands on the screen is the frame as a player should see it, although most frames are not drawn, and
// others only in part.
struct ShownFramesTest : RunningGame {
    int frame = 0;
    int drawn = 0;

    ShownFramesTest() {
        App::Start({.size = {480, 270}, .isHidden = true});
        Device::SetSurface(Device::Surface::Memory);
    }
    ~ShownFramesTest() override { Device::SetSurface(Device::Surface::Nowhere); }

    // Drawing the frame whole would mend what was wrong. So that comes only now and then, in changing steps.
    void Watch(double seconds) {
        constexpr double frameSeconds = 1 / 30.0;
        for (double passed = 0; passed < seconds && !HasFailure(); passed += frameSeconds) {
            App::RunFrame(frameSeconds);
            drawn += Renderer::HasDrawn();
            if (++frame % 7 == 0 || frame % 17 == 0) Compare();
        }
    }
    // Where objects that rest are shown as a picture of them, colours are rounded twice.
    static bool IsSame(int one, int other) { return std::abs(one - other) <= 1; }
    void Compare() const {
        for (int i = 0; i < 5; ++i) Frames::Draw(); // a text that has come to rest gets letters of its size
        const Bitmap shown = Device::ReadMemory();
        Screen::Outdate();
        Frames::Draw();
        const Bitmap whole = Device::ReadMemory();
        const auto [one, other] = std::ranges::mismatch(shown.bytes, whole.bytes, IsSame);
        if (one == shown.bytes.end()) return;
        const auto pixel = (one - shown.bytes.begin()) / 4;
        ADD_FAILURE() << "frame " << frame << " is wrong at " << pixel % shown.size.x << ", "
                      << pixel / shown.size.x;
    }
};

}

TEST_F(ShownFramesTest, are_whole_in_the_menu_and_its_windows) {
    BeginAsAna();
    Watch(8);
    for (const WindowType screen :
         {WindowType::MainMenuScroll, WindowType::Store, WindowType::Leaderboards, WindowType::PlayerScreen,
          WindowType::MiniGameScreen, WindowType::RoomScroll, WindowType::MainMenuScroll}) {
        MainMenuManager::I->info->OpenWindow(screen);
        Watch(3);
    }
    DialogManager::Instance->ShowNoInternetDialog();
    Watch(2);
    DialogManager::Instance->CloseAllOpenDialogs();
    const int before = std::exchange(drawn, 0), frames = frame;
    Watch(6);
    EXPECT_GT(before, 0);
    EXPECT_LT(drawn, (frame - frames) / 2) << "nothing moves";
}

TEST_F(ShownFramesTest, are_whole_in_a_match) {
    Begin();
    const AsyncResult<> hasBegun;
    Routines::StartFree(MatchAlone::Begin({.players = 4}, hasBegun));
    while (hasBegun.IsPending()) Watch(0.1);
    const Own<SelfPlayer> finger = Make<SelfPlayer>();
    Watch(60);
}
