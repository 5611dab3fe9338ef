/*
 * Watches rewarded videos through AdManagerBase over a desktop advertising whose errors, screen
 * time and rewards the tests set. A video that ends calls back into successes or failures, and the
 * prizes it brings are found as winThing requests at the server. The tests let time pass in Wait
 * before they look at either. Claims takes the requests away as it reads them, so a call whose
 * result is ignored clears what came earlier.
 */
#include "engine/ui/Button.h"
#include "game/ads/AdManagerBase.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/results/VictoryRewardButton.h"
#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

using testing::ElementsAreArray;

namespace {

// Ana can watch videos, of which she sees nothing.
struct AdvertsTest : OnlinePlayer {
    DesktopAdvertising& advertising = Advertising();
    int successes = 0;
    int failures = 0;

    AdvertsTest() {
        ShowDialogs();
        Template::Load("SharedObjects")->Create();
        SignIn();
        // Leaves time for a first video to load: the test of how they end has one to show at once,
        // though loading fails by then.
        Wait(5);
    }
    void Watch(const std::string& place) {
        AdManagerBase::I->ShowRewardedVideo(place, {this, [this] { ++successes; }},
                                            {this, [this] { ++failures; }});
    }
    // In chips, gold bones and tokens since the last time.
    std::vector<std::string> Claims() {
        std::vector<std::string> claims;
        for (const Json& request : std::exchange(server.requests, {})) {
            if (request["msg"].Text() != "winThing") continue;
            EXPECT_EQ(request["reason"].Text(), "ad");
            claims.push_back(request["amount"].Print() + " " + request["type"].Text());
        }
        return claims;
    }
};

}

TEST_F(AdvertsTest, bring_what_they_have_promised) {
    struct Case {
        std::string place;
        std::vector<std::string> claims;
        std::vector<std::string> claimsOfFewerChips;
    };
    // The two lists are alike here, as FreeInflow changes what the button after a match claims,
    // not what the video itself brings.
    const Case cases[] = {
        {"", {"200 dominoChips"}, {"200 dominoChips"}},
        {"VideoChipsMatchResults",
         {"200 dominoChips"},
         {"200 dominoChips"}},      // and its button claims the rest
        {"LeaverMatchLow", {}, {}}, // claimed by whoever shows them
        {"LeaverMatchHigh", {}, {}},
        {"RefundMatchResult", {}, {}},
        {"RoundSummary", {}, {}},
        {"OnlineNextMatch", {}, {}},
    };
    for (const Case& at : cases) {
        for (const bool areFewer : {false, true}) {
            data.RemoteConfig().FreeInflow = areFewer ? "a" : "b";
            Claims();
            Watch(at.place);
            Wait(1.5);
            EXPECT_THAT(Claims(), ElementsAreArray(areFewer ? at.claimsOfFewerChips : at.claims)) << at.place;
        }
    }
    // Seven places, watched with both values of FreeInflow, make 14 successes.
    EXPECT_EQ(successes, 2 * std::ssize(cases));
    EXPECT_EQ(failures, 0);
}

TEST_F(AdvertsTest, end_once_for_whoever_has_asked_for_one) {
    struct Case {
        const char* what;
        void (*make)(DesktopAdvertising& ads);
        int successes;
        int failures;
    };
    // The order counts, as a case starts with what the one before has left. In the first a video
    // loaded earlier is still shown while the next cannot be loaded, so the second case has none
    // though loading works again, and by the third there is one. Where one shows, the second Watch
    // fails, which gives 1 and 1.
    const Case cases[] = {
        {"none can be loaded", [](auto& ads) { ads.loadError.code = AdError::nothingToShow; }, 1, 1},
        {"there is none", [](auto&) {}, 0, 2},
        {"there is one again", [](auto&) {}, 1, 1},
        {"it cannot be shown", [](auto& ads) { ads.showError.code = 5; }, 0, 2},
        {"it is closed too early", [](auto& ads) { ads.paysRewards = false; }, 0, 2},
        {"it is watched", [](auto&) {}, 1, 1},
    };
    for (const Case& at : cases) {
        advertising.loadError = advertising.showError = {};
        advertising.paysRewards = true;
        at.make(advertising);
        successes = failures = 0;
        Watch("");
        Watch(""); // while the other one shows
        Wait(1);
        EXPECT_EQ(successes, at.successes) << at.what;
        EXPECT_EQ(failures, at.failures) << at.what;
        EXPECT_FALSE(AdManagerBase::I->isAdServiceRunning) << at.what;
    }
}

TEST_F(AdvertsTest, are_loaded_again_after_a_while_without_a_connection) {
    advertising.loadError.code = 5;
    // Shows the video that was loaded before the error; the next one then fails to load. Within
    // five seconds after the error is gone a new attempt has to bring another.
    Watch("");
    Wait(5); // in which it fails twice
    advertising.loadError = {};
    Wait(5);
    Watch("");
    Wait(1);
    EXPECT_EQ(successes, 2);
}

TEST_F(AdvertsTest, after_a_match_the_rest_is_claimed_by_the_button_that_offered_it) {
    for (const bool areFewer : {false, true}) {
        data.RemoteConfig().FreeInflow = areFewer ? "a" : "b";
        SceneObject& offer = Template::Load("results/Buttons")->Create(&DialogManager::Instance->Object());
        const Ref<VictoryRewardButton> reward = offer.GetDown<VictoryRewardButton>();
        Button& button = *reward->Object().Get<Button>();
        reward->Construct(&data, &network);
        reward->Initialize();
        Claims();
        // A video without a reward may bring no claim, neither its own nor the button's, and the
        // second click must not change that.
        advertising.paysRewards = false;
        button.Click();
        button.Click();
        Wait(2);
        EXPECT_THAT(Claims(), testing::IsEmpty());
        EXPECT_TRUE(button.isInteractable) << "he can try again";

        advertising.paysRewards = true;
        button.Click();
        Wait(2);
        const std::vector<std::string> all = {"200 dominoChips", "1000 dominoChips"};
        // areFewer counts as 0 or 1 here: with fewer chips the last entry, the 1000 that the
        // button claims, is left out and the 200 of the video remain.
        EXPECT_THAT(Claims(), ElementsAreArray(all.begin(), all.end() - areFewer));
        EXPECT_FALSE(reward->Object().IsActive());
        EXPECT_TRUE(offer.Find("bigChip")->IsActive());
        Wait(2);
        EXPECT_FALSE(offer.Find("bigChip")->IsActive()) << "it has arrived";
    }
}

TEST_F(AdvertsTest, one_that_follows_upon_another_also_ends_for_its_caller) {
    AdManagerBase& ads = *AdManagerBase::I;
    const auto watchAnother = [&] {
        ++successes;
        ads.ShowRewardedVideoRefund({this, [this] { ++successes; }}, {this, [this] { ++failures; }}, {});
    };
    advertising.secondsOnScreen = 1;
    ads.ShowRewardedVideo("", {this, watchAnother}, {this, [this] { ++failures; }});
    Wait(0.5);
    // This load fails while the first video shows, and must not take away that video's callbacks.
    // Its success then starts the refund video from within the callback, and the second success
    // has to come from there.
    advertising.Load(Ad::Format::Interstitial, "interstitial"); // of which there are none
    Wait(3);
    EXPECT_EQ(successes, 2);
    EXPECT_EQ(failures, 0);
}
