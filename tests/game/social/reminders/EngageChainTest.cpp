/*
 * Moves the clock by hand and looks which scheduled gifts the game then offers. StartAfter() lets
 * the time pass while the game is dead and ReturnAfter() while it is paused; both count from start
 * and end in Gifts(), which takes what is offered and gives the ids that the server was asked for.
 * A chain has to be scheduled before time can bring anything, so most tests call
 * ScheduleEngageNotifications first. The last test uses an EngageNotificationHelper of its own,
 * with a listener in place of the dialogs.
 */
#include "engine/scene/Steps.h"
#include "engine/store/Preferences.h"
#include "game/basics/JsonHelper.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/TutorialData.h"
#include "game/social/reminders/NotificationManager.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/SpecialDialogs.h"
#include "tests/game/core/RunningGame.h"

#include <gmock/gmock.h>

using namespace std::chrono_literals;
using std::chrono::days;
using testing::HasSubstr;
using testing::Not;

namespace {

// The id is both the title and the bonus, so a gift can be recognized by the request it leads to.
// It is moved only in the last field, since the fields are initialized in order and the title
// needs it before.
RemoteNotificationSettings Engager(std::string id, int seconds) {
    return {.title = id, .interval = seconds, .data = {{"bonus", std::move(id)}}};
}

// Ana has just come to the game.
struct EngageChainTest : RunningGame {
    // All times given to StartAfter() and ReturnAfter() count from here and not from the call
    // before. A test that schedules later has to set it anew.
    Clock::Utc start = Clock::UtcNow();

    EngageChainTest() {
        server.replies["profile"].Set("event", "profile");
        server.replies["bonus"] = Json::Parse(R"({"code":0,"bonus":{"dominoChips":250}})");
    }

    // The gifts that she is offered now, one after the other, and takes.
    std::string Gifts() {
        server.requests.clear();
        // Nine rounds of two seconds, each of which takes one dialog at most. Rounds without a
        // dialog matter too, since the next gift may need a while to come up.
        for (int i = 0; i < 9; ++i) {
            Run(2);
            if (const Ref<RewardBonusDialog> dialog = Scenes::Find<RewardBonusDialog>()) dialog->Take();
        }
        std::string ids;
        for (const Json& request : server.requests) {
            if (request["msg"].Text() == "bonus") ids += request["bonus"].Text() + " ";
        }
        return ids;
    }
    // So long after the beginning the game is started once more.
    std::string StartAfter(Clock::Ticks time) {
        KillGame();
        // Set between the kill and the start, so that the game finds the time already gone by when
        // it begins.
        Clock::SetUtc(start + time);
        OpenMenu();
        return Gifts();
    }
    // It was in the background until then.
    std::string ReturnAfter(Clock::Ticks time) {
        // Paused before the clock moves, so the game notices the jump only when it comes back to
        // the front.
        Steps::TellPaused(true);
        Clock::SetUtc(start + time);
        Steps::TellPaused(false);
        return Gifts();
    }
    static void SignIn(const std::string& player) {
        static int signIns = 0; // each of which gives her another token
        // Only saves who is signed in. A test sees the effect after the next start, for instance
        // through StartAfter().
        SocialWrapperBase::SaveInternal("key-of-" + player, player, fmt::format("token{}", ++signIns));
    }
    static void SetByTeam(const std::vector<RemoteNotificationSettings>& engagers) {
        Data().RemoteConfig().NotificationSettings = engagers;
        // The new list is only data until the manager is told of it.
        NotificationManager::Instance->OnRemoteConfigUpdateHandler();
    }
};

}

TEST_F(EngageChainTest, brings_each_gift_once_to_the_player_for_whom_it_was_scheduled) {
    OpenMenu();
    EXPECT_EQ(ReturnAfter(days(9)), "") << "she is no new player yet";
    // Nine days have been spent on the check above, and the chain counts from its scheduling.
    start = Clock::UtcNow();
    NotificationManager::Instance->ScheduleEngageNotifications();
    EXPECT_EQ(StartAfter(1h), "");
    EXPECT_EQ(StartAfter(days(1) + 1h), "welcome ");
    EXPECT_EQ(ReturnAfter(days(1) + 2h), "");
    EXPECT_EQ(StartAfter(days(2)), "");
    EXPECT_EQ(ReturnAfter(days(3) + 1h), "comeback ");
    // Scheduling again must not begin the chain anew. Otherwise "welcome" would be due once more
    // by the fourth day, a day or more later.
    NotificationManager::Instance->ScheduleEngageNotifications();
    EXPECT_EQ(StartAfter(days(4)), "");

    SignIn("bea");
    // The chain belongs to Ana, so this brings Bea nothing, even after eight days. Once Ana is
    // back, her chain goes on with the third gift, though her token is another one by now.
    NotificationManager::Instance->ScheduleEngageNotifications();
    EXPECT_EQ(StartAfter(days(8)), "");
    SignIn("ana");
    EXPECT_EQ(StartAfter(days(9)), "thanks ");
    EXPECT_EQ(StartAfter(days(90)), "");
    // What is kept to recognize the player must not contain her name in plain text.
    EXPECT_THAT(Preferences::Text("ln_engage_user_token"), Not(HasSubstr("ana")));
}

TEST_F(EngageChainTest, begins_anew_for_who_comes_after_a_deleted_account) {
    OpenMenu();
    NotificationManager::Instance->ScheduleEngageNotifications();
    Hub().DeleteAccount();
    Run(10);
    SignIn("bea");
    // Unlike in the test before, the deleted account leaves room for a new chain. It counts from
    // Bea's scheduling, so her first gift is due a day after this moment.
    start = Clock::UtcNow();
    NotificationManager::Instance->ScheduleEngageNotifications();
    EXPECT_EQ(StartAfter(days(1) + 1h), "welcome ");
}

TEST_F(EngageChainTest, offers_a_gift_again_if_the_game_is_killed_before_it_was_taken) {
    OpenMenu();
    NotificationManager::Instance->ScheduleEngageNotifications();
    // Done step by step, because StartAfter() would take the gift at once. Here the dialog has to
    // be left open when the game is killed.
    KillGame();
    Clock::SetUtc(start + days(1) + 1h);
    OpenMenu();
    Run(2);
    ASSERT_TRUE(Scenes::Find<RewardBonusDialog>());
    // The mark of the first gift is set only after it was taken. Being shown is not enough, or the
    // kill would cost her the gift.
    EXPECT_FALSE(Preferences::Has("ln_engager_delivered_0"));
    EXPECT_EQ(StartAfter(days(1) + 2h), "welcome ");
    EXPECT_TRUE(Preferences::Has("ln_engager_delivered_0"));
    EXPECT_EQ(StartAfter(days(1) + 3h), "");
}

TEST_F(EngageChainTest, is_the_teams_until_its_first_gift_has_come) {
    OpenMenu();
    NotificationManager::Instance->ScheduleEngageNotifications();
    // The first list replaces the chain just scheduled: "tea" is due after 60 seconds and "cake"
    // after 3600. The lists that follow, even the empty one, change nothing, so "late" never
    // comes.
    SetByTeam({Engager("tea", 60), Engager("cake", 3600)});
    SetByTeam({Engager("late", 1)});
    EXPECT_EQ(ReturnAfter(2min), "tea ");
    SetByTeam({});
    EXPECT_EQ(StartAfter(3min), "");
    SetByTeam({Engager("late", 1)});
    EXPECT_EQ(ReturnAfter(2h), "cake ");
}

TEST_F(EngageChainTest, waits_for_what_happens_in_the_game) {
    BeginAsAna();
    Run(1);
    using Chain = EngageNotificationHelper;
    struct Case {
        const char* what;
        // Pointers to members, so that one loop can set a different flag and call a different
        // method for each case.
        bool RemoteNotificationSettings::*trigger;
        void (Chain::*event)();
        // Whether the event itself brings the gift or only makes it due, so that the next check
        // for missed ones brings it.
        bool isAtOnce;
    };
    for (const Case& each : {
             Case{"the game is left", &RemoteNotificationSettings::triggerOnLoseFocus, &Chain::OnLoseFocus,
                  false},
             Case{"a match ends", &RemoteNotificationSettings::triggerAfterFirstMatch, &Chain::OnMatchEnd,
                  false},
             Case{"the first match ends", &RemoteNotificationSettings::triggerAfterTutorial,
                  &Chain::OnTutorialEnd, true},
             Case{"a reward", &RemoteNotificationSettings::chainWithPrevious,
                  &Chain::OnCheckChainedNotification, true},
         }) {
        SCOPED_TRACE(each.what);
        // With an interval of -1 and a trigger, time alone never makes the gift due; not even 900
        // days do. The "other" one has no trigger and must not be heard at all.
        RemoteNotificationSettings waiting = Engager("waiting", -1);
        waiting.*each.trigger = true;
        Chain chain({waiting, Engager("other", -1)}, {});
        struct Listener : Host {
            std::string heard;
            void Hear(const ILocalNotification& notification) { heard += notification.Value("bonus") + " "; }
        };
        const Own<Listener> listener = Make<Listener>();
        chain.OnTriggered.Add(listener.get(), &Listener::Hear);
        (chain.*each.event)();
        EXPECT_EQ(listener->heard, "") << "before it was scheduled";
        chain.Schedule();
        Clock::SetUtc(Clock::UtcNow() + days(900));
        chain.CheckAndTriggerMissedEngagers();
        EXPECT_EQ(listener->heard, "");
        (chain.*each.event)();
        EXPECT_EQ(listener->heard, each.isAtOnce ? "waiting " : "");
        // A gift that came at once must not come again here, and one that was only made due has to
        // come now. In both cases the second event adds nothing, so it is heard exactly once.
        chain.CheckAndTriggerMissedEngagers();
        (chain.*each.event)();
        EXPECT_EQ(listener->heard, "waiting ");
    }
}
