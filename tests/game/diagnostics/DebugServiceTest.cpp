/*
 * Drives the debug console through its buttons, the way a developer would, and checks what reaches
 * the test server or the screen. The fixture builds window services and a DebugService on top of
 * the online player, then signs in, so the options have a connection to ask through. Choose finds
 * a button by its label and clicks it, and LastPrize reads the newest prize request the server has
 * kept. The remaining tests look at the banner, which depends on the panel being hidden, and at
 * the text of the match window.
 */
#include "game/diagnostics/panel/DebugService.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/ViewLocator.h"
#include "game/ads/AdManagerBase.h"
#include "game/core/WindowServices.h"
#include "game/diagnostics/logs/SendToChatWebhookView.h"
#include "game/diagnostics/panel/DebugMatchInfoView.h"
#include "game/profile/LevelInfo.h"
#include "game/ui/windows/WindowService.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

namespace {

struct DebugServiceTest : OnlinePlayer {
    Own<DebugService> service;
    Ref<DebugConsole> console;

    DebugServiceTest() {
        Log::SetConsole(false);
        ShowDialogs();
        WindowService& windows = AddWindowServices(network, data);
        service = Make<DebugService>(Services::Get<ViewLocator>(), &data, &network, &windows);
        console = Scenes::Find<DebugConsole>();
        SignIn();
    }

    // The one of this name, so many of them further down.
    void Choose(std::string_view name, int further = 0) {
        // The count goes down only on a button whose label matches, since the earlier conditions
        // are tested first. With "+ 5" and further 1, the first match lowers it to 0 and is
        // skipped, and the second is clicked.
        for (const Ref<Button>& button : console->Object().GetAllDown<Button>(true)) {
            const Ref<Text> label = button->Object().GetDown<Text>(true);
            if (!label || label->text != name || further-- > 0) continue;
            button->Click();
            return Wait(1);
        }
        // FAIL leaves Choose but not the test that called it, so the expectations after it still
        // run.
        FAIL() << name;
    }
    // Searches from the newest request back. Without any prize request it gives an empty Json,
    // which a test can tell by IsMissing.
    Json LastPrize() const {
        const auto isPrize = [](const Json& request) { return request["msg"].Text() == "winThing"; };
        const auto last = std::ranges::find_if(server.requests.rbegin(), server.requests.rend(), isPrize);
        return last == server.requests.rend() ? Json() : *last;
    }
};

}

TEST_F(DebugServiceTest, developers_give_themselves_what_they_need) {
    // The expected amounts for the level options are worked out from level 3 and its experience,
    // so both must be set before the first choice.
    data.Player().SetLevel(3);
    data.Player().SetXpAmount(static_cast<int>(LevelInfo::CalculateCurrentXp(3)));
    struct Case {
        std::string_view option;
        int further;
        std::string_view type;
        float amount;
    };
    const Case cases[] = {
        {"+ 1.5M", 0, "dominoChips", 1'500'000},
        {"+ 5", 0, "goldBones", 5},
        {"+ 5", 1, "token", 5},
        {"+ 1 lvl", 0, "xp", LevelInfo::XpToLevel(3)},
        {"+ 10 lvl", 0, "xp", LevelInfo::CalculateXpForLevel(12) - LevelInfo::CalculateCurrentXp(3)},
    };
    for (const Case& c : cases) {
        Choose(c.option, c.further);
        EXPECT_EQ(LastPrize()["type"].Text(), c.type);
        EXPECT_EQ(LastPrize()["amount"].Whole(), static_cast<int>(c.amount));
        EXPECT_EQ(LastPrize()["reason"].Text(), "debug");
    }
    // With a million points the next level is already passed, so the difference would not be a
    // useful prize; 10 is expected instead.
    data.Player().SetXpAmount(1'000'000);
    Choose("+ 1 lvl");
    EXPECT_EQ(LastPrize()["amount"].Whole(), 10) << "he has that level already";
}

TEST_F(DebugServiceTest, the_panel_makes_way_for_the_window_that_sends_the_log) {
    Choose("Send logs");
    EXPECT_TRUE(Scenes::Find<SendToChatWebhookView>());
    EXPECT_FALSE(console->Object().Find("panel")->IsActive());
    // The console outlives the service, so its buttons can still be found and clicked. No prize
    // was asked for earlier in this test, which is why a missing one proves that the click did
    // nothing.
    service->Dispose();
    service = nullptr;
    Wait(0.1);
    Choose("+ 100");
    EXPECT_TRUE(LastPrize().IsMissing()) << "its options do nothing any more";
}

TEST_F(DebugServiceTest, the_banner_at_the_table_makes_way_for_the_panel) {
    const Ref<AdManagerBase> ads =
        AdManagerBase::I ? AdManagerBase::I : &SceneObject::New("ads").Add<AdManagerBase>();
    console->HidePanel();
    EXPECT_FALSE(ads->IsBannerVisible) << "nobody is at a table";
    const std::string table = "BoneGeneration";
    // The banner needs both the table's scene and the game state. They are set before the panel is
    // shown, so that hiding it again can bring the banner back.
    Scenes::OnLoaded.Raise(table);
    MainManager::I->SetState(GameState::Game);
    console->ShowPanel();
    EXPECT_FALSE(ads->IsBannerVisible);
    console->HidePanel();
    EXPECT_TRUE(ads->IsBannerVisible);
    // The same show and hide as before, now with the player's own setting against banners, which
    // must win.
    data.User().hideBannerAds = true;
    console->ShowPanel();
    console->HidePanel();
    EXPECT_FALSE(ads->IsBannerVisible);
}

TEST_F(DebugServiceTest, a_match_tells_who_is_a_bot) {
    MatchData match;
    match.TargetWinRate = 0.5f;
    match.BotDifficulty = "easy";
    match.players.resize(2);
    match.players[0].SetFirstName("Ana");
    // A quarter and a half are exact in binary, so they print as 0.25 and 0.5. The second player
    // keeps the default win rate, printed as 0.
    match.players[0].winRate = 0.25f;
    match.players[1].SetFirstName("Bot");
    match.players[1].isRobot = true;
    Bundle bundle;
    bundle.Put("MatchData", match);
    const Ref<DebugMatchInfoView> window =
        Services::Get<ViewLocator>()->LoadWindow<DebugMatchInfoView>("UI/DebugMatchInfoView");
    window->Create(bundle);
    window->Show();
    EXPECT_EQ(window->Object().Find("window/text")->Get<Text>()->text,
              "Target Rate = 0.5, bot level = easy\n"
              "\nplayer[0] <color=#93c47d>REAL</color>\nname - Ana\nwin rate = 0.25\n"
              "\nplayer[1] <color=#e06666>BOT</color>\nname - Bot\nwin rate = 0\n");
    window->Object().Find("window/close")->Get<Button>()->Click();
    Wait(0.5);
    // The reference turns false once its object is gone, so this checks that the window was
    // destroyed and not just hidden.
    EXPECT_FALSE(window);
}
