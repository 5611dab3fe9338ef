#include "engine/App.h"
#include "engine/Benchmark.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/InitServer.h"
#include "game/core/StartOptions.h"
#include "game/core/ViewAlone.h"

#include <algorithm>
#include <unistd.h>

namespace {

constexpr double frameSeconds = 1 / 60.0;
constexpr double tapSeconds = 0.09; // so that taps may follow each other by a tenth of a second

// The taps that were asked for, one after the other as their time comes.
class Taps {
public:
    explicit Taps(const std::vector<StartOptions::Tap>& taps) {
        for (const StartOptions::Tap& tap : taps) {
            const glm::vec2 position(tap.position.x, Screen::Size().y - tap.position.y);
            touches.push_back({tap.time, position, &Pointer::Press});
            touches.push_back({tap.time + tapSeconds, position, &Pointer::Release});
        }
        std::ranges::stable_sort(touches, {}, &Touch::time);
    }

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
        std::filesystem::remove_all(folder, error);
    }

private:
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / fmt::format("pipwright-{}", getpid());
};

void Open(const StartOptions& options) {
    AddDesktopServices();
    if (!options.server.empty()) InitServer::Setting().address = options.server;
    if (options.safeArea) Screen::SetSafeArea(*options.safeArea);
    if (options.view.empty()) {
        Scenes::Load(options.scene);
        Scenes::RunChanges(); // so that the first frame shows it
    } else {
        ViewAlone::Open(options.view);
    }
}

// The same options give the same picture each time.
bool TakePicture(const StartOptions& options) {
    std::optional<FreshData> freshData;
    if (options.data.empty()) freshData.emplace();
    Clock::UseSteps();
    Random::Seed(0);
    Open(options);
    for (Taps taps(options.taps); Clock::RealTime() < options.time;) {
        taps.HandOn();
        App::RunFrame(frameSeconds);
    }
    App::RunFrame(frameSeconds);
    return App::SavePicture(options.picture);
}

void RunBenchmark(const StartOptions& options) {
    Open(options);
    Benchmark::Run(options.time);
}

bool Play(const StartOptions& options) {
    if (!App::HasWindow()) {
        Log::Error("There is no display. For a picture of the game: ./play --picture FILE");
        return false;
    }
    Open(options);
    for (Taps taps(options.taps); App::RunFrame();) taps.HandOn();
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
    AddAllClasses();
    if (!App::Start({.size = options->size, .isHidden = !options->picture.empty()})) return 1;
    if (!options->picture.empty()) return TakePicture(*options) ? 0 : 1;
    if (options->isBenchmark) return RunBenchmark(*options), 0;
    return Play(*options) ? 0 : 1;
}
