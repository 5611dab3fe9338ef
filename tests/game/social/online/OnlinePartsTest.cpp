#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/services/DesktopCrashReports.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopPhone.h"
#include "engine/services/DesktopPushMessages.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/DataService.h"
#include "game/services/CloudServicesInitializer.h"
#include "game/services/Services.h"
#include "game/social/online/OnlineServices.h"
#include "game/social/online/links/UriBuilder.h"
#include "game/social/online/processors/RewardableAction.h"
#include "game/social/online/pushes/Notification.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Shared by the processors, which append their names in the order they are called. Empty it before
// a check.
std::string taken;

// Takes what has "gift" in it, and writes its name down.
class Taker : public ScriptableProcessor {
public:
    // The pattern matters for links and is chosen for each processor; for messages IsApplicable
    // decides, and looks for "gift" whatever the pattern is.
    Taker(const char* name, int priority, const char* newPattern = "gift")
        : ScriptableProcessor(name, priority),
          ownPattern(newPattern) {}

    const std::string& Pattern() const override { return ownPattern; }
    bool IsApplicable(const INotification& notification) const override { return notification.Has("gift"); }
    void Handle(const Uri&) override { taken += ResourcePath(); }
    void Handle(const INotification&) override { taken += ResourcePath(); }

private:
    std::string ownPattern;
};

// The services of a phone on which the game begins.
struct OnlinePartsTest : testing::Test, Host {
    // A member, and so in place before the constructor's body makes the data service.
    DataFolder folder;

    OnlinePartsTest() {
        Clock::UseSteps();
        AddAllClasses();
        AddDesktopServices();
        Services::Add<IDataService>(Make<DataService>());
    }
    // The services are global, and would otherwise stay for the next test.
    ~OnlinePartsTest() override { Services::Clear(); }

    // Five frames of 0.02, a tenth of a second in all.
    static void Run() {
        for (int i = 0; i < 5; ++i) Frames::Run(0.02);
    }
    template<class Desktop, class Service>
    static Desktop& Find() {
        // A cast to a reference throws if the service is of another class, so a wrong pair of
        // types fails right here.
        return dynamic_cast<Desktop&>(*Services::Get<Service>());
    }

    std::vector<std::string> heard;
    void Hear(const std::string& text) { heard.push_back(text); }
    void HearLink(const Uri& link) { heard.push_back(link.Text()); }
    void HearMessage(const INotification& message) { heard.push_back(message.ToString()); }
    void HearFailure() { heard.emplace_back("failed"); }
};

}

TEST_F(OnlinePartsTest, the_highest_priority_comes_first_and_equals_in_their_order) {
    // Declared before the router and the handler, and so destroyed after them.
    Taker a("a", 0), b("b", 0), high("H", 7), other("-", 9, "room"), all("*", -1, "");
    DeepLinkRouter router;
    NotificationHandler handler;
    // Registered out of order, and "a" twice, though it may be called just once.
    for (Taker* each : {&a, &b, &all, &high, &other, &a}) router.Register(*each);
    for (Taker* each : {&a, &b, &high, &a}) handler.Register(*each);
    const Uri link = *Uri::Read("https://pipwright.example/?gift=1");
    const Notification message("", "", {{"gift", "1"}});

    struct Case {
        bool isForAll;
        const char* ofLink;
        const char* ofMessage;
    };
    // With processing by several, H (7) comes before a and b (0) and * (-1), whose empty pattern
    // fits any link. "-" has the highest priority but waits for "room", so it stays out. Otherwise
    // the first one takes it alone. The handler was not given *, hence "Hab".
    for (const Case& each : {Case{true, "Hab*", "Hab"}, Case{false, "H", "H"}}) {
        router.SetMultiProcessingEnabled(each.isForAll);
        handler.SetMultiProcessingEnabled(each.isForAll);
        taken.clear();
        router.Handle(link);
        EXPECT_EQ(std::exchange(taken, ""), each.ofLink);
        handler.Handle(message);
        EXPECT_EQ(std::exchange(taken, ""), each.ofMessage);
    }
    router.Unregister(high);
    router.Handle(link);
    // Still for one alone: without H, a and b are equal, and a was registered first.
    EXPECT_EQ(taken, "a");
}

TEST(Uri, is_read_as_it_was_received) {
    struct Case {
        const char* text;
        const char* pathAndQuery; // none if it is no link
    };
    // The part after "#" is left out, and %20 stays as it came. Quotes and braces are accepted,
    // but spaces and line breaks are not. A scheme is required and cannot begin with a digit.
    for (const Case& each : {
             Case{"https://pipwright.example/gifts?bonus=a%20b&x#end", "/gifts?bonus=a%20b&x"},
             Case{"https://pipwright.example", ""},
             Case{"pipwright:?bonus=b7", "?bonus=b7"},
             Case{R"(pipwright://x?action={"item":6,"amount":5})", R"(?action={"item":6,"amount":5})"},
             Case{"bonus=welcome", nullptr},
             Case{"://x", nullptr},
             Case{"7up:x", nullptr},
             Case{"https://x/ y", nullptr},
             Case{"https://x/\n", nullptr},
             Case{"", nullptr},
         }) {
        const std::optional<Uri> uri = Uri::Read(each.text);
        ASSERT_EQ(uri.has_value(), each.pathAndQuery != nullptr) << each.text;
        if (!uri) continue;
        EXPECT_EQ(uri->Text(), each.text);
        EXPECT_EQ(uri->PathAndQuery(), each.pathAndQuery);
    }
}

// The first parameter follows "?" and the others "&", also after the first has been removed. Names
// have to match as a whole: removing "a" leaves "a b", and removing the absent "c" changes
// nothing.
TEST(UriBuilder, makes_links_of_any_names_and_values) {
    UriBuilder link;
    EXPECT_EQ(link.SetUrl("u").ToString(), "u");
    link.AddParameter("a b", "x&y").AddParameter("b", "1").AddParameter("a", "é");
    EXPECT_EQ(link.ToString(), "u?a%20b=x%26y&b=1&a=%C3%A9");
    EXPECT_EQ(link.RemoveParameter("a").RemoveParameter("c").ToString(), "u?a%20b=x%26y&b=1");
    EXPECT_EQ(link.RemoveParameter("a b").ToString(), "u?b=1");
}

TEST(RewardableActions, lead_to_their_small_games) {
    // An unknown name is reported and becomes None, and asking for the scene of None is reported
    // as well.
    ExpectError("unsupported item string: ");
    ExpectError("unsupported item type: None");
    using Utility = RewardableActionUtility;
    for (const auto& [name, scene] : {std::pair{"spinWheel", "SpinwheelScene"},
                                      {"scratcher", "ScratcherScene"},
                                      {"hiLo", "HiLoScene"},
                                      {"poker", ""},
                                      {"", ""}}) {
        EXPECT_EQ(Utility::GetMiniGameScene(Utility::FromString(name)), scene);
    }
    EXPECT_EQ(Utility::ToString(RewardableAction::HiLo), "hiLo");
    EXPECT_EQ(Utility::ToString(RewardableAction::None), "invalid");
}

// --- The services

TEST_F(OnlinePartsTest, drop_what_comes_before_the_phone_was_found_to_be_good_and_after_their_release) {
    CloudCrashReportService crashes;
    CloudPushNotificationService pushes;
    CloudDynamicLinkService links;
    pushes.Receiver().OnUserTokenReceived.Add(this, &OnlinePartsTest::Hear);
    pushes.Receiver().OnNotificationReceived.Add(this, &OnlinePartsTest::HearMessage);
    links.Receiver().OnLinkReceived.Add(this, &OnlinePartsTest::HearLink);
    // Sends one of each kind, marked with the same word, so that what was heard tells at which
    // time it came through.
    const auto comeAll = [&](const char* when) {
        crashes.Log(when);
        Find<DesktopPushMessages, IPushMessages>().Send({.title = when, .data = {{"b", "2"}, {"a", "1"}}});
        Find<DesktopLinks, ILinks>().Open(std::string("https://x/") + when);
        Run();
    };
    // Crash reports, messages and links are started and released alike, through their common base.
    const std::vector<CloudService*> all = {&crashes, &pushes, &links};

    comeAll("early");
    CloudServicesInitializer::Initialize();
    for (CloudService* each : all) each->Initialize();
    // A second start must not double anything: the token and the message are expected once each.
    pushes.Initialize();
    Run();
    EXPECT_EQ(pushes.Receiver().GetUserToken(), "desktop");
    comeAll("now");
    // The services are released before what they rest on.
    for (CloudService* each : all) each->Release();
    CloudServicesInitializer::Release();
    comeAll("late");
    // Of the three times just "now" is heard, after the token. The data was given as b, a and is
    // listed as a, b.
    EXPECT_THAT(heard, ElementsAre("desktop", "{Notification} [Title]: now, [Body]: , [a]: 1, [b]: 2",
                                   "https://x/now"));
    // The extra parentheses keep the comma between the template arguments from splitting the
    // macro's.
    EXPECT_THAT((Find<DesktopCrashReports, ICrashReports>().lines), ElementsAre("now"));

    // The same start on a phone without online services, after which nothing may be heard.
    Find<DesktopPhone, IPhone>().hasOnlineServices = false;
    heard.clear();
    CloudServicesInitializer::Initialize();
    for (CloudService* each : all) each->Initialize();
    Run();
    comeAll("without");
    EXPECT_THAT(heard, IsEmpty());
}

// First the long link, which is built at once, then the short one, which is asked for and answered
// through one of two callbacks.
TEST_F(OnlinePartsTest, make_links_that_open_the_game) {
    CloudDynamicLinkService links;
    const DynamicLink gift{.BaseUri = "https://pipwright.example/gift",
                           .AndroidParams =
                               AndroidLinkParams{"com.pipwright", "https://pipwright.example/gift/a"},
                           .IosParams = IosLinkParams("app"),
                           .Data = {{"bonus", "a b"}}};
    links.Provider().PreferedLinkPrefix = "https://go.example";
    // The bonus is encoded twice, as it sits in a link within a link: "a b" becomes a%20b, and
    // then a%2520b. The one iOS id fills both bundle fields.
    EXPECT_EQ(links.Provider().GetLongLink(gift)->Text(),
              "https://go.example?link=https%3A%2F%2Fpipwright.example%2Fgift%3Fbonus%3Da%2520b&"
              "androidPackage=com.pipwright&androidFallback=https%3A%2F%2Fpipwright.example%2Fgift%2Fa&"
              "iosBundle=app&ipadBundle=app");

    // Returns what was heard and empties it, so that the answers do not add up from one call to
    // the next.
    const auto ask = [&] {
        links.RequestShortLink(gift, {this, &OnlinePartsTest::HearLink},
                               {this, &OnlinePartsTest::HearFailure});
        Run();
        return std::exchange(heard, {});
    };
    // Before the start neither callback comes, not even the one for failure.
    EXPECT_THAT(ask(), IsEmpty()) << "the services have not started";
    CloudServicesInitializer::Initialize();
    Run();
    EXPECT_THAT(ask(), ElementsAre("failed"));
    Find<DesktopLinks, ILinks>().shortLink = "https://go.example/7";
    EXPECT_THAT(ask(), ElementsAre("https://go.example/7"));
    // Without a prefix it fails although a short link is still there to be given.
    links.Provider().PreferedLinkPrefix.clear();
    EXPECT_THAT(ask(), ElementsAre("failed"));
}

TEST_F(OnlinePartsTest, share_pages_for_what_has_one) {
    const OnlineServices& hub =
        *Template::Load("SharedObjects")->Create().Find("OnlineServices")->Get<OnlineServices>();
    EXPECT_EQ(hub.GetShareLink(ShareEvent::WinGame), "https://pipwright.example/WinGame");
    EXPECT_EQ(hub.GetShareLink(ShareEvent::UnlockedRingZozudo1),
              "https://pipwright.example/UnlockedRingZozudo1");
    // An event without a page of its own falls back to the one named None.
    EXPECT_EQ(hub.GetShareLink(ShareEvent::BeatGuruRobot), "https://pipwright.example/None");
}
