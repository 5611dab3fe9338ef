/*
 * Tests the game of higher or lower at three depths: the ring of tiles alone, the ladder of prizes
 * alone, and whole games of a guest against a scripted server. In a whole game PressPlay() starts
 * a round, AwaitQuestion() waits until she can answer, and Answer() looks at the ring to be right
 * or wrong on purpose, then waits until play can be pressed again. They have to be called in that
 * order. Afterwards chips and tokens are compared with firstChips and firstTokens, also when the
 * line breaks, the window is destroyed or the game is killed.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/data/SettingsData.h"
#include "game/minigames/hilo/HiLoBone.h"
#include "game/minigames/hilo/HiLoBoneProgress.h"
#include "game/minigames/hilo/HiLoBonesContainer.h"
#include "game/minigames/hilo/HiLoRing.h"
#include "tests/game/minigames/MiniGameTest.h"
#include "tests/game/ui/TextMistakes.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/geometric.hpp>
#include <map>
#include <ranges>

namespace {

// What one right answer wins, the same as the first step in the test of the ladder.
constexpr int firstPrize = 200;

// Built by a lambda called on the spot, so that the set can be const. As top never exceeds bottom,
// each pair is there once: 0-0, 0-1, 1-1, 0-2 and so on.
const std::vector<Bone> wholeSet = [] {
    std::vector<Bone> bones;
    for (int bottom = 0; bottom <= Bone::highestHalf; ++bottom) {
        for (int top = 0; top <= bottom; ++top) bones.emplace_back(top, bottom);
    }
    return bones;
}();

// How often a player is right who knows the set, if his tile is this one.
double ChanceWith(const Bone& own) {
    int higher = 0, lower = 0;
    for (const Bone& other : wholeSet) {
        // Tiles of the same sum count on neither side, as the ring does not stop on them. For 0-0
        // all the others are higher, which gives a chance of 1; for a sum in the middle both sides
        // are equal, which gives 0.5.
        higher += other.GetSumValue() > own.GetSumValue();
        lower += other.GetSumValue() < own.GetSumValue();
    }
    return std::max(higher, lower) / static_cast<double>(higher + lower);
}

class HiLoTest : public MiniGameTest {
protected:
    void Open() { MiniGameTest::Open("minigames/HiLo"); }
    SceneObject& Part(const std::string& path) const { return *window->Find("room/game/" + path); }
    const std::string& TextOf(const std::string& path) const { return Part(path).Get<Text>()->text; }
    static HiLoRing& Ring() { return *Scenes::Find<HiLoRing>(); }
    static MiniGamesData& Games() { return Services::Get<IDataService>()->MiniGames(); }

    bool CanPress(const std::string& path) const {
        return Part(path).IsActiveInHierarchy() && Part(path).Get<Button>()->isInteractable;
    }
    // Does nothing if the button can't be pressed, as with a real tap, so a test has to check what
    // came of it.
    void Press(const std::string& path) const {
        if (CanPress(path)) Part(path).Get<Button>()->Click();
    }
    // As the server knows them.
    static int Tokens() {
        // The count comes from a fresh profile, not from what the game believed. This lets a
        // second of game time pass, and the free token counts as one more.
        Network().UpdateProfile();
        Wait(1);
        const UserData& user = Services::Get<IDataService>()->User();
        return user.TokensAmount() + (user.freeToken ? 1 : 0);
    }
    void PressPlay() const { Press("buttons/next/play"); }
    // Returns right after the press; whether a question comes is for AwaitQuestion() to tell.
    void BeginGame(ScriptedPlayer& player) {
        Enter(player);
        Open();
        Wait(1);
        PressPlay();
    }
    bool AwaitQuestion() const {
        return WaitUntil(15, [this] { return CanPress("buttons/answers/higher"); });
    }
    // And waits for what comes of it.
    void Answer(bool isRight) const {
        // Slot 0 holds her own tile and Target() the slot where the ring will stop. Both are read
        // before the press, while they still belong to this question.
        const int next = Ring().BoneIn(Ring().Target()).GetSumValue();
        const bool isHigher = next > Ring().BoneIn(0).GetSumValue();
        // If 9 follows 4, isHigher is true: a right answer presses higher, a wrong one lower. If 2
        // follows 4, a right answer has isHigher false and isRight true, so it presses lower.
        Press(isHigher == isRight ? "buttons/answers/higher" : "buttons/answers/lower");
        EXPECT_TRUE(WaitUntil(15, [this] { return CanPress("buttons/next/play"); }));
    }
};

}

// --- The ring

// Whoever sees all of them can't tell which one it will be.
TEST_F(HiLoTest, the_ring_comes_to_rest_on_any_tile_that_has_another_sum) {
    canvas = &SceneObject::New("canvas");
    canvas->Add<Canvas>();
    Template::Load("minigames/HiLoRing")->Create(canvas);
    std::vector<Bone> order = wholeSet;
    // Puts a tile with the sum 3 into slot 0 as her own. The ring may then stop neither there nor
    // on the other tile with that sum.
    std::ranges::swap(order[0], *std::ranges::find(order, 3, &Bone::GetSumValue)); // there are two of them
    std::map<int, int> rests;
    for (int i = 0; i < 2600; ++i) {
        Ring().Deal(order);
        ++rests[Ring().Target()];
    }
    // Two slots are left out, and the remaining 26 share 2600 deals, about 100 each.
    EXPECT_EQ(rests.size(), order.size() - 2);
    for (const auto& [slot, times] : rests) {
        EXPECT_NE(order[slot].GetSumValue(), 3);
        EXPECT_NEAR(times, 100, 50) << slot;
    }
}

TEST_F(HiLoTest, the_ring_turns_until_the_tile_lies_at_the_framed_place) {
    struct Case {
        int target;
        double seconds;
    };
    canvas = &SceneObject::New("canvas");
    canvas->Add<Canvas>();
    const SceneObject& table = Template::Load("minigames/HiLoRing")->Create(canvas);
    for (const Case& each : {Case{1, 6.04}, Case{14, 6.6}, Case{15, 5.44}, Case{27, 5.96}}) {
        const int target = each.target;
        SCOPED_TRACE(target);
        const std::vector<Bone>& order = wholeSet;
        Ring().Deal(order);
        // The tiles have to be shown completely before the ring may turn; the handle becomes false
        // when the routine has ended.
        Handle turning = Ring().Start(Ring().ShowBones());
        EXPECT_TRUE(WaitUntil(5, [&] { return !turning; }));
        const double start = Clock::Time();
        turning = Ring().Start(Ring().RotateTo(target));
        EXPECT_TRUE(WaitUntil(10, [&] { return !turning; }));
        EXPECT_NEAR(Clock::Time() - start, each.seconds, 0.2);
        const auto distance = [&](const Ref<HiLoBone>& bone) {
            return glm::distance(bone->Object().WorldPosition(), table.Find("frame")->WorldPosition());
        };
        const auto tiles = table.GetAllDown<HiLoBone>();
        // The tile is found by its place on the screen and not by its index, so this checks where
        // the turning really ended.
        const Ref<HiLoBone> resting = *std::ranges::min_element(tiles, {}, distance);
        EXPECT_LT(distance(resting), 0.01f);
        EXPECT_EQ(resting->bone, order[target]);
    }
}

TEST_F(HiLoTest, a_second_press_while_the_first_ring_goes_makes_no_second_one) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    Open();
    Wait(1.2); // the ring is still being built
    // Thirty presses over three seconds, from the building of the ring on.
    for (int i = 0; i < 30; ++i) {
        PressPlay();
        Wait(0.1);
    }
    ASSERT_TRUE(AwaitQuestion());
    Wait(3);
    std::vector<Bone> seen;
    for (const Ref<HiLoBone>& tile : Part("ring").GetAllDown<HiLoBone>()) seen.push_back(tile->bone);
    // A second ring would leave more tiles than the set has, and the permutation would fail.
    EXPECT_TRUE(std::ranges::is_permutation(seen, wholeSet));
    EXPECT_TRUE(CanPress("buttons/answers/higher"));
    EXPECT_EQ(Tokens(), firstTokens - 1);
}

// --- The ladder

TEST_F(HiLoTest, right_answers_lead_from_prize_to_prize) {
    struct Step {
        const char* reward;
        bool canCollect;
        float height;
        const char* message;
    };
    // The first two prizes take one right answer each, the later ones two. Halfway between prizes
    // the last one reached stays on show but can't be collected, and a message names the next. The
    // bar grows by 128 from prize to prize after the first, so by 64 for each half.
    const Step steps[] = {{"200", true, 52, ""},
                          {"500", true, 180, ""},
                          {"500", false, 244, "1 more right to win 1,000"},
                          {"1,000", true, 308, ""},
                          {"1,000", false, 372, "1 more right to win 2,500"},
                          {"2,500", true, 436, ""},
                          {"2,500", false, 500, "1 more right to win 5,000"},
                          {"5,000", true, 564, ""}};
    Open();
    Wait(1);
    const Ref<HiLoBoneProgress> ladder = Scenes::Find<HiLoBoneProgress>();
    const Ref<Button> goOn = Part("buttons/next/play").Get<Button>();
    for (const Step& step : steps) {
        SCOPED_TRACE(step.height);
        EXPECT_TRUE(goOn->isInteractable);
        // Points are given straight to the ladder, without a game or a token.
        ladder->AddPoint(1);
        Wait(0.5);
        EXPECT_EQ(TextOf("ladder/foot/have/amount/reward"), step.reward);
        EXPECT_EQ(ladder->button->isInteractable, step.canCollect);
        EXPECT_NEAR(Part("ladder/track/bar").Size().y, step.height, 0.1);
        const SceneObject& message = Part("progress");
        EXPECT_EQ(message.IsActive() ? message.Get<Text>()->text : "", step.message);
    }
    EXPECT_FALSE(goOn->isInteractable) << "there is nothing above";
    // Collecting empties the ladder, and she can play on from the bottom.
    ladder->Press();
    Wait(0.5);
    EXPECT_TRUE(goOn->isInteractable);
    EXPECT_EQ(TextOf("ladder/foot/have/amount/reward"), "0");
    EXPECT_EQ(Part("ladder/track/bar").Size().y, 0);
}

// Whoever goes on as long as it pays.
TEST_F(HiLoTest, a_token_is_worth_about_500_chips) {
    Open();
    const std::vector<Bone>& banned = Scenes::Find<HiLoBonesContainer>()->BannedBone();
    double chance = 0;
    for (const Bone& own : wholeSet) {
        // Banned tiles are left out as her own tile, but ChanceWith() still counts them among
        // those that may follow.
        if (std::ranges::find(banned, own) == banned.end()) chance += ChanceWith(own);
    }
    chance /= static_cast<double>(wholeSet.size() - banned.size());
    double worth = 0;
    // Goes from the top prize down, because the worth of a prize depends on what going on from it
    // would bring. With a chance of 0.75 the 5,000 are worth 2,812 two answers earlier, which
    // beats stopping at 2,500; that leads to 1,582, 890, 667 and at last about 500.
    for (const HiLoBoneCheckpoint& prize :
         std::views::reverse(Scenes::Find<HiLoBoneProgress>()->Checkpoints()))
        worth = std::max<double>(prize.amount, worth) * std::pow(chance, prize.toAchieve);
    EXPECT_NEAR(worth, 500, 50);
}

// --- A game

TEST_F(HiLoTest, a_wrong_answer_ends_the_game_and_the_next_one_costs_another_token) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    BeginGame(*ana);
    ASSERT_TRUE(AwaitQuestion());
    EXPECT_TRUE(Games().MiniGameInProgress());
    Answer(true);
    EXPECT_TRUE(CanPress("buttons/next/collect"));
    // Going on after a right answer is the same game and costs no token. The same button after a
    // wrong answer starts a new one, which does.
    PressPlay();
    ASSERT_TRUE(AwaitQuestion());
    Answer(false);
    EXPECT_FALSE(CanPress("buttons/next/collect"));
    EXPECT_EQ(TextOf("ladder/foot/have/amount/reward"), "0");
    EXPECT_FALSE(Games().MiniGameInProgress());
    EXPECT_EQ(Tokens(), firstTokens - 1);
    PressPlay();
    ASSERT_TRUE(AwaitQuestion());
    EXPECT_EQ(Tokens(), firstTokens - 2);
}

TEST_F(HiLoTest, a_refused_token_begins_no_game_and_offers_others) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    for (int i = 0; i < firstTokens; ++i) // on another phone
        SpendToken(*ana);
    Enter(*ana);
    // Makes the game believe in a token that the server no longer has, so the refusal comes from
    // the server. It has to follow Enter().
    Services::Get<IDataService>()->User().SetTokensAmount(1);
    Open();
    Wait(2);
    PressPlay();
    Wait(2);
    EXPECT_TRUE(DialogManager::Instance->CheckOpenDialogsExists());
    EXPECT_EQ(PurchaseAnalytics::CurrentPurchaseReason(), "low_tokens_hi_lo");
    EXPECT_FALSE(Games().MiniGameInProgress());
    EXPECT_FALSE(CanPress("buttons/next/play")) << "she knows now that she has none";

    Network().WinTokens(1, CurrencyFlowPlace::Ad);
    Wait(2);
    PressPlay();
    EXPECT_TRUE(AwaitQuestion());
}

// A friend's challenge, maintenance and a login elsewhere all take the window away without a question.
TEST_F(HiLoTest, a_prize_that_waits_is_paid_once_unless_she_leaves_it_or_puts_it_at_stake) {
    struct Case {
        const char* name;
        std::function<void()> end;
        // The chips that she should have more at the end.
        int won;
    };
    const auto goOn = [this] {
        PressPlay();
        EXPECT_TRUE(AwaitQuestion());
    };
    const auto close = [this] { window->DestroyNow(); };
    const auto breakLine = [this] {
        server->SetWithinReach(false);
        // Gives the game time to notice the loss before the next act.
        Wait(1);
    };
    const Case cases[] = {
        {"taken away", close, firstPrize},
        {"taken away without a line", [=] { breakLine(), close(); }, firstPrize},
        {"killed", [this] { KillGame(); }, firstPrize},
        {"collected without a line", [=, this] { breakLine(), Press("buttons/next/collect"); }, firstPrize},
        {"left", [=] { Games().GiveUpMiniGame(), close(); }, 0},
        {"at stake", [=] { goOn(), close(); }, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        const Own<ScriptedPlayer> ana = Guest("Ana");
        BeginGame(*ana);
        ASSERT_TRUE(AwaitQuestion());
        Answer(true);
        // A right answer alone pays nothing yet; what is paid below comes from the way the game
        // ended.
        EXPECT_EQ(Chips(*ana), firstChips);
        each.end();
        EXPECT_FALSE(Games().MiniGameInProgress()) << "nobody asks her later whether she leaves it";
        Wait(2);
        server->SetWithinReach(true);
        Wait(8);
        // Entering again reads the account afresh, so a prize paid late or twice would show in the
        // sum.
        Enter(*ana);
        Wait(2);
        EXPECT_EQ(Chips(*ana), firstChips + each.won);
        EXPECT_EQ(Tokens(), firstTokens - 1);
    }
}

// Nothing in the game hears of it.
TEST_F(HiLoTest, a_prize_that_waits_survives_a_sudden_end_of_the_game) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    SpendToken(*ana);
    Enter(*ana);
    Network().HoldPrize({MiniGameType::HiLo, TokenType::Free, MiniGamePrizeType::Chips, firstPrize});
    // Entering a second time without the game being killed must not pay the prize.
    Enter(*ana);
    EXPECT_EQ(Chips(*ana), firstChips) << "it is still to be collected";
    KillGame();
    Enter(*ana);
    EXPECT_EQ(Chips(*ana), firstChips + firstPrize);
}

TEST_F(HiLoTest, a_token_whose_answer_was_lost_pays_for_the_next_game) {
    for (const bool isLast : {false, true}) {
        SCOPED_TRACE(isLast);
        const Own<ScriptedPlayer> ana = Guest("Ana");
        if (isLast) SpendToken(*ana);
        // One token goes to the game whose answer is lost, and one more if another was spent
        // beforehand.
        const int left = firstTokens - (isLast ? 2 : 1);
        Enter(*ana);
        Open();
        Wait(1);
        // The answer takes three seconds and the line is cut after one, so the token is spent but
        // the game doesn't hear of it.
        server->menuMischief.delay = 3;
        PressPlay();
        Wait(1);
        server->SetWithinReach(false);
        Wait(3);
        server->menuMischief.delay = 0;
        server->SetWithinReach(true);
        Wait(8);
        EXPECT_FALSE(Games().MiniGameInProgress());
        EXPECT_EQ(Tokens(), left);
        PressPlay();
        EXPECT_TRUE(AwaitQuestion());
        // The same number as before the press: the token already spent pays for this game.
        EXPECT_EQ(Tokens(), left);
    }
}

TEST_F(HiLoTest, players_can_read_it_in_every_language) {
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        SCOPED_TRACE(language);
        const Own<ScriptedPlayer> ana = Guest("Ana");
        Enter(*ana);
        // Set before Open(), so that the window is created in this language.
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
        Open();
        Wait(1);
        EXPECT_EQ(TextMistakes(*window), "") << "before a game";
        // The third right answer lies between two prizes, so the message about the next prize is
        // read too; the wrong one shows the texts of a lost game.
        for (const bool isRight : {true, true, true, false}) {
            PressPlay();
            ASSERT_TRUE(AwaitQuestion());
            EXPECT_EQ(TextMistakes(*window), "") << "at a question";
            Answer(isRight);
            EXPECT_EQ(TextMistakes(*window), "") << "after the answer";
        }
    }
}

TEST_F(HiLoTest, a_game_costs_one_token_and_what_was_collected_is_paid_once_wherever_the_line_breaks) {
    bool hasCollected = false;
    const auto begin = [&] {
        Open();
        Wait(1);
    };
    const auto play = [&] {
        // Reset in each round, because play may return early when the line breaks before the
        // question.
        hasCollected = false;
        PressPlay();
        if (!AwaitQuestion()) return;
        Answer(true);
        // Noted before the press, since Press() gives no sign when the button can't be used.
        hasCollected = CanPress("buttons/next/collect");
        Press("buttons/next/collect");
    };
    PlayWhereverTheLineBreaks(begin, play, [&](const PaidGame& game) {
        EXPECT_EQ(game.won, hasCollected ? firstPrize : 0);
        // Without this, rounds in which she never collects would pass, with 0 won and 0 expected.
        if (game.isWhole) EXPECT_TRUE(hasCollected);
    });
}
