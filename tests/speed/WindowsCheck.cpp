/*
 * Runs the hidden game against a server of its own and measures how much work the main thread does
 * in the slowest frame while each heavy window opens and closes. A guest is signed in first and
 * the main menu is cleared of greetings, so that every measurement starts from the same place. The
 * windows are then gone through twice, with a minute of game time in between. All waiting is done
 * by running frames, since the game moves on only with them.
 */
#include "tests/speed/WindowsCheck.h"

#include "engine/App.h"
#include "engine/Benchmark.h"
#include "engine/draw/Device.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Log.h"
#include "engine/ui/Window.h"
#include "game/core/DesktopServices.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/services/InitServer.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/ui/DialogManager.h"
#include "server/SharedServer.h"
#include "tests/DataFolder.h"
#include "tests/server/ScriptedPlayer.h"
#include "tests/speed/HiddenGame.h"
#include "tests/speed/Process.h"
#include "tests/speed/Report.h"

#include <algorithm>
#include <chrono>
#include <thread>

namespace {

using Time = std::chrono::steady_clock;

// A sixtieth of a second, rounded to whole microseconds.
constexpr std::chrono::microseconds frameTime(16'667);
constexpr double secondsOfGreetings = 15;
constexpr double secondsInWindow = 1;

struct HeavyWindow {
    WindowType type;
    // Completes the report's sentence, as in "as the store opens again after a minute".
    const char* name;
};
constexpr HeavyWindow heavyWindows[] = {
    {WindowType::Store, "the store"},
    {WindowType::PlayerScreen, "the player's window"},
    {WindowType::SpinwheelMiniGame, "the wheel"},
    {WindowType::ScratcherMiniGame, "the scratch card"},
    {WindowType::HiLoMinigame, "Higher or Lower"},
    {WindowType::TournamentScroll, "the tournaments' window"},
    {WindowType::Leaderboards, "the leaders' window"},
};

// As fast as a display shows them: what other threads do meanwhile has as much time as on a phone. Gives how
// many milliseconds the main thread has worked.
double RunFrame(double seconds = frameSeconds) {
    // Taken before the work, so the sleep fills only what is left: after 5 ms of work it lasts
    // about 11.7 ms. A frame that takes longer does not sleep, and the next one starts its own
    // full span.
    const Time::time_point end = Time::now() + frameTime;
    const double before = Benchmark::MillisecondsWorked();
    App::RunFrame(seconds);
    // Read before Device::Finish, so what that call costs is not in the figure.
    const double worked = Benchmark::MillisecondsWorked() - before;
    Device::Finish();
    std::this_thread::sleep_until(end);
    return worked;
}

// The condition is checked before each frame, so one that already holds runs none.
template<class Condition>
void RunUntil(Condition condition) {
    while (!condition()) RunFrame();
}

// A guest who has passed his first match. Gives his token.
std::string SignIn(const std::string& server) {
    const Own<ScriptedPlayer> player = Make<ScriptedPlayer>(server);
    player->SignIn("register/guest?userName=Ana");
    RunUntil([&] { return player->main && player->main->IsOpen(); });
    const int request = player->Ask("profile", Json::Object().Add("isTutorialPassed", true));
    RunUntil([&] { return !player->ReplyTo(request).IsMissing(); });
    // Must be saved before ComeToMenu loads the first scene.
    SocialWrapperBase::SaveInternal(player->key, player->id, player->token);
    return player->token;
}

// What greets a player there is closed, until nothing more comes.
void ComeToMenu(const std::string& token) {
    Scenes::Load("BootstrapScene");
    // Both are used right below, so neither may be missing.
    RunUntil([] { return Services::Get<IDataService>() && MainMenuManager::I; });
    IDataService& data = *Services::Get<IDataService>();
    data.User().SetServerTokenForOffline(token);
    data.Tutorial().Tutorial.Set(TutorialType::FirstEnterMainMenuAndGetRewardedChips, true);
    RunUntil([] { return IsMenuAt(WindowType::MainMenuScroll); });
    // Greetings can come one after another, so closing is repeated before each frame for the whole
    // time, not done once.
    for (const double end = Clock::RealTime() + secondsOfGreetings; Clock::RealTime() < end; RunFrame()) {
        for (const Ref<Window>& window : Scenes::FindAll<Window>()) window->Close();
        DialogManager::Instance->CloseAllOpenDialogs();
        if (MenuHistory::IsInMiniGameScene()) MainMenuManager::I->menuHistory->Back();
    }
    // Closing and going back may take some frames more, and SlowestFrame has to start from the
    // main menu.
    RunUntil([] { return IsMenuAt(WindowType::MainMenuScroll); });
}

// On the way there and back.
double SlowestFrame(WindowType type) {
    double slowest = 0;
    // What go does happens outside RunFrame, so it is measured here as well.
    const auto goTo = [&](WindowType target, auto&& go) {
        const double before = Benchmark::MillisecondsWorked();
        go();
        slowest = std::max(slowest, Benchmark::MillisecondsWorked() - before + RunFrame());
        while (!IsMenuAt(target)) slowest = std::max(slowest, RunFrame());
        // A window may still have work to do after the menu has reached it, so the frames of one
        // more second count too.
        for (const double end = Clock::RealTime() + secondsInWindow; Clock::RealTime() < end;)
            slowest = std::max(slowest, RunFrame());
    };
    goTo(type, [=] { MainMenuManager::I->info->OpenWindow(type); });
    // Leaves the menu where it was found, ready for the next window.
    goTo(WindowType::MainMenuScroll, [] { MainMenuManager::I->menuHistory->Back(); });
    return slowest;
}

}

void MeasureWindows(Report& report) {
    const DataFolder folder;
    std::filesystem::create_directories(folder.path / "server");
    const Process server([&] { RunServer(folder.path); });
    const std::string address = SharedServer(folder.path / "server").AwaitAddress();
    App::Start({.isHidden = true});
    Device::SetSurface(Device::Surface::Memory);
    AddDesktopServices();
    Log::SetConsole(false);
    // Has to be set before the game's first scene loads in ComeToMenu.
    InitServer::Setting().address = address;
    ComeToMenu(SignIn(address));

    for (const HeavyWindow& window : heavyWindows) {
        report.AtMost(4, "ms", SlowestFrame(window.type),
                      fmt::format("for the slowest frame as {} opens for the first time", window.name));
    }
    // Each frame tells the game that 0.25 seconds have passed, so 240 of them make 60 seconds but
    // take only about 4.
    constexpr int framesOfMinute = 240;
    for (int i = 0; i < framesOfMinute; ++i) RunFrame(60.0 / framesOfMinute);
    for (const HeavyWindow& window : heavyWindows) {
        report.AtMost(4, "ms", SlowestFrame(window.type),
                      fmt::format("for the slowest frame as {} opens again after a minute", window.name));
    }
}
