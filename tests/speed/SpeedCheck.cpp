// Whether the game is as fast on this device as players may expect, each figure with its target: `./play
// --benchmark`. So that other programs which run beside it do not count, only the main thread's own processor
// time is measured.
#include "engine/App.h"
#include "engine/Benchmark.h"
#include "engine/draw/Device.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/StoreBenchmark.h"
#include "engine/text/Json.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScratchCover.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/basics/LogProvider.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MatchAlone.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/SelfPlayer.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/minigames/SpinwheelPrize.h"
#include "game/minigames/cards/ScratcherGame.h"
#include "game/minigames/hilo/HiLoRing.h"
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"
#include "game/minigames/wheel/ArrowSpinner.h"
#include "game/minigames/wheel/SpinwheelRoll.h"
#include "game/minigames/wheel/SpinwheelWheelElement.h"
#include "game/minigames/wheel/WheelSoundController.h"
#include "game/ratings/LeaderboardsWindowBehavior.h"
#include "game/ratings/RatingsScreenPage.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/results/rounds/RoundSummaryView.h"
#include "game/services/Services.h"
#include "game/store/StoreFullscreenWindowBehavior.h"
#include "game/table/MatchData.h"
#include "game/table/MatchDescriptionServer.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/WindowService.h"
#include "tests/Allocations.h"
#include "tests/DataFolder.h"
#include "tests/game/table/RandomMatch.h"
#include "tests/speed/HiddenGame.h"
#include "tests/speed/Report.h"
#include "tests/speed/RestCheck.h"
#include "tests/speed/SettingsServer.h"
#include "tests/speed/WindowsCheck.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <fmt/format.h>
#include <fstream>
#include <ranges>
#include <string_view>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <utility>

namespace {

using Time = std::chrono::steady_clock;

template<class Action>
double MillisecondsFor(Action&& action) {
    // The difference between two readings of the work done, so what the action merely waits for
    // adds nothing.
    const double before = Benchmark::MillisecondsWorked();
    action();
    return Benchmark::MillisecondsWorked() - before;
}

// One that stands for many measurements: 0.5 is the median.
double Part(std::vector<double>& values, double part) {
    // Sorts the caller's own list, so the order of the frames is lost. There must be at least one
    // value, for the size less one would wrap around.
    std::ranges::sort(values);
    // The place is rounded down: of 500 values, 0.99 picks index 494, above which five remain.
    return values[static_cast<std::size_t>(static_cast<double>(values.size() - 1) * part)];
}

// As `./play` does it. The program has worked for so long before.
void MeasureStart(Report& report, double before) {
    // A forked child's processor clock begins at zero. What the parent had worked by then is
    // therefore handed in and added.
    const double all = before + MillisecondsFor([] {
                           App::Start({.isHidden = true});
                           AddDesktopServices();
                           Scenes::Load("BootstrapScene");
                           Scenes::RunChanges();
                           App::RunFrame(frameSeconds);
                       });
    // The driver's share is taken out of the whole: 900 ms in all with 300 ms for the driver leave
    // 600 ms, which is 2 times and just meets the target.
    const double driver = Benchmark::MillisecondsWorkedInParts(), own = all - driver;
    report.AtMost(
        2, "times", own / driver,
        fmt::format("what the driver takes until the first frame: {:.0f} ms of the game's own work, "
                    "{:.0f} ms for window, context and shaders",
                    own, driver));
}

double MegabytesHeldAfterFrames() {
    for (int i = 0; i < 100; ++i) {
        App::RunFrame(frameSeconds);
        Device::Finish(); // as the display does: frames that wait to be drawn would count
    }
    // The first two numbers in statm are the whole size and the part held in memory, both in
    // pages. Only the second is used: 25600 pages of 4096 bytes are 100 MB.
    std::size_t all = 0, held = 0;
    std::ifstream("/proc/self/statm") >> all >> held;
    return static_cast<double>(held * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// Beyond those of an empty window.
double MegabytesOfTable() {
    // Starts the game itself, so it needs a process in which none runs yet.
    App::Start({.isHidden = true});
    Device::SetSurface(Device::Surface::Memory);
    AddDesktopServices();
    // Taken in the same process before the table loads, so that the difference leaves only what
    // the table adds.
    const double emptyWindow = MegabytesHeldAfterFrames();
    Scenes::Load("FullTable");
    Scenes::RunChanges();
    return MegabytesHeldAfterFrames() - emptyWindow;
}

void MeasureMemory(Report& report) {
    report.AtMost(62, "MB", MegabytesOfTable(), "of memory for a full table, beyond an empty window");
}

// In a process of its own, in which nothing else has begun.
template<class Measure>
bool IsGoodAlone(Measure measure) {
    // Text still in the buffer would be copied by the fork and printed twice.
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        Report report;
        measure(report);
        // _exit does not write out the buffer, so it is done by hand. It also leaves out the
        // destructors of what was copied from the parent, such as its DataFolder.
        std::fflush(stdout);
        _exit(report.IsMet() ? 0 : 1);
    }
    // Stays 1 if there is no child to wait for, which then counts as a miss. A child that crashed
    // leaves a status other than 0 as well.
    int status = 1;
    waitpid(child, &status, 0);
    return status == 0;
}

void CountObjects(const SceneObject& object, int& objects, int& texts) {
    // Adds to the caller's counters, which must begin at 0 and can then go through several roots.
    ++objects;
    if (object.Get<Text>()) ++texts;
    for (const SceneObject* child : object.Children()) CountObjects(*child, objects, texts);
}

// What frames of one kind take.
class FrameFigures {
public:
    // push_back in TakeOne falls within the allocations that are counted. Without this room the
    // growth of the list would be taken for the frame's own.
    FrameFigures() { times.reserve(10000); }

    void TakeOne() {
        const Allocations allocations;
        times.push_back(MillisecondsFor([] { App::RunFrame(frameSeconds); }));
        allocated += allocations.SinceThen();
        // Outside the measured time, but before the next frame, so that drawing does not pile up
        // from one frame to the next.
        Device::Finish();
        // The largest number of any frame, not the mean.
        drawCalls = std::max(drawCalls, Renderer::LastFrame().drawCalls);
    }

    // The median may take so long, and 99 of 100 frames twice that.
    void TellSpeed(Report& report, double milliseconds, const std::string& what) {
        report.AtMost(milliseconds, "ms", Part(times, 0.5), "for a frame of " + what);
        report.AtMost(2 * milliseconds, "ms", Part(times, 0.99), "for 99 of 100 such frames");
        report.AtMost(60, "calls", drawCalls, "to draw one");
    }
    void TellMemory(Report& report) const {
        // The target is 0, so a single allocation in any of the frames misses it.
        report.AtMost(0, "times", static_cast<double>(allocated),
                      fmt::format("memory asked for in {} of them", times.size()));
    }

private:
    std::vector<double> times;
    std::size_t allocated = 0;
    int drawCalls = 0;
};

// Before each frame the player does something.
template<class Step>
void MeasureFrames(Report& report, double milliseconds, const std::string& what, Step&& step) {
    // The first 50 frames are run but not measured, so that what is made only once does not count.
    // The step sees one row of numbers through both parts, 0 to 549.
    constexpr int framesBefore = 50, frames = 500;
    FrameFigures figures;
    for (int i = 0; i < framesBefore + frames; ++i) {
        step(i);
        if (i < framesBefore) {
            App::RunFrame(frameSeconds);
        } else {
            figures.TakeOne();
        }
    }
    figures.TellSpeed(report, milliseconds, what);
    figures.TellMemory(report);
}

void MeasureTable(Report& report) {
    Scenes::Load("FullTable");
    Scenes::RunChanges();
    App::RunFrame(frameSeconds);
    int objects = 0, texts = 0;
    // Counted after the first frame, so that what the objects add in it is included.
    for (const SceneObject* object : Scenes::Roots()) CountObjects(*object, objects, texts);
    MeasureFrames(report, 0.5, fmt::format("a full table: {} objects, {} texts", objects, texts), [](int) {});
}

// The player taps, drags and throws his tiles for a round; in the next one he takes his time.
void MeasureMatch(Report& report) {
    // Its constructor enters its address in InitServer, so it has to exist before the game starts
    // and asks.
    const Own<SettingsServer> server = Make<SettingsServer>();
    BeginMatchOfFour();
    Own<SelfPlayer> finger = Make<SelfPlayer>();
    FrameFigures figures;
    while (Services::Get<IDataService>()->Match().roundNumber == 1) figures.TakeOne();
    figures.TellSpeed(report, 0.5, "a round of four players, from the deal to its end");

    const auto canLay = [] {
        constexpr std::size_t longLine = 8;
        const MatchData& match = Services::Get<IDataService>()->Match();
        // Three things must hold: it is the player's turn, at least eight tiles lie in the line,
        // and one in his hand can be laid. So the frames measured next show a long line and a hand
        // with a choice.
        return match.IsMyTurn() && match.table.Train().size() >= longLine &&
               std::ranges::any_of(Level::I->MyPlayer().simpleBones, [](const Ref<SimpleBone>& tile) {
                   return tile->IsInHand() && tile->isAcceptable;
               });
    };
    while (!canLay()) App::RunFrame(frameSeconds);
    // Without the finger nobody lays a tile, and the game stays in this turn while it is measured.
    finger.reset();
    MeasureFrames(report, 0.5, "it while the player thinks", [](int) {});
}

// The results, or what lies over the table between two rounds. Null while only the table is seen.
const Component* ScreenOverTable() {
    // The results come first: if both are there, the summary of the round is not looked for.
    if (const Ref<VictoryWindowPlayers> results = Scenes::Find<VictoryWindowPlayers>()) return results.Get();
    return Scenes::Find<RoundSummaryView>().Get();
}

// From the deal to the results, and a while longer. A screen that comes has two frames to make itself ready.
void MeasureWholeMatch(Report& report) {
    constexpr int framesToComeIn = 2, framesOfResults = 300;
    const Own<SettingsServer> server = Make<SettingsServer>();
    BeginMatchOfFour();
    const Own<SelfPlayer> finger = Make<SelfPlayer>();
    double slowest = 0, slowestToCome = 0;
    int frames = 0;
    const Component* screen = nullptr;
    // Two counters run down here. toCome falls with each frame and is set anew when the screen
    // changes; left falls only once the results are there, so the match itself may take as many
    // frames as it needs.
    for (int toCome = framesToComeIn, left = framesOfResults; left > 0; ++frames, --toCome) {
        // A sixtieth of a second in real time, reckoned from before the frame.
        const Time::time_point end = Time::now() + std::chrono::microseconds(16'667);
        const double time = MillisecondsFor([] { App::RunFrame(frameSeconds); });
        Device::Finish();
        // Looked at after the frame has run, so the frame that brought the screen already counts
        // as one of its two. Only the addresses are compared; nothing is read through the old one.
        const Component* before = std::exchange(screen, ScreenOverTable());
        if (screen != before) toCome = framesToComeIn;
        // Picks which of the two maxima this frame may raise. toCome begins at 2, so the first two
        // frames of the match count as those of a new screen too.
        double& slowestOfKind = toCome > 0 ? slowestToCome : slowest;
        slowestOfKind = std::max(slowestOfKind, time);
        // 300 frames of the results are five seconds of the game.
        if (Level::I->VictoryScreen) --left;
        // What other threads make ready while a banner shows has as much time for it as on a phone.
        if (Level::I->DynamicElementScript->IsAnimationPlaying()) std::this_thread::sleep_until(end);
    }
    report.AtMost(
        2, "ms", slowest,
        fmt::format("for the slowest of {} frames of a whole match of four with its results", frames));
    report.AtMost(4, "ms", slowestToCome, "for the slowest of those in which another screen came");
}

// All leaders, from the first to the last, at the speed of a hard throw.
void MeasureLeaders(Report& report) {
    constexpr int players = 300;
    StartHiddenGame();
    // Before the scene loads, for the starting game asks at the address that this sets.
    const Own<SettingsServer> server = Make<SettingsServer>();
    Scenes::Load("BootstrapScene");
    while (!IsMenuAt(WindowType::LoginScreen)) App::RunFrame(frameSeconds);
    MainMenuWindowsInfo& windows = *MainMenuManager::I->info;
    const auto window = windows.GetWindow<LeaderboardsWindowBehavior>(WindowType::Leaderboards);
    windows.OpenWindow(WindowType::Leaderboards);
    while (!window->IsShown) App::RunFrame(frameSeconds);

    RatingsScreenPage& page = *window->Object().GetDown<RatingsScreenPage>();
    constexpr std::array names = {"Concepción", "João Pedro", "Élodie", "Tomás R.", "Maeve", "Arjun"};
    constexpr std::array portraits = {"curls", "captain", "beret", "hat", "braids", "turban"};
    constexpr std::array countries = {"CU", "BR", "FR", "MX", "IE", "IN"};
    std::vector<RatingScreenDataElement> leaders;
    for (int i = 0; i < players; ++i) {
        // Six kinds take turns, so that neighbouring rows differ in name, portrait and country:
        // row 7 is like row 1.
        const auto kind = static_cast<std::size_t>(i) % names.size();
        leaders.push_back({.name = names[kind], .levelName = "Regular"});
        RatingPlayerInfo& player = leaders.back().Data;
        player._id = fmt::format("57358d5dd33b868bc113{:04}", i);
        player.avatarId = portraits[kind];
        player.country = countries[kind];
        player.rank = i + 1;
        // Falls as the rank grows worse: the first has level 101, the last level 1. Wins go from
        // 900 down to 3 in the same way, so the rows show numbers of different lengths.
        player.level = 1 + (players - i) / 3;
        player.wins = player.winsDaily = 3 * (players - i);
        player.losses = player.lossesDaily = 2 * (players - i) + i % 7;
        player.dominoChipsAmount = player.dominoChipsAmountDaily = 617u * static_cast<unsigned>(players - i);
        player.goldBonesAmount = 5 * (players - i);
    }
    // The height of a row is read from the page's first element, so there must be one.
    page.SetModelList(leaders, static_cast<int>(page.Elements().front()->Object().Size().y), 0);
    page.StartDataInit();
    for (const Ref<RatingsScreenPageElement>& row : page.Elements()) row->Object().SetActive(true);
    ScrollArea& list = *page.Object().GetDown<ScrollArea>();
    float direction = 1;
    const auto scroll = [&](float speed) {
        const float place = list.Position().y;
        // Turns round only at the ends, 0 and 1; between them the last direction stays.
        if (place <= 0 || place >= 1) direction = place <= 0 ? -1 : 1;
        // Set anew before each frame, so that the list does not slow down as after a single throw.
        list.SetSpeed({0, direction * speed});
    };
    constexpr int framesBefore = 500; // there and back: every letter has been seen then
    for (int i = 0; i < framesBefore; ++i) {
        scroll(10000);
        App::RunFrame(frameSeconds);
        Device::Finish();
    }
    MeasureFrames(report, 1, fmt::format("{} leaders as they scroll", players), [&](int) { scroll(5000); });
}

// A finger draws the row of all rooms to and fro.
void MeasureRooms(Report& report) {
    Scenes::Load("MainMenu");
    Scenes::RunChanges();
    Template::Load("Sounds")->Create(); // else no room can be looked at
    RoomsCollection& collection = Services::Get<IDataService>()->RoomsCollection();
    for (const RoomTheme& theme : RoomThemes::All() | std::views::drop(1)) { // the menu's own
        // Each room gets the same figures, so that the cards differ only in their themes.
        collection.RoomFromServerDataTwoPlayers.push_back(
            {.name = theme.name, .wager = 2500, .prizeMultiplier = 2375, .neededPlayersAmount = 2});
    }
    MainMenuManager::I->info->OpenWindow(WindowType::RoomScroll);
    for (int i = 0; i < 200; ++i) App::RunFrame(frameSeconds);
    const glm::vec2 middle(960, 540);
    // Evenly, to and fro: where a finger rests, letters are made for the size that the cards have there.
    const auto drag = [=](int frame) {
        constexpr int there = 30;
        // Goes down from 30 to 0 and up again within 60 frames. With the middle at 960 the finger
        // moves from 1860 to 60 and back, by 60 in each frame.
        const int step = std::abs(frame % (2 * there) - there);
        Pointer::Move(0, middle + glm::vec2(60 * (step - there / 2), 0));
    };
    Pointer::Press(0, middle);
    for (int i = 0; i < 110; ++i, App::RunFrame(frameSeconds)) drag(i); // every letter has been seen then
    // The frames are counted from 0 again, so the finger jumps once. That falls into the frames
    // that are not measured.
    MeasureFrames(report, 1, "all rooms as they scroll", drag);
    // Lifts the finger, which would otherwise stay down in the measurements that follow.
    Pointer::Cancel(0);
}

// The pages that need no server, one after the other.
void MeasureStore(Report& report) {
    using Page = StoreSubPageBehavior::SubPageType;
    const auto runSecond = [] {
        for (int i = 0; i < 60; ++i) App::RunFrame(frameSeconds);
        Device::Finish();
    };
    // Loads no scene of its own: it uses the menu that MeasureRooms has loaded, and has to run
    // after it.
    MainMenuWindowsInfo& windows = *MainMenuManager::I->info;
    const auto store = windows.GetWindow<StoreFullscreenWindowBehavior>(WindowType::Store);
    while (MainMenuManager::I->menuHistory->CanNotSwitchWindow()) App::RunFrame(frameSeconds);
    windows.OpenWindow(WindowType::Store);
    while (!store->IsShown) App::RunFrame(frameSeconds);
    runSecond();
    const auto openPages = [&] {
        double slowest = 0;
        // The main page comes last, so that a second round begins with a real change of page as
        // well.
        for (const Page page : {Page::Tokens, Page::DominoChips, Page::GoldBones, Page::Main}) {
            slowest = std::max(slowest, MillisecondsFor([&] {
                                   // The frame belongs to the time, since the page is only seen
                                   // once it has run. The second that follows is not measured and
                                   // lets the page settle.
                                   store->SwitchPage(page);
                                   App::RunFrame(frameSeconds);
                               }));
            runSecond();
        }
        return slowest;
    };
    // The two calls must stay in this order: the first one opens each page for the first time, the
    // second finds what that left behind.
    report.AtMost(30, "ms", openPages(), "until a page of the store is seen for the first time");
    report.AtMost(10, "ms", openPages(), "until it is seen again");
}

void MeasureView(Report& report) {
    const auto open = [] { return MillisecondsFor([] { Template::Load("Sheet")->Create(); }); };
    // Has to be the first use of this template in the process, or there is nothing left to load.
    // main therefore measures it before the others.
    const double first = open();
    std::vector<double> later;
    for (int i = 0; i < 50; ++i) later.push_back(open());
    report.AtMost(30, "ms", first, "until a view of more than 200 objects is open for the first time");
    report.AtMost(1, "ms", Part(later, 0.5), "until it is open again");
}

void MeasureDialog(Report& report) {
    const auto runSecond = [] {
        for (int i = 0; i < 60; ++i) App::RunFrame(frameSeconds);
        Device::Finish();
    };
    Scenes::Load("Dialogs");
    runSecond();
    const auto open = [&] {
        const double time = MillisecondsFor([] {
            DialogManager::Instance->ShowLogoutDialog({}, {});
            App::RunFrame(frameSeconds);
        });
        // Closed again outside the measured time, with a second of frames after it, so that each
        // opening begins without a dialog.
        DialogManager::Instance->CloseAllOpenDialogs();
        runSecond();
        return time;
    };
    const double first = open();
    std::vector<double> later;
    for (int i = 0; i < 20; ++i) later.push_back(open());
    report.AtMost(30, "ms", first, "until a dialog is seen for the first time");
    report.AtMost(1, "ms", Part(later, 0.5), "until it is seen again");
}

// A whole spin of the big wheel, with the clicks of its pointer.
void MeasureWheel(Report& report) {
    SceneObject& canvas = SceneObject::New("canvas");
    // A high order puts it over what the scene shows, so that it is really drawn.
    canvas.Add<Canvas>().order = 100;
    SceneObject& wheel = Template::Load("minigames/Wheel")->Create(&canvas);
    const SpinwheelPrize prize{.type = MiniGamePrizeType::GoldBone, .amount = 2};
    const auto sectors = wheel.GetAllDown<SpinwheelWheelElement>();
    for (const Ref<SpinwheelWheelElement>& sector : sectors) sector->Init(prize);
    const Ref<ArrowSpinner> arrow = wheel.GetDown<ArrowSpinner>();
    const Ref<WheelSoundController> sound = wheel.Get<WheelSoundController>();
    arrow->OnArrowFree.Add(sound.Get(), &WheelSoundController::PlayRegular);
    arrow->OnArrowImitating.Add(sound.Get(), &WheelSoundController::PlayCommon);
    const Ref<SpinwheelRoll> roll = wheel.Get<SpinwheelRoll>();
    const auto spin = [&] {
        const AsyncResult<bool> token;
        // Already answered when the roll gets it, so that the spin has no server to wait for.
        token.Complete(true);
        return roll->Start(roll->RollTo(sectors.front(), token));
    };
    // A whole spin runs unmeasured until its handle is done, so that what is needed only once is
    // there. The second one is then measured.
    for (const Handle first = spin(); first;) App::RunFrame(frameSeconds);
    spin();
    MeasureFrames(report, 1, "the big wheel as it turns", [](int) {});
    canvas.Destroy();
}

// The ring of Higher or Lower, from one rest to the next.
void MeasureRing(Report& report) {
    SceneObject& canvas = SceneObject::New("canvas");
    canvas.Add<Canvas>().order = 100;
    SceneObject& window = Template::Load("minigames/HiLo")->Create(&canvas);
    window.Get<FullscreenWindowBehavior>()->ShowWindow();
    for (int i = 0; i < 120; ++i) App::RunFrame(frameSeconds);
    const Ref<HiLoRing> ring = window.GetDown<HiLoRing>();
    Handle turning;
    MeasureFrames(report, 1, "the ring of Higher or Lower as it turns", [&](int) {
        // A new turn starts as soon as the last one is done, so the ring keeps turning however
        // many frames are measured.
        if (!turning) turning = ring->Start(ring->RotateTo(ring->Target()));
    });
    canvas.Destroy();
}

// With all that its window shows.
void MeasureSmallWheel(Report& report) {
    constexpr int framesBefore = 50, frames = 300;
    Services::Get<WindowService>()->ShowBeforeMatchmakingSpinwheelView();
    for (int i = 0; i < framesBefore; ++i) App::RunFrame(frameSeconds);
    const Ref<BeforeMatchmakingSpinwheelView> window = Scenes::Find<BeforeMatchmakingSpinwheelView>();
    // Clicked only after the window has had 50 frames to come in; 50 more pass before the 300 that
    // count.
    window->Object().Find("game/tap")->Get<Button>()->Click();
    for (int i = 0; i < framesBefore; ++i) App::RunFrame(frameSeconds);
    FrameFigures figures;
    for (int i = 0; i < frames; ++i) figures.TakeOne();
    figures.TellSpeed(report, 1, "the small wheel as it turns");
    figures.TellMemory(report);
    window->Close();
}

// A finger runs over one row of cells after the other, in half a second each. Then there is a new card.
void MeasureScratchCard(Report& report) {
    constexpr int rows = 3, framesForRow = 30;
    SceneObject& object = SceneObject::New("canvas");
    Canvas& canvas = object.Add<Canvas>();
    canvas.order = 100;
    SceneObject& card = Template::Load("minigames/ChipsCard")->Create(&object);
    const SceneObject& cover = card.GetDown<ScratchCover>()->Object();
    App::RunFrame(frameSeconds);
    const auto placeAt = [&](int frame) {
        // 90 frames make one card, then the rows begin again: frame 95 is back in row 0.
        const int row = frame / framesForRow % rows;
        const float way = static_cast<float>(frame % framesForRow) / framesForRow;
        // Even rows run forwards and odd ones backwards, so the finger does not jump between them.
        // The height is the middle of the row: frame 45 is halfway through row 1 and gives 0.5 and
        // 0.5.
        const glm::vec2 part(row % 2 == 0 ? way : 1 - way, (static_cast<float>(row) + 0.5f) / rows);
        const Rect all = cover.Rectangle();
        // Goes from the cover's own measure by way of the world to the screen, where the pointer
        // moves.
        return canvas.ToScreen(cover.ToWorld(glm::vec3(all.min + all.size * part, 0)));
    };
    using enum SoundEffectType;
    for (const SoundEffectType sound : {Scratch1, Scratch2, Scratch3, Scratch4}) {
        SoundManager::PlayOneShot(sound); // it is read from its file now
    }
    MeasureFrames(report, 1, "a card as it is scratched", [&](int frame) {
        if (frame % (rows * framesForRow) == 0) { // for a new card the finger is lifted
            // The order matters: the finger leaves the old card, the card is made new, and only
            // then is it pressed at the new start. Otherwise a stroke would run across from the
            // end of the last row.
            Pointer::Cancel(0);
            card.Get<ScratcherGame>()->ResetGame();
            Pointer::Press(0, placeAt(frame));
        }
        Pointer::Move(0, placeAt(frame));
    });
    Pointer::Cancel(0);
    object.Destroy();
}

void MeasurePictures(Report& report) {
    const double time = MillisecondsFor([] {
        // Asks for the pixels too, so that a picture which is only read when needed is counted in
        // full.
        for (const char* name : {"wheel-border", "wheel-disc", "wheel-hub"}) Picture::Load(name)->Pixels();
    });
    report.AtMost(30, "ms", time, "until the wheel has its pictures, which are the largest of all");
}

void MeasureStoring(Report& report) {
    report.AtMost(50, "us", MicrosecondsToKeepValue(), "to keep a preference");
}

void MeasureGames(Report& report) {
    constexpr int games = 20000;
    LogProvider::Factory().Level = LogLevel::Off;
    Random::Seed(1);
    RandomMatch match(DominoMatchType::AllFive, 2);
    std::size_t tiles = 0;
    const double time = MillisecondsFor([&] {
        for (int i = 0; i < games; ++i) {
            // Points would add up from round to round, and the rounds would no longer begin alike.
            for (SimplePlayerInfo& player : match.data.players) player.statisticsPoints = 0;
            match.PlayRound();
            tiles += match.data.table.Train().size();
        }
    });
    // 20000 games in 800 ms are 25000 a second.
    report.AtLeast(20000, "a second", games / time * 1000,
                   fmt::format("random games: All Fives of two, each a round from the deal to its end, "
                               "{:.1f} tiles in the mean",
                               static_cast<double>(tiles) / games));
}

std::string TableOfFour() {
    // The same dice give the same table, and so a text of the same length, on each run.
    Random::Seed(1);
    RandomMatch match(DominoMatchType::AllFive, 4);
    match.PlayRound();
    MatchDescriptionServer description;
    description.players = match.data.players;
    description.boneyard = match.data.boneyard;
    description.table = match.data.table;
    return Json::Write(description);
}

void MeasureReading(Report& report) {
    constexpr int times = 5000;
    const std::string text = TableOfFour();
    const double time = MillisecondsFor([&] {
        for (int i = 0; i < times; ++i) {
            // A new one for each turn, so that nothing read before is found in it.
            MatchDescriptionServer description;
            // A text that cannot be read, or that has a fault, ends the program: the time of a
            // failed reading would say nothing.
            if (!Json::Read(text, description) || !description.FindFault().empty()) std::abort();
        }
    });
    // Milliseconds for all become microseconds for one: 200 ms for 5000 are 40 us.
    report.AtMost(50, "us", time * 1000 / times,
                  fmt::format("to read and check a table of four players, {} characters", text.size()));
}

}

int main() {
    // Done before the first fork, so that each child already knows the classes.
    AddAllClasses();
    const DataFolder data;
    const double before = Benchmark::MillisecondsWorked();
    // Both must come before each frame is made to draw: children inherit what is added to Frames,
    // and then nothing would ever be at rest.
    const bool isMenuQuiet = IsGoodAlone(&MeasureMenuAtRest);
    const bool isTurnQuiet = IsGoodAlone(&MeasureTurnAtRest);
    // What follows tells how long it takes to draw: so each frame is drawn, also one without changes.
    Frames::Add(Frames::Place::Outside, [] { Screen::Outdate(); });
    const bool isStartFast = IsGoodAlone([=](Report& report) { MeasureStart(report, before); });
    // The driver builds its shaders in memory of the game, but only once: then it finds them on the disk.
    IsGoodAlone([](Report&) { MegabytesOfTable(); });
    const bool isTableSmall = IsGoodAlone(&MeasureMemory);
    const bool isMatchFast = IsGoodAlone(&MeasureMatch);
    const bool isWholeMatchFast = IsGoodAlone(&MeasureWholeMatch);
    const bool isLeadersFast = IsGoodAlone(&MeasureLeaders);
    const bool areWindowsFast = IsGoodAlone(&MeasureWindows);
    Report report;
    // The parent starts its own game only after the last child is done. Earlier, each child would
    // inherit a running one and start it again.
    App::Start({.isHidden = true});
    Device::SetSurface(Device::Surface::Memory);
    AddDesktopServices();
    MeasureView(report);
    MeasureDialog(report);
    MeasureWheel(report);
    MeasureSmallWheel(report);
    MeasureTable(report);
    MeasureRooms(report);
    MeasureStore(report);
    MeasurePictures(report);
    MeasureRing(report);
    MeasureScratchCard(report);
    MeasureStoring(report);
    MeasureGames(report);
    MeasureReading(report);
    // All measurements have run by now, so a miss in one does not keep the others from being
    // reported.
    return report.IsMet() && isStartFast && isTableSmall && isMatchFast && isWholeMatchFast &&
                   isLeadersFast && areWindowsFast && isMenuQuiet && isTurnQuiet
               ? 0
               : 1;
}
