/*
 * Checks the desktop versions of the phone services, whose answers and events come while frames
 * run and not within the call that asks for them. The tests therefore make a request, see that
 * nothing has happened yet where that matters, run some frames and then look at the answer or at
 * what a listener wrote down. Public fields of the services choose how they behave, such as which
 * errors they give. The last test goes further and starts the whole program again in a child
 * process.
 */
#include "engine/scene/Frames.h"
#include "engine/services/DesktopAdvertising.h"
#include "engine/services/DesktopAttribution.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopNotifications.h"
#include "engine/services/DesktopPhone.h"
#include "engine/services/DesktopPushMessages.h"
#include "engine/services/DesktopRemoteConfig.h"
#include "engine/services/DesktopSignIn.h"
#include "engine/store/Files.h"
#include "tests/DataFolder.h"

#include <cstdlib>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

using testing::ElementsAre;

// Five frames make half a second, enough for the answers awaited here but not for an ad that stays
// a whole second on screen.
void RunFrames(int count = 5) {
    for (int i = 0; i < count; ++i) Frames::Run(0.1);
}

// Writes down what an advertising service tells.
class Viewer : public Host {
public:
    // All events are written into one string, so a test compares their order as well as their
    // number. Failures to load and to show share one method and differ only by their code.
    explicit Viewer(IAdvertising& ads) {
        ads.OnLoaded.Add(this, &Viewer::Loaded);
        ads.OnLoadFailed.Add(this, &Viewer::Failed);
        ads.OnShown.Add(this, &Viewer::Shown);
        ads.OnShowFailed.Add(this, &Viewer::Failed);
        ads.OnClicked.Add(this, &Viewer::Clicked);
        ads.OnRewarded.Add(this, &Viewer::Rewarded);
        ads.OnClosed.Add(this, &Viewer::Closed);
    }
    // Hands over the notes and leaves none behind, so each check sees only what came since the
    // last one.
    std::string Take() { return std::exchange(seen, ""); }

private:
    void Loaded(const Ad& ad) { seen += "loaded " + ad.unit + ";"; }
    void Failed(const Ad& ad, const AdError& error) {
        seen += ad.unit + " " + std::to_string(error.code) + ";";
    }
    void Shown(const Ad& ad) { seen += "shown " + ad.placement + ";"; }
    void Clicked(const Ad&) { seen += "clicked;"; }
    void Rewarded(const Ad& ad) { seen += "rewarded " + ad.placement + ";"; }
    void Closed(const Ad&) { seen += "closed;"; }

    std::string seen;
};

}

TEST(Services, a_rewarded_ad_pays_before_it_closes_unless_the_player_leaves_it) {
    const auto ads = Make<DesktopAdvertising>();
    ads->secondsOnScreen = 0;
    const auto viewer = Make<Viewer>(*ads);
    // Nothing has been loaded, so showing fails with code 204, and even that is told only in a
    // later frame.
    ads->Show("video", "Match");
    EXPECT_EQ(viewer->Take(), "");
    RunFrames();
    EXPECT_EQ(viewer->Take(), "video 204;");

    ads->Load(Ad::Format::Rewarded, "video");
    EXPECT_FALSE(ads->IsLoaded("video"));
    RunFrames();
    EXPECT_TRUE(ads->IsLoaded("video"));
    ads->Show("video", "Match");
    // Show has been called already, but the event for it waits for the next frames.
    EXPECT_EQ(viewer->Take(), "loaded video;");
    RunFrames();
    EXPECT_EQ(viewer->Take(), "shown Match;rewarded Match;closed;");
    // An ad is used up by being shown; the next one needs a Load of its own.
    EXPECT_FALSE(ads->IsLoaded("video"));

    ads->paysRewards = false;
    // The ad now outlasts the five frames after Show, so the click falls while it is still on
    // screen. The 20 frames that follow take 2 seconds and see it close, with no reward among the
    // notes.
    ads->secondsOnScreen = 1;
    ads->Load(Ad::Format::Rewarded, "video");
    RunFrames();
    ads->Show("video", "Match");
    RunFrames();
    EXPECT_EQ(viewer->Take(), "loaded video;shown Match;");
    ads->Click();
    RunFrames(20);
    EXPECT_EQ(viewer->Take(), "clicked;closed;");

    ads->loadError.code = 500;
    ads->Load(Ad::Format::Rewarded, "video");
    RunFrames();
    EXPECT_EQ(viewer->Take(), "video 500;");
}

TEST(Services, a_banner_is_seen_once_it_has_loaded_and_is_shown) {
    const auto ads = Make<DesktopAdvertising>();
    ads->hasOnlyRewarded = false;
    ads->PlaceBanner("banner", "Match", {.width = 320});
    // The wish to show the banner comes before it has loaded and is remembered: it is seen after
    // the frames without a second call.
    ads->ShowBanner("banner", true);
    EXPECT_FALSE(ads->SeenBanner("banner"));
    RunFrames();
    EXPECT_EQ(ads->SeenBanner("banner")->width, 320);
    // Placing the same banner again moves it at once. No frame runs in between, so it stays loaded
    // and shown.
    ads->PlaceBanner("banner", "Match", {.corner = glm::vec2(5, 0)});
    EXPECT_EQ(ads->SeenBanner("banner")->corner, glm::vec2(5, 0));
    ads->RemoveBanner("banner");
    EXPECT_FALSE(ads->SeenBanner("banner"));
}

TEST(Services, players_sign_in_and_out_unless_the_provider_fails) {
    // Holds what the sign-in service stores, so it has to outlive both services made below.
    const DataFolder folder;
    auto signIn = Make<DesktopSignIn>();
    signIn->refused = {"email"};
    const auto answer = signIn->SignIn("fb", {"public_profile", "email"});
    EXPECT_TRUE(answer.IsPending());
    EXPECT_FALSE(signIn->Present("fb"));
    RunFrames();
    // Of the two permissions asked for, the refused one is missing from the account, and signing
    // in succeeds all the same.
    EXPECT_THAT(answer.Value().account->permissions, ElementsAre("public_profile"));
    signIn = Make<DesktopSignIn>(); // the game has ended and begins again
    // The new service was given nothing by the old one, so the account must come from what was
    // stored.
    EXPECT_EQ(signIn->Present("fb")->token, answer.Value().account->token);
    signIn->SignOut("fb");
    EXPECT_FALSE(signIn->Present("fb"));

    signIn->available.insert("apple");
    signIn->errors["apple"] = "1001";
    const auto cancelled = signIn->SignIn("apple", {});
    // Unlike "apple", "gc" was never made available. The request is still answered, but without an
    // account.
    const auto unavailable = signIn->SignIn("gc", {});
    RunFrames();
    EXPECT_EQ(cancelled.Value().error, "1001");
    EXPECT_FALSE(unavailable.Value().account);
}

TEST(Services, fetched_values_count_once_they_are_activated) {
    const auto config = Make<DesktopRemoteConfig>();
    config->SetDefaults({{"adFrequency", "3"}, {"flow", "a"}});
    config->remote = {{"flow", "b"}};
    const auto fetched = config->Fetch();
    RunFrames();
    EXPECT_EQ(fetched.Value().status, IRemoteConfig::FetchStatus::Success);
    // Fetching alone changes nothing the game can see, so values do not shift under it before it
    // activates them.
    EXPECT_EQ(config->Present()["flow"], "a");

    const auto first = config->Activate();
    RunFrames();
    const auto second = config->Activate();
    RunFrames();
    EXPECT_TRUE(first.Value());
    // The second call finds nothing new to activate and says so with false.
    EXPECT_FALSE(second.Value());
    // Remote values replace defaults key by key: "flow" turns to "b", while "adFrequency" keeps
    // its default.
    EXPECT_EQ(config->Present(), (IRemoteConfig::Values{{"adFrequency", "3"}, {"flow", "b"}}));
}

TEST(Services, what_comes_from_outside_arrives_in_a_later_frame) {
    class Reader : public Host {
    public:
        void ReadText(const std::string& text) { read.push_back(text); }
        void ReadMessage(const PushMessage& message) { read.push_back(message.title); }
        void ReadSource(const InstallSource& source) { read.push_back(source.network); }
        void ReadNotification(const PhoneNotification& notification) { read.push_back(notification.title); }
        // One list for all the services, so that the order of arrival across them can be compared
        // too.
        std::vector<std::string> read;
    };
    const auto reader = Make<Reader>();

    const auto messages = Make<DesktopPushMessages>();
    messages->OnMessage.Add(reader.get(), &Reader::ReadMessage);
    messages->Send({.title = "Free chips"});
    const auto links = Make<DesktopLinks>();
    links->OnOpened.Add(reader.get(), &Reader::ReadText);
    links->Open("https://example.com/?bonus=1");
    const auto attribution = Make<DesktopAttribution>();
    attribution->OnSourceChanged.Add(reader.get(), &Reader::ReadSource);
    attribution->FindSource({.network = "billboard"});
    // Sending, opening and finding have all returned, yet no listener has been called.
    EXPECT_THAT(reader->read, ElementsAre());
    RunFrames();
    EXPECT_THAT(reader->read, ElementsAre("Free chips", "https://example.com/?bonus=1", "billboard"));

    reader->read.clear();
    const auto notifications = Make<DesktopNotifications>();
    notifications->OnReceived.Add(reader.get(), &Reader::ReadNotification);
    notifications->Schedule({"chips", "replaced", "", 1});
    // Has the same first field as the one before and takes its place, so two remain scheduled and
    // "replaced" is never read.
    notifications->Schedule({"chips", "chips", "", 2});
    notifications->Schedule({"spin", "spin", "", 3});
    const auto scheduled = notifications->Scheduled();
    RunFrames();
    EXPECT_EQ(scheduled.Value().size(), 2u);
    RunFrames(40);
    EXPECT_THAT(reader->read, ElementsAre("chips", "spin"));
}

TEST(Services, a_computer_without_a_window_only_notes_what_the_game_wants_of_it) {
    const auto phone = Make<DesktopPhone>();
    phone->OpenLink("https://example.com/terms");
    phone->Relaunch();
    EXPECT_THAT(phone->openedLinks, ElementsAre("https://example.com/terms"));
    EXPECT_EQ(phone->relaunches, 1);
    EXPECT_EQ(phone->Language(), "en");
    EXPECT_GT(phone->Memory(), 0);
    // The id depends on the data folder, so two folders on one computer count as two devices.
    const std::string id = phone->DeviceId();
    Files::SetDataFolder("/another/player");
    EXPECT_NE(phone->DeviceId(), id);
}

// The child of this process runs the same program again, which comes to this test once more.
TEST(Services, a_relaunched_game_keeps_its_process_and_its_arguments) {
    constexpr int isAsBefore = 7;
    // The process id shows that the program was replaced within its process, and the filter, which
    // comes from the command line, that the arguments were passed on.
    const auto thisRun = [] { return std::to_string(getpid()) + testing::GTEST_FLAG(filter); };
    // Only the relaunched program finds the variable. It leaves through _exit at once, so that
    // neither the rest of this test nor other tests run in it.
    if (const char* before = std::getenv("RELAUNCHED_RUN")) _exit(before == thisRun() ? isAsBefore : 1);
    const pid_t child = fork();
    if (child == 0) {
        // Set after the fork, since it must hold the child's process id. The environment outlives
        // the relaunch and carries it over.
        setenv("RELAUNCHED_RUN", thisRun().c_str(), 1);
        DesktopPhone::StartAgain();
        // Reached only if the program did not start again. The parent can tell the cases apart: 7
        // for the same run, 1 for a different one, 2 for none.
        _exit(2);
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), isAsBefore);
}
