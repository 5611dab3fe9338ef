/*
 * Plays the big wheel against a real server account and checks that a token is spent once and its
 * prize paid once, whatever happens in between. The fixture writes a view whose prizes are all
 * alike, so the tests can name the sum without knowing the draw. Open shows the window, PressSpin
 * begins a game, and Spin also waits for its end; Seen and CanSpin tell what the player is left
 * with. Chips and Tokens ask the account, while ShownChips is what the player sees, and several
 * tests depend on the two differing for a while.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/SettingsData.h"
#include "game/minigames/wheel/SpinwheelWindow.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "server/Claims.h"
#include "tests/engine/scene/Probe.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/minigames/MiniGameTest.h"
#include "tests/game/ui/TextMistakes.h"

namespace {

constexpr int prize = 700;

// Ana stands before the big wheel.
class SpinwheelTest : public MiniGameTest {
protected:
    // Whatever she wins is as many chips.
    SpinwheelTest() {
        // Twelve prizes of 700 with equal weight replace prizesB and nothing else of the window.
        std::string prizes;
        for (int i = 0; i < 12; ++i) prizes += fmt::format(R"(<p amount="{}" weight="1"/>)", prize);
        // Kept so that the folder can be put back at the end. Until then the order matters: the
        // window's own view is read first, then the one written here, which builds on it.
        const std::filesystem::path resources = Files::ResourceFolder();
        EXPECT_TRUE(Template::Load("minigames/SpinwheelWindow")->Errors().empty()); // it is read now
        WriteAsset("views/EqualPrizes.xml",
                   R"(<object use="minigames/SpinwheelWindow"><SpinwheelWindow><prizesB>)" + prizes +
                       "</prizesB></SpinwheelWindow></object>");
        EXPECT_TRUE(Template::Load("EqualPrizes")->Errors().empty());
        Files::SetResourceFolder(resources);
    }

    void Open(const char* view = "EqualPrizes") {
        MiniGameTest::Open(view);
        Wait(1);
    }
    SceneObject& Part(const std::string& path) const { return *window->Find("game/" + path); }
    // What stands beside the wheel.
    std::string Seen() const {
        // Asked first, because a prize on show counts for more here than the offer beside it.
        if (Part("win").IsActive()) return "win";
        return Part("offer/premium").IsActive() ? "premium" : "offer";
    }
    bool CanSpin() const { return Part("spin").IsActive() && Part("spin").Get<Button>()->isInteractable; }
    void PressSpin() const { Part("spin").Get<Button>()->Click(); }
    void Spin() const {
        PressSpin();
        // Looks before a frame has run, so the game has to count as begun from the press on and
        // not from the server's answer.
        EXPECT_TRUE(Services::Get<IDataService>()->MiniGames().MiniGameInProgress());
        EXPECT_TRUE(AwaitEnd());
        Wait(1.5); // for what comes after it
    }

    static bool IsOffered() {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::GetSpinwheelAdsToken);
    }
    static void AnswerOffer(bool isYes) {
        const Ref<UniversalYesNoDialog> offer = Scenes::Find<UniversalYesNoDialog>();
        isYes ? offer->YesPressed() : offer->NoPressed();
    }

    // Waits even when there was no offer, so a caller need not know whether a video was available.
    static void DeclineOffer() {
        if (IsOffered()) AnswerOffer(false);
        Wait(1.5);
    }

    // Spends on the account behind the window's back; the game goes on believing in the old number
    // until UpdateProfile. Does nothing if no more than left are there.
    void SpendTokens(const ScriptedPlayer& player, std::int64_t left) const {
        while (Tokens(player) > left) SpendToken(player);
    }
    static void UpdateProfile() {
        Network().UpdateProfile();
        Wait(1);
    }
};

}

TEST_F(SpinwheelTest, a_token_is_worth_500_chips_and_the_server_pays_each_prize_in_full) {
    constexpr int goldBone = 200, token = 500; // in chips
    Open("minigames/SpinwheelWindow");
    const Ref<SpinwheelWindow> wheel = Scenes::Find<SpinwheelWindow>();
    for (const std::vector<SpinwheelPrize>& prizes : {wheel->PrizesA(), wheel->PrizesB()}) {
        ASSERT_EQ(prizes.size(), 12u);
        int weights = 0, worth = 0;
        for (const SpinwheelPrize& each : prizes) {
            const bool isChips = each.type == MiniGamePrizeType::Chips;
            // Brings the prizes to one measure: 2 gold bones are worth 400 chips, a token 500. The
            // mean weighted by chance must come within 25 of the price of a spin.
            const int unit = isChips ? 1 : each.type == MiniGamePrizeType::Token ? token : goldBone;
            weights += each.weight;
            worth += each.weight * each.amount * unit;

            PlayerAccount ana;
            // Comes before the balance is noted, so the spent token does not lower the difference.
            // A new account for each prize keeps earlier prizes out of it.
            Claims::SpendTokens(ana, 1, "");
            const std::int64_t before = ana.chips + ana.goldBones + ana.tokens;
            const char* type = isChips ? "dominoChips" : unit == token ? "token" : "goldBones";
            Claims::Take(ana, type, each.amount, "spinwheel", "");
            // Adding up the three balances works for each type of prize, as just one of them may
            // rise.
            EXPECT_EQ(ana.chips + ana.goldBones + ana.tokens - before, each.amount) << each.Name;
        }
        EXPECT_NEAR(worth / weights, token, 25);
    }
}

TEST_F(SpinwheelTest, each_token_buys_a_spin_and_the_last_one_leads_to_the_premium_wheel) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    Open();
    for (int spins = 1; spins <= firstTokens; ++spins) {
        EXPECT_EQ(Seen(), spins == 1 ? "offer" : "win");
        ASSERT_TRUE(CanSpin());
        PressSpin();
        // The second press must cost nothing: the token count below falls by one per round.
        PressSpin();
        Wait(2);
        // In the second round the account holds 1400 more than at the start, while the menu shows
        // 700 more.
        EXPECT_EQ(Chips(*ana), firstChips + spins * prize) << "it is paid while the wheel still turns";
        EXPECT_EQ(ShownChips(), firstChips + (spins - 1) * prize) << "and nobody is told before it stops";
        EXPECT_TRUE(AwaitEnd());
        EXPECT_EQ(Part("win/amount").Get<Text>()->text, "+700");
        EXPECT_EQ(Tokens(*ana), firstTokens - spins);
        Wait(1.5);
    }
    DeclineOffer();
    EXPECT_EQ(Seen(), "premium");
    EXPECT_FALSE(CanSpin());
    EXPECT_EQ(Chips(*ana), firstChips + firstTokens * prize);
}

TEST_F(SpinwheelTest, a_token_is_taken_once_and_its_prize_paid_once_wherever_the_line_breaks) {
    PlayWhereverTheLineBreaks([&] { Open(); }, [&] { PressSpin(); },
                              [&](const PaidGame& game) {
                                  EXPECT_EQ(game.won, prize);
                                  // After a game that was killed there is no window to look at, so
                                  // only the payment is checked.
                                  if (!game.isKilled) EXPECT_EQ(Seen(), "win");
                              });
}

TEST_F(SpinwheelTest,
       a_refused_token_wins_nothing_and_one_that_is_taken_pays_who_has_left_before_the_answer) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    Open();
    // The profile is not updated on purpose: the window still shows a token, lets her spin, and
    // the server has to refuse.
    SpendTokens(*ana, 0);
    Spin();
    DeclineOffer();
    EXPECT_EQ(Seen(), "premium");
    EXPECT_EQ(Chips(*ana), firstChips);

    WinToken(*ana);
    UpdateProfile();
    Open();
    // Holds the answer back until the window is hidden, so the prize has to reach her without it.
    server->menuMischief.delay = 1;
    PressSpin();
    window->Get<FullscreenWindowBehavior>()->HideWindow();
    Wait(3);
    server->menuMischief.delay = 0;
    Wait(12);
    EXPECT_EQ(Chips(*ana), firstChips + prize);
    EXPECT_EQ(ShownChips(), firstChips + prize);
    EXPECT_FALSE(Services::Get<IDataService>()->MiniGames().MiniGameInProgress());
}

TEST_F(SpinwheelTest, whoever_leaves_the_turning_wheel_sees_his_prize_in_the_menu) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    Open();
    PressSpin();
    Wait(2);
    window->Get<FullscreenWindowBehavior>()->HideWindow();
    Wait(2);
    EXPECT_EQ(ShownChips(), firstChips + prize);
}

TEST_F(SpinwheelTest, a_free_token_that_comes_during_the_last_spin_buys_another) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    // Leaves exactly one token, so the spin below is the last and only the new day can bring
    // another.
    SpendTokens(*ana, 1);
    UpdateProfile();
    Open();
    PressSpin();
    Wait(2);
    Clock::SetUtc(Clock::UtcNow() + std::chrono::days(1));
    EXPECT_TRUE(AwaitEnd());
    Wait(1.5);
    DeclineOffer();
    EXPECT_EQ(Seen(), "offer");
    EXPECT_TRUE(CanSpin());
}

TEST_F(SpinwheelTest, the_menus_button_opens_it_for_the_free_token_only) {
    struct Case {
        bool isFromButton, hasFreeToken;
        int tokens;
        const char* seen;
    };
    // Ordinary tokens count only for those who come another way: with 5 of them and no free one,
    // the menu's button still leads to the premium wheel.
    for (const Case& each :
         {Case{false, false, 0, "premium"}, Case{false, true, 0, "offer"}, Case{false, false, 5, "offer"},
          Case{true, false, 5, "premium"}, Case{true, true, 0, "offer"}}) {
        UserData& user = Services::Get<IDataService>()->User();
        user.freeToken = each.hasFreeToken;
        user.SetTokensAmount(each.tokens);
        Services::Get<IDataService>()->MiniGames().SpinWheelFromNewButton = each.isFromButton;
        Open();
        EXPECT_EQ(Seen(), each.seen) << each.isFromButton << each.hasFreeToken << each.tokens;
        EXPECT_EQ(CanSpin(), each.seen == std::string("offer"));
        // Opening uses the flag up, or the next visit from elsewhere would be taken for one from
        // the button.
        EXPECT_FALSE(Services::Get<IDataService>()->MiniGames().SpinWheelFromNewButton);
    }
    Services::Get<IDataService>()->User().SetTokensAmount(0);
    Open();
    UserData& user = Services::Get<IDataService>()->User();
    user.freeToken = true;
    user.OnUpdated.Raise(user);
    EXPECT_EQ(Seen(), "offer") << "the next one has come while she waited";
}

// --- Videos

TEST_F(SpinwheelTest, a_video_for_a_token_is_offered_once_a_day) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    Wait(5); // until a video is loaded
    // The middle round stays on the same day and so must bring no offer; the third shows that a
    // new day brings it back.
    for (const bool isNewDay : {true, false, true}) {
        if (isNewDay) Clock::SetUtc(Clock::UtcNow() + std::chrono::days(1));
        WinToken(*ana);
        SpendTokens(*ana, 1);
        UpdateProfile();
        Open();
        Spin();
        ASSERT_EQ(IsOffered(), isNewDay);
        if (isNewDay) AnswerOffer(false);
        Wait(3);
        EXPECT_EQ(Seen(), "premium");
    }
}

TEST_F(SpinwheelTest, a_watched_video_pays_for_another_spin) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    std::int64_t before = 0;
    TryAdvertEnds([&](bool isThere) { server->SetWithinReach(isThere); },
                  [&] {
                      // The offer comes once a day, so each way an advert can end needs a day of
                      // its own.
                      Clock::SetUtc(Clock::UtcNow() + std::chrono::days(1));
                      WinToken(*ana);
                      SpendTokens(*ana, 1);
                      UpdateProfile();
                      before = Chips(*ana);
                      Open();
                      Spin();
                      if (IsOffered()) AnswerOffer(true);
                  },
                  [&](const AdvertEnd& end) {
                      EXPECT_TRUE(AwaitEnd());
                      Wait(1.5);
                      EXPECT_EQ(Seen(), "premium");
                      if (end.isLineLost) return; // and with it the question for the token
                      // Before was read ahead of the first spin, so a video watched to its end
                      // makes 1400 and any other end 700.
                      EXPECT_EQ(Chips(*ana), before + (end.isWatched ? 2 : 1) * prize);
                      EXPECT_EQ(Tokens(*ana), 0);
                  });
}

TEST_F(SpinwheelTest, players_can_read_it_in_every_language) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
        for (const bool isPremium : {false, true}) {
            // Takes the window with its own prizes, because their texts have to be readable too,
            // and looks at both of its states in each language.
            Open("minigames/SpinwheelWindow");
            Scenes::Find<SpinwheelWindow>()->Init(isPremium);
            Wait(0.1);
            EXPECT_EQ(TextMistakes(*window), "") << language << " " << Seen();
        }
    }
}
