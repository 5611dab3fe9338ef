/*
 * Runs the program from its arguments to its exit code: 0 for success, 1 for a failure, 2 for
 * arguments that cannot be parsed. The data folder is settled first, then posts may be handed to a
 * running game, and only after that does the app start. From there it takes a picture, runs a
 * benchmark or plays, and each of these goes through Open for the scene, match or view that was
 * asked for. Waiting is done by running frames, so that routines go on meanwhile.
 */
#include "engine/App.h"
#include "engine/Benchmark.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopPhone.h"
#include "engine/services/DesktopPushMessages.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/StartOptions.h"
#include "game/core/ViewAlone.h"
#include "game/diagnostics/panel/DebugService.h"
#include "game/match/MatchMoment.h"
#include "game/match/SelfPlayer.h"
#include "game/services/InitServer.h"

#include <algorithm>
#include <glm/common.hpp>
#include <unistd.h>

namespace {

constexpr double frameSeconds = 1 / 60.0;
constexpr double longestSignIn = 20;
constexpr double longestWaitForMoment = 3600;
constexpr double tapSeconds = 0.09; // so that taps may follow each other by a tenth of a second
constexpr int dragSteps = 30;

// The taps that were asked for, one after the other as their time comes from now on.
class Taps {
public:
    // A tap becomes a press and a release 0.09 s later, a drag becomes a press, thirty moves and a
    // release. Times count from this construction, so it belongs after all loading and waiting.
    explicit Taps(const std::vector<StartOptions::Tap>& taps) {
        for (const StartOptions::Tap& tap : taps) {
            const double time = Clock::RealTime() + tap.time;
            const glm::vec2 position = OnScreen(tap.position);
            touches.push_back({time, position, &Pointer::Press});
            tap.end ? AddDrag(time, position, OnScreen(*tap.end))
                    : touches.push_back({time + tapSeconds, position, &Pointer::Release});
        }
        // HandOn stops at the first touch that is not due, so they must be in order of time. The
        // sort is stable because a drag's last move and its release share one time, and the move
        // has to stay first.
        std::ranges::stable_sort(touches, {}, &Touch::time);
    }

    // Hands on whatever has come due since the last call, which may be several touches after a
    // long frame, and never the same one twice.
    void HandOn() {
        for (; next < touches.size() && touches[next].time <= Clock::RealTime(); ++next) {
            touches[next].act(0, touches[next].position);
        }
    }

private:
    struct Touch {
        double time;
        glm::vec2 position;
        void (*act)(int finger, glm::vec2 position);
    };

    // Turns the height over: on a screen 720 high, a y of 100 becomes 620.
    static glm::vec2 OnScreen(glm::vec2 point) { return {point.x, Screen::Size().y - point.y}; }

    void AddDrag(double time, glm::vec2 from, glm::vec2 to) {
        for (int step = 1; step <= dragSteps; ++step) {
            const glm::vec2 position = glm::mix(from, to, static_cast<float>(step) / dragSteps);
            // The time is stepped before it is stored, so the first move comes one frame after the
            // press and the thirtieth half a second after it, at the end point.
            touches.push_back({time += frameSeconds, position, &Pointer::Move});
        }
        touches.push_back({time, to, &Pointer::Release});
    }

    std::vector<Touch> touches;
    std::size_t next = 0;
};

// What the game of a picture keeps: nothing is there before, and nothing stays. The player's own is not
// touched.
class FreshData {
public:
    FreshData() { Files::SetDataFolder(folder); }
    ~FreshData() {
        std::error_code error;
        // With an error code a failed removal does not throw, which in a destructor would end the
        // program.
        std::filesystem::remove_all(folder, error);
    }

private:
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / fmt::format("pipwright-{}", getpid());
};

// One of real time, unless time is stepped. False once the game has been closed.
bool RunFrame() {
    return Clock::IsStepped() ? App::RunFrame(frameSeconds) : App::RunFrame();
}

// False, with a line in the log, if the server cannot be reached.
bool WaitForServer(const AsyncResult<>& isReady) {
    while (isReady.IsPending()) {
        // Compared with the clock's own reading, not with the start of this wait, so the two waits
        // in Open share one limit.
        if (Clock::RealTime() > longestSignIn) {
            Log::Error("The server does not answer");
            return false;
        }
        if (!RunFrame()) return false;
    }
    return true;
}

bool Open(const StartOptions& options) {
    AddDesktopServices();
    DebugService::isWanted = options.isDebug;
    if (!options.server.empty()) InitServer::Setting().address = options.server;
    if (options.safeArea) Screen::SetSafeArea(*options.safeArea);
    // A view opened without a server needs no scene beneath it. With a server, or with no view,
    // the scene is loaded.
    if (options.view.empty() || !options.server.empty()) {
        Scenes::Load(options.scene);
        Scenes::RunChanges(); // so that the first frame shows it
    }
    if (options.match) {
        const AsyncResult<> hasBegun;
        Routines::StartFree(MatchAlone::Begin(*options.match, hasBegun));
        if (!WaitForServer(hasBegun)) return false;
    }
    if (options.view.empty()) return true;
    // The view is opened only after the sign-in has ended, and not at all if that wait fails.
    if (!options.server.empty()) {
        const AsyncResult<> isSignedIn;
        Routines::StartFree(ViewAlone::SignIn(isSignedIn));
        if (!WaitForServer(isSignedIn)) return false;
    }
    ViewAlone::Open(options.view);
    return true;
}

// False, with a line in the log, if the match never comes to it.
bool WaitFor(const MatchMoment& moment) {
    const AsyncResult<> hasCome;
    // The routine gets the moment by address. It lies in the options, which main keeps until the
    // program ends.
    Routines::StartFree(MatchMoment::Await(&moment, hasCome));
    for (const double end = Clock::RealTime() + longestWaitForMoment; hasCome.IsPending();) {
        if (Clock::RealTime() > end) {
            Log::Error("There is no moment \"{}\" in this match", moment.name);
            return false;
        }
        if (!RunFrame()) return false;
    }
    return true;
}

// The same options give the same picture each time.
bool TakePicture(const StartOptions& options) {
    // Steps and seed are set before Open, so that loading and the start of the match already run
    // on them.
    Clock::UseSteps();
    Random::Seed(0);
    if (!Open(options)) return false;
    if (options.until && !WaitFor(*options.until)) return false;
    const double end = Clock::RealTime() + options.time;
    // Built only now, so that the taps count from the awaited moment and not from the start of the
    // program.
    for (Taps taps(options.taps); Clock::RealTime() < end;) {
        taps.HandOn();
        if (!RunFrame()) return false;
    }
    // One more frame runs before the saving, so even a time of 0 has a frame to show.
    return RunFrame() && App::SavePicture(options.picture);
}

bool RunBenchmark(const StartOptions& options) {
    if (!Open(options)) return false;
    Benchmark::Run(options.time);
    return true;
}

bool Play(const StartOptions& options) {
    if (!App::HasWindow()) {
        Log::Error("There is no display. For a picture of the game: ./play --picture FILE");
        return false;
    }
    if (!Open(options)) return false;
    // The loop ends when the game is closed, which is the normal end of play and therefore counts
    // as success.
    for (Taps taps(options.taps); App::RunFrame();) taps.HandOn();
    return true;
}

// Whether there is nothing to do but to hand messages and links to the game that has this data already.
bool IsForRunningGame(const StartOptions& options) {
    // Called even when there is no post, as every start of the program has to go through it.
    const bool isFirst = DesktopPhone::SwitchOn();
    const bool hasPost = !options.pushes.empty() || !options.links.empty();
    if (!hasPost || DesktopPhone::IsStartedAgain()) return false;
    for (const std::string& push : options.pushes) DesktopPost::Lay(DesktopPushMessages::kind, push);
    for (const std::string& link : options.links) DesktopPost::Lay(DesktopLinks::kind, link);
    // The post is laid by now. The first process goes on and so does one that takes a picture; any
    // other has nothing left to do.
    if (isFirst || !options.picture.empty()) return false;
    Log::Info("Sent to the game that runs");
    return true;
}

}

int main(int argc, char** argv) {
    const std::span arguments = std::span(argv, argc).subspan(1);
    if (std::ranges::find(arguments, std::string_view("--help")) != arguments.end()) {
        fmt::print("{}", StartOptions::Help());
        return 0;
    }
    const std::optional<StartOptions> options = StartOptions::Parse(arguments);
    if (!options) return 2;
    if (!options->data.empty()) Files::SetDataFolder(options->data);
    // Lives until main returns and is declared before selfPlayer, so the folder is removed after
    // that is gone and the picture is saved.
    std::optional<FreshData> freshData;
    if (!options->picture.empty() && options->data.empty()) freshData.emplace();
    // Comes after the data folder is set, since that decides which running game is meant, and
    // before App::Start, so that no window opens just to pass on a link.
    if (IsForRunningGame(*options)) return 0;
    AddAllClasses();
    if (!App::Start({.size = options->size, .isHidden = !options->picture.empty()})) return 1;
    const Own<SelfPlayer> selfPlayer = options->isPlayedBySelf ? Make<SelfPlayer>() : nullptr;
    if (!options->picture.empty()) return TakePicture(*options) ? 0 : 1;
    if (options->isBenchmark) return RunBenchmark(*options) ? 0 : 1;
    return Play(*options) ? 0 : 1;
}
