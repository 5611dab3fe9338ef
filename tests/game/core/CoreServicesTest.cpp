// The small services of the application, each by itself.

#include "engine/scene/Template.h"
#include "engine/services/DesktopPhone.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/basics/LogProvider.h"
#include "game/core/AppRestarter.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/VersionManager.h"
#include "game/data/Situation.h"
#include "game/net/NetworkService.h"
#include "game/net/http/EmptyHttpApi.h"
#include "game/net/http/HttpProvider.h"
#include "game/net/http/SaveRoomHttpStringParser.h"
#include "game/services/EnvironmentService.h"
#include "game/services/RoutineService.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"
#include "tests/game/core/StartingGame.h"

#include <gmock/gmock.h>

namespace {

// A cover made from its template and already faded out: the constructor hides it and lets more
// than the second of its fade go by, so each test begins with nothing to be seen.
struct Cover : StartingGame {
    Ref<RoutineService> routines = &SceneObject::New("routines").Add<RoutineService>();
    // Declared before the members below, which look up their parts in it while they are
    // initialized.
    SceneObject& object = Template::Load("LoadingCover")->Create();
    Ref<LoadingCoverService> cover = object.Get<LoadingCoverService>();
    GroupOpacity& group = *object.Get<GroupOpacity>();
    GroupOpacity& background = *object.Find("background")->Get<GroupOpacity>();

    Cover() {
        cover->Construct(routines);
        cover->Hide(0);
        Run(1.1);
    }
};

}

TEST_F(Cover, keeps_fingers_away_until_it_is_no_longer_seen) {
    EXPECT_FALSE(group.stopsPointers);
    cover->Show(true);
    // Pointers are stopped as soon as Show is called, before any of the cover can be seen.
    EXPECT_TRUE(group.stopsPointers);
    Run(0.5);
    EXPECT_NEAR(group.opacity, 0.5, 0.05);
    cover->Hide(0);
    Run(0.3);
    // A whole fade takes about a second, and hiding goes on from where showing had come: 0.5 less
    // 0.3 leaves 0.2. Pointers are let through only at 0.
    EXPECT_NEAR(group.opacity, 0.2, 0.05);
    EXPECT_TRUE(group.stopsPointers);
    Run(0.4);
    EXPECT_EQ(group.opacity, 0);
    EXPECT_FALSE(group.stopsPointers);
}

TEST_F(Cover, lays_its_logo_over_no_other_and_leaves_its_cup_where_the_screen_behind_has_one) {
    const GroupOpacity& logo = *object.Find("background/picture/logo")->Get<GroupOpacity>();
    const GroupOpacity& cup = *object.Find("background/picture/planks/cup")->Get<GroupOpacity>();
    SceneObject& behind = SceneObject::New("behind");
    behind.Add<Canvas>();
    Template::Load("parts/Planks")->Create(&behind);
    // Part of the way through a fade the logo is at 0, and the cup is at 1 only if an active one
    // lies behind. ShowNow brings both to 1 at once, whatever is behind.
    for (const bool hasCup : {true, false}) {
        behind.SetActive(hasCup);
        cover->Show(true);
        Run(0.7);
        EXPECT_EQ(logo.opacity, 0);
        EXPECT_EQ(cup.opacity, hasCup ? 1 : 0);
        cover->ShowNow();
        EXPECT_EQ(logo.opacity, 1);
        EXPECT_EQ(cup.opacity, 1);
        cover->Hide(0);
        Run(0.3);
        EXPECT_EQ(logo.opacity, 0);
        EXPECT_EQ(cup.opacity, hasCup ? 1 : 0);
        // Lets the fade end, so the next pass begins with a hidden cover as well.
        Run(1);
    }
}

TEST_F(Cover, lets_the_screen_behind_be_seen_if_asked) {
    cover->Show(false);
    Run(0.5);
    cover->Show(true); // the first one counts until it is through
    // 0.3 is the background that Show(false) asks for, and a call half way through the fade does
    // not change it. After the fade the same call sets it to 1 without any time passing.
    EXPECT_NEAR(background.opacity, 0.3, 0.001);
    Run(1);
    cover->Show(true);
    EXPECT_EQ(background.opacity, 1);
}

TEST_F(Cover, stays_when_it_was_needed_at_once) {
    cover->Show(false);
    cover->Hide(0.2f);
    Run(0.5);
    // Comes when hiding has already been asked for and has to call it off, or the cover would be
    // gone two seconds later. It also makes the background full again, which Show(false) had left
    // thin.
    cover->ShowNow();
    Run(2);
    EXPECT_EQ(group.opacity, 1);
    EXPECT_EQ(background.opacity, 1);
    EXPECT_TRUE(group.stopsPointers);
}

TEST_F(Cover, goes_with_its_reason_also_while_the_first_match_stands_still) {
    Situation::SetState(GameState::Game);
    // With the scale at 0 the cover still reaches 1 in 1.1 seconds, so its fade does not depend on
    // scaled time.
    Clock::SetScale(0);
    // The cover stays while the given function returns true. No Hide follows: the change to
    // Victory alone takes it away.
    cover->Show(true, &Situation::IsInGame);
    Run(1.1);
    EXPECT_EQ(group.opacity, 1);
    Situation::SetState(GameState::Victory);
    Run(1.1);
    EXPECT_EQ(group.opacity, 0);
    // Without such a function nothing ends it, so it is still there after three seconds.
    cover->Show(true); // on the way to the menu
    Run(3);
    EXPECT_EQ(group.opacity, 1);
}

TEST_F(StartingGame, runs_no_routine_once_it_ends) {
    struct Listener : Host {
        int ends = 0;
        void End() { ++ends; }
        // No time is run in this test, so the routine cannot finish by itself, and its handle can
        // turn false only through Dispose.
        Routine Wait() { co_await Seconds(1); }
    } listener;
    RoutineService& service = SceneObject::New("routines").Add<RoutineService>();
    service.OnDispose.Add(&listener, &Listener::End);
    const Handle running = service.StartRoutine(listener.Wait());
    EXPECT_TRUE(running);
    service.Dispose();
    // The second call does not tell OnDispose again. A routine started afterwards is refused with
    // an empty handle.
    service.Dispose();
    EXPECT_EQ(listener.ends, 1);
    EXPECT_FALSE(running);
    EXPECT_FALSE(service.StartRoutine(listener.Wait()));
}

TEST_F(StartingGame, is_told_its_servers_once) {
    LogLines log;
    EnvironmentService service;
    EXPECT_EQ(service.CurrentEnvironment(), AppEnvironment::Sandbox);
    service.SetCurrentEnvironment(AppEnvironment::Prod);
    // The first choice holds: this one changes nothing and writes no line. Only after Dispose can
    // another be made, and the log level follows it, from Off with Prod to Debug with Dev.
    service.SetCurrentEnvironment(AppEnvironment::Dev);
    EXPECT_EQ(service.CurrentEnvironment(), AppEnvironment::Prod);
    EXPECT_EQ(LogProvider::Factory().Level, LogLevel::Off);
    EXPECT_THAT(log.lines, testing::ElementsAre("Environment set to Prod"));
    service.Dispose();
    service.SetCurrentEnvironment(AppEnvironment::Dev);
    EXPECT_EQ(LogProvider::Factory().Level, LogLevel::Debug);
}

TEST_F(StartingGame, shows_the_team_which_servers_it_plays_with) {
    IEnvironmentService& service = Services::Add<IEnvironmentService>(Make<EnvironmentService>());
    // Remembered before the view is written and set again once it is created, so that later loads
    // read from the same folder as before.
    const std::filesystem::path resources = Files::ResourceFolder();
    WriteAsset("views/Servers.xml",
               R"(<object name="label"><Text/><EnvironmentView txt="#label"/></object>)");
    const Ref<Text> label = Template::Load("Servers")->Create().Get<Text>();
    Files::SetResourceFolder(resources);
    Run(0.02);
    EXPECT_EQ(label->text, "Sandbox");
    service.SetCurrentEnvironment(AppEnvironment::Stage);
    // No time passes after the change, so the label follows the service at once and not with the
    // next frame.
    EXPECT_EQ(label->text, "Stage");
    EXPECT_EQ(VersionManager::ParseEnvironmentString(AppEnvironment::Stage, true), "STAGE");
}

TEST_F(StartingGame, begins_anew_after_half_an_hour_away) {
    struct Restarter : AppRestarter {
        using AppRestarter::FocusChanged;
    };
    auto& restarter = SceneObject::New("game").Add<Restarter>();
    const Ref<DesktopPhone> phone = dynamic_cast<DesktopPhone*>(Services::Get<IPhone>().Get());
    // The limit is 1800 seconds. The counter is not set back between the passes, so the shorter
    // absence has to come first: it leaves 0, and the longer one makes it 1.
    for (const int seconds : {1799, 1801}) {
        restarter.FocusChanged(false);
        Clock::SetUtc(Clock::UtcNow() + std::chrono::seconds(seconds));
        restarter.FocusChanged(true);
        EXPECT_EQ(phone->relaunches, seconds > 1800);
    }
}

TEST_F(StartingGame, knows_whether_the_result_of_a_match_was_saved) {
    struct Case {
        const char* reply;
        bool isSaved;
    };
    Begin();
    SaveRoomHttpStringParser parser(Services::Get<NetworkService>());
    // An error of 1 outweighs a code of 0, while an error of 2 counts as saved even without a
    // code. A reply with neither, an empty one and one that is no JSON all count as not saved.
    for (const Case& answer :
         {Case{R"({"code":0})", true}, Case{R"({"error":2})", true}, Case{R"({"error":1,"code":0})", false},
          Case{R"({"code":5})", false}, Case{"{}", false}, Case{"", false}, Case{"<html>", false}}) {
        EXPECT_EQ(parser.TryParse(answer.reply), answer.isSaved) << answer.reply;
    }
}

TEST_F(StartingGame, hears_of_each_answer_once_and_of_none_without_a_network) {
    // Accepts whatever is not empty, so the outcome depends on the network and not on what the
    // server says.
    struct NotEmpty : IStringParser {
        bool TryParse(std::string_view response) override { return !response.empty(); }
    };
    const Own<HttpProvider> provider = Make<HttpProvider>(
        std::make_unique<EmptyHttpApi>(servers->Address() + "/version"), std::make_unique<NotEmpty>());
    std::string heard;
    const ResponseActions actions{{this, [&] { heard += "yes "; }}, {this, [&] { heard += "no "; }}};
    provider->Request(actions);
    Run(0.2);
    const Ref<DesktopPhone> phone = dynamic_cast<DesktopPhone*>(Services::Get<IPhone>().Get());
    phone->isOnline = false;
    LogLines log;
    provider->Request(actions);
    // A single action instead of a pair is called for a failure too, as here without a network.
    provider->Request({this, [&] { heard += "either"; }});
    Run(0.2);
    EXPECT_EQ(heard, "yes no either");
    EXPECT_THAT(log.lines, testing::Each("Internet doesn't reachable"));
}
