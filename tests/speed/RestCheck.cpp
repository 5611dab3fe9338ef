/*
 * Measures how much the game draws and works while nothing is touched, once in the menu and once
 * at a table. Each measurement first brings the game to rest. Then Compare lets Watch run the same
 * number of frames twice, as they come and with each one drawn, and reports the first against the
 * second.
 */
#include "tests/speed/RestCheck.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/match/SelfPlayer.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "tests/DataFolder.h"
#include "tests/game/net/SmallServer.h"
#include "tests/speed/HiddenGame.h"
#include "tests/speed/Report.h"
#include "tests/speed/SettingsServer.h"

#include <ctime>
#include <fmt/format.h>

namespace {

// Ten seconds of the game at frameSeconds each.
constexpr int frames = 600;

// Of all threads together.
double MillisecondsWorkedByAll() {
    timespec worked{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &worked);
    return static_cast<double>(worked.tv_sec) * 1e3 + static_cast<double>(worked.tv_nsec) / 1e6;
}

struct Rest {
    int drawn = 0;
    double milliseconds = 0; // for a frame
};

// As a phone shows it, or with each frame drawn whole.
Rest Watch(bool drawsAll) {
    Rest rest;
    const double before = MillisecondsWorkedByAll();
    for (int i = 0; i < frames; ++i) {
        if (drawsAll) Screen::Outdate();
        App::RunFrame(frameSeconds);
        // Waits for the drawing to be done, so that its work falls into the time measured here.
        if (Renderer::HasDrawn()) Device::Finish();
        rest.drawn += Renderer::HasDrawn();
    }
    rest.milliseconds = (MillisecondsWorkedByAll() - before) / frames;
    return rest;
}

void Compare(Report& report, int mostDrawn, double largestPart, const char* what) {
    // The quiet run comes first, then the one that draws each frame.
    const Rest rest = Watch(false), all = Watch(true);
    report.AtMost(mostDrawn, "frames", rest.drawn, fmt::format("of {} drawn for {}", frames, what));
    // 0.2 ms against 5 ms gives 0.04, which would meet a target of 0.05.
    report.AtMost(largestPart, "times", rest.milliseconds / all.milliseconds,
                  fmt::format("the work of drawing each of them: {:.2f} ms a frame, {:.2f} ms, all threads "
                              "together",
                              rest.milliseconds, all.milliseconds));
}

// For so many seconds.
void RunUntilStill(double seconds) {
    // Counts the game's time since the last drawn frame; each drawn one sets it back to 0.
    for (double still = 0; still < seconds; still = Renderer::HasDrawn() ? 0 : still + frameSeconds) {
        App::RunFrame(frameSeconds);
    }
}

}

void MeasureMenuAtRest(Report& report) {
    const DataFolder folder; // in which she stays signed in
    StartHiddenGame();
    // Before the scene loads, so that the starting game finds her signed in.
    SocialWrapperBase::SaveInternal("key", "ana", "token");
    SmallServer games;
    games.replies["profile"] = Json::Parse(R"({"code":0,"userId":"ana","userKey":"key","token":"token",)"
                                           R"("gamesAmount":{"total":40}})");
    const Own<SettingsServer> server = Make<SettingsServer>(games.Address());
    Scenes::Load("BootstrapScene");
    Scenes::RunChanges();
    Services::Get<IDataService>()->User().SetServerTokenForOffline("token");
    while (!IsMenuAt(WindowType::MainMenuScroll)) App::RunFrame(frameSeconds);
    RunUntilStill(2); // its only moving part, the wheel's button, rests longer than that
    Compare(report, 180, 0.05, "a menu at rest");
}

void MeasureTurnAtRest(Report& report) {
    const Own<SettingsServer> server = Make<SettingsServer>();
    BeginMatchOfFour();
    constexpr std::size_t longLine = 8;
    const MatchData& match = Services::Get<IDataService>()->Match();
    Own<SelfPlayer> finger = Make<SelfPlayer>();
    while (match.table.Train().size() < longLine || match.IsMyTurn()) App::RunFrame(frameSeconds);
    // Let go while another plays, so that the player's next turn begins untouched and nobody ends
    // it.
    finger.reset();
    while (!match.IsMyTurn()) App::RunFrame(frameSeconds);
    constexpr int framesUntilRingRuns = 180;
    // Three seconds of the turn pass before the measurement.
    for (int i = 0; i < framesUntilRingRuns; ++i) App::RunFrame(frameSeconds);
    Compare(report, 200, 0.33, "a turn in which the player thinks");
}
