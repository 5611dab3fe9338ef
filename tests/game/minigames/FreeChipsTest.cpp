/*
 * Uses the free chips window as a player would, by taps and the Back key, and compares what it
 * promises with what the game asks the server for. Two kinds of waiting matter: the videos open
 * again by the UTC clock, which Pass() moves, while the chips of the hour follow nextCollectNowIn,
 * which Answer() puts into the server's profile reply. ClaimedChips() empties server.requests as
 * it adds up, so tests call it before a tap to drop older claims and afterwards to read the new
 * ones. The older dialog and the daily deal are checked as well.
 */
#include "engine/input/Keys.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/store/upsells/GetFreeChipsDialog.h"
#include "game/store/upsells/GetFreeChipsNewDialogCrazyDealController.h"
#include "game/ui/DialogManager.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/core/RunningGame.h"

#include <fmt/format.h>
#include <set>

using namespace std::chrono_literals;

namespace {

constexpr double secondsOfVideo = 10; // with the chips that fly afterwards

// Ana has no chips, and looks for some.
struct FreeChipsTest : RunningGame {
    FreeChipsTest() {
        OpenMenu();
        Run(3);
    }

    // The window object can be reached while it is closed: one test takes a button from it before
    // opening it, another checks that it is inactive at the end.
    static SceneObject& Window() { return *MainMenuManager::I->info->GetWindow(WindowType::FreeChips); }
    static SceneObject& Find(const std::string& path) { return *Window().Find("window/" + path); }
    static const std::string& TextOf(const std::string& path) { return Find(path).Get<Text>()->text; }

    static void OpenWindow() {
        Tap(*MainMenuManager::I->Object().Find("screens/edges/bar/bar2"));
        Run(2);
        // ASSERT returns from this helper only, so the calling test goes on after a failure here.
        ASSERT_EQ(MenuHistory::CurrentWindow(), WindowType::FreeChips);
    }
    static void LeaveWindow() {
        Keys::Press(Keys::Key::Back);
        Run(3);
        ASSERT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    }
    static SceneObject& Video(int step) { return Find(fmt::format("videos/video{}/watch", step)); }
    static int ChipsOf(int step) {
        // The text must be bare digits: stoi stops at a comma and would read 2,000 as 2.
        return std::stoi(TextOf(fmt::format("videos/video{0}/amount/chips{0}", step)));
    }
    // Those that can be watched now.
    static std::string OpenVideos() {
        std::string open;
        // The steps are joined as digits: "0" means that only the first can be watched, "01" the
        // first two, and an empty text none.
        for (int step = 0; step < 4; ++step) {
            if (Video(step).Get<Button>()->Reacts()) open += std::to_string(step);
        }
        return open;
    }
    // What the game has asked the server for since the last time.
    int ClaimedChips() {
        int chips = 0;
        // Takes the whole list away, so the next call counts only newer requests. Two claims of
        // 100 and 200 give 300; other requests add nothing.
        for (const Json& request : std::exchange(server.requests, {})) {
            if (request["msg"].Text() == "winThing") chips += static_cast<int>(request["amount"].Whole());
        }
        return chips;
    }
    static void Pass(Clock::Ticks time) {
        // Moves the clock at once instead of playing the hours through, then runs briefly so that
        // the window can notice.
        Clock::SetUtc(Clock::UtcNow() + time);
        Run(0.1);
    }
    void Answer(float secondsUntilChips) {
        server.replies["profile"].Set("nextCollectNowIn", secondsUntilChips);
    }
};

}

TEST_F(FreeChipsTest, four_videos_pay_what_they_promise_and_open_again_a_day_after_the_last) {
    for (const std::string inflow : {"a", "b"}) { // one day each
        Data().RemoteConfig().FreeInflow = inflow;
        OpenWindow();
        for (int step = 0; step < 4; ++step) {
            EXPECT_EQ(OpenVideos(), std::to_string(step)) << inflow;
            // Its result is not needed; the call drops older claims so that only this video's
            // chips are counted below.
            ClaimedChips();
            Tap(Video(step));
            Run(secondsOfVideo);
            EXPECT_EQ(ClaimedChips(), ChipsOf(step)) << inflow << step;
            // Each video pays twice the one before, so the fourth pays eight times the first.
            if (step > 0) EXPECT_EQ(ChipsOf(step), 2 * ChipsOf(step - 1)) << inflow;
        }
        EXPECT_EQ(OpenVideos(), "");
        // The day counts from the last video, and only the seconds spent on it have gone by, so
        // the seconds are left out of the comparison.
        EXPECT_TRUE(TextOf("again/countdown/opening").starts_with("23:59:"));
        // 23 hours are not enough; the next hour completes the day and opens the first video
        // again.
        Pass(23h);
        EXPECT_EQ(OpenVideos(), "");
        Pass(1h);
        EXPECT_EQ(OpenVideos(), "0");
        LeaveWindow();
    }
    OpenWindow();
    Tap(Video(0));
    Run(secondsOfVideo);
    // Two days after a single video the second is still the one to watch: time alone does not
    // start the row again.
    Pass(48h);
    EXPECT_EQ(OpenVideos(), "1") << "only after all four do they begin anew";
}

TEST_F(FreeChipsTest, a_video_is_paid_once_and_can_be_watched_again_if_it_was_not) {
    OpenWindow();
    int step = 0;
    TryAdvertEnds([&](bool isThere) { Hub().SetLostConnectionMain(!isThere); },
                  [&] {
                      ClaimedChips();
                      Tap(Video(step));
                      // The second tap, while the first is being handled, must not pay twice.
                      Tap(Video(step));
                  },
                  [&](const AdvertEnd& end) {
                      // A video watched to its end is paid even if the line was lost; any other
                      // ending pays nothing.
                      EXPECT_EQ(ClaimedChips(), end.isWatched ? ChipsOf(step) : 0);
                      // Only a paid video opens the next one. After other endings the same step is
                      // tried again.
                      if (end.isWatched) ++step;
                      if (!end.isLineLost) EXPECT_EQ(OpenVideos(), std::to_string(step));
                  });
}

TEST_F(FreeChipsTest, those_of_the_hour_wait_for_the_server) {
    const Ref<Button> collect = Find("hour/collect").Get<Button>();
    const struct {
        float secondsLeft;
        const char* shown; // empty if they are there
    } cases[] = {{90.4f, "01:31"}, {3600, "60:00"}, {0.9f, ""}, {5, "00:05"}, {0, ""}};
    for (const auto& at : cases) {
        Data().User().nextCollectNowIn = at.secondsLeft;
        if (MenuHistory::CurrentWindow() != WindowType::FreeChips) {
            OpenWindow();
            // OpenWindow() runs for two seconds, so the value is set again to start this case
            // exactly.
            Data().User().nextCollectNowIn = at.secondsLeft;
        }
        Run(0.02);
        // An empty text begins with its terminating zero, so !*at.shown is true just when no time
        // should be shown.
        EXPECT_EQ(collect->Reacts(), !*at.shown) << at.secondsLeft;
        EXPECT_EQ(Find("hour/collect/face/time").IsActive() ? TextOf("hour/collect/face/time") : "",
                  at.shown);
    }

    Answer(0); // the server does not agree
    Tap(collect->Object());
    Run(5);
    EXPECT_TRUE(collect->Reacts()) << "she can try again";
    Answer(3600);
    // Drops the names of the first, disputed attempt, so that collectNow is counted for the second
    // tap alone.
    server.TakeNames();
    Tap(collect->Object());
    Run(5);
    const std::vector<std::string> asked = server.TakeNames();
    EXPECT_EQ(std::ranges::count(asked, "collectNow"), 1);
    EXPECT_FALSE(collect->Reacts());
}

TEST_F(FreeChipsTest, the_window_is_whole_and_leads_back_after_whatever_happens_in_it) {
    const struct {
        const char* what;
        // A plain function pointer takes only lambdas without captures, which is why these use
        // static helpers and the dialog instance.
        void (*happen)();
    } cases[] = {
        {"nothing", [] {}},
        {"an important dialog",
         [] {
             DialogManager::Instance->ShowNoServerConnectionDialog({});
             Run(1);
             DialogManager::Instance->CloseAllOpenDialogs();
         }},
        {"she leaves while chips fly", [] { Tap(Find("hour/collect")); }},
    };
    for (const auto& at : cases) {
        // Each event is tried with both ways out, the Back key and the close button, and each time
        // the window is opened anew.
        for (const bool isByKey : {false, true}) {
            OpenWindow();
            at.happen();
            Run(1);
            EXPECT_TRUE(Find("videos").IsActiveInHierarchy()) << at.what;
            EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists()) << at.what;
            if (isByKey) {
                Keys::Press(Keys::Key::Back);
            } else {
                Find("close").Get<Button>()->Click();
            }
            Run(3);
            EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll) << at.what;
        }
    }
    OpenWindow();
    LoseConnection();
    Run(8);
    // Open dialogs are cleared first, so that the screen underneath can be judged.
    DialogManager::Instance->CloseAllOpenDialogs();
    Run(2);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::OfflineGameScreen);
    EXPECT_FALSE(Window().IsActive());
}

TEST_F(FreeChipsTest, the_older_dialog_pays_what_it_promises_and_leaves_the_menu_as_it_is) {
    DialogManager::Instance->ShowFreeChipsDialog();
    Run(1);
    const Ref<GetFreeChipsDialog> dialog = Scenes::Find<GetFreeChipsDialog>();
    ClaimedChips();
    Tap(*dialog->Object().Find("card/extra/video/watch"));
    Run(secondsOfVideo);
    EXPECT_EQ(ClaimedChips(), 1200);
    // Set before the tap, so that the profile after collecting tells of an hour to wait and the
    // button goes off.
    Answer(3600);
    Tap(*dialog->Object().Find("card/extra/hour/collect"));
    Run(5);
    const std::vector<std::string> asked = server.TakeNames();
    EXPECT_EQ(std::ranges::count(asked, "collectNow"), 1);
    EXPECT_FALSE(dialog->Object().Find("card/extra/hour/collect")->Get<Button>()->isInteractable);
    Tap(*dialog->Object().Find("card/buttons/close"));
    Run(2);
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
}

TEST_F(FreeChipsTest, the_pack_of_the_day_stays_all_day) {
    using Deals = GetFreeChipsNewDialogCrazyDealController;
    const auto packOfToday = [] {
        SceneObject& drawer = SceneObject::New("drawer");
        // The window is created under an inactive parent so that its products can be set before it
        // wakes. Switching the drawer on afterwards lets the controller choose from them.
        drawer.SetActive(false);
        SceneObject& window = Template::Load("menu/FreeChips")->Create(&drawer);
        const Ref<Deals> deals = window.GetDown<Deals>(true);
        deals->products = {{"first", 1000}, {"second", 2000}, {"third", 3000}};
        drawer.SetActive(true);
        Run(0.02);
        EXPECT_TRUE(window.Find("window/deal")->IsActive());
        // Must be a copy: the text object is gone after DestroyNow().
        const std::string shown = window.Find("window/deal/dealChips")->Get<Text>()->text;
        drawer.DestroyNow();
        return shown;
    };
    std::set<std::string> packs;
    for (int day = 0; day < 20; ++day) {
        const std::string pack = packOfToday();
        // A second, newly created window must show the same pack, so the choice can't depend on
        // the window itself.
        EXPECT_EQ(packOfToday(), pack);
        packs.insert(pack);
        Pass(24h);
    }
    // Over twenty days both larger packs turn up, and the first, of 1,000, is not offered at all.
    EXPECT_EQ(packs, (std::set<std::string>{"2,000", "3,000"}));
    OpenWindow();
    EXPECT_FALSE(Find("deal").IsActive()) << "the store has none";
}
