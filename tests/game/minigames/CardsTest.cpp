/*
 * Checks scratch cards from the generator up to the payment. The first test draws cards straight
 * from a list of prizes; the others press buttons and drag the pointer in a running game with a
 * scripted server. A card comes either from the panel after a won match or from the window that
 * takes tokens, where some cards lose. Payment is judged by the winThing requests in
 * server.requests. Claims() empties that list while reading it, so what a test counts depends on
 * when the list was last emptied.
 */
#include "engine/input/Keys.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/minigames/cards/ScratcherCards.h"
#include "game/minigames/cards/ScratcherMatchResultView.h"
#include "game/minigames/cards/ScratcherMinigameView.h"
#include "game/ui/windows/WindowService.h"
#include "tests/LogLines.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/results/ResultsWindow.h"

#include <gmock/gmock.h>
#include <map>
#include <set>

using testing::IsEmpty;

namespace {

using Prizes = std::vector<ScratcherGameConfig::Item>;

// Three cells of the winner and one for each of nine other prizes.
constexpr int cells = 12;

// Ana has a card to scratch before her: the one after a won match, or one for a token.
struct CardsTest : ResultsWindow {
    // The chips that she has asked for since the last time.
    std::vector<std::string> Claims() {
        std::vector<std::string> claims;
        // The exchange leaves the list empty, so a second call right away returns nothing.
        // Requests of other kinds are dropped with it.
        for (const Json& request : std::exchange(server.requests, {})) {
            if (request["msg"].Text() == "winThing") claims.push_back(request["amount"].Print());
        }
        return claims;
    }

    void AskForCard() {
        ShowResults({.hasWon = true, .scratcherFlow = "b"});
        // Whatever the results window has asked for by now must not count as a claim of the card.
        server.requests.clear();
        Part("scratcher/scratcherButton").Get<Button>()->Click();
        // A hasty second click must bring neither a second card nor a second payment.
        Part("scratcher/scratcherButton").Get<Button>()->Click();
    }
    void OpenCard() {
        AskForCard();
        Wait(1);
    }
    // The panel is judged by its opacity, so one that is still fading does not count as gone.
    bool IsPanelGone() const { return GroupOpacity::Of(Part("scratcher")).opacity == 0; }

    static std::string AmountIn(int cell) {
        const SceneObject& card = Scenes::Find<ScratcherGame>()->Object();
        return card.Find(fmt::format("amounts/amount{}", cell))->Get<Text>()->text;
    }
    // The cells of the amount that is there three times, or four: two prizes are alike.
    static std::vector<int> Alike() {
        std::map<std::string, std::vector<int>> places;
        // Cells are grouped by the text they show, not by prize id. If the winner shows 100 in
        // cells 1, 5 and 9 and another prize also shows 100 in cell 7, the group is 1, 5, 7, 9.
        for (int cell = 0; cell < cells; ++cell) places[AmountIn(cell)].push_back(cell);
        for (const auto& [amount, alike] : places) {
            if (alike.size() >= 3) return alike;
        }
        return {};
    }
    // Once across its amount.
    static void Scratch(int cell) {
        const SceneObject& shown =
            *Scenes::Find<ScratcherGame>()->Object().Find(fmt::format("cells/cell{}", cell));
        // The stroke is given in the cell's own units and converted to the screen, so it crosses
        // the amount wherever the layout puts the cell.
        const auto at = [&](float x) { return Canvas::Of(shown)->ToScreen(shown.ToWorld({x, 0, 0})); };
        Pointer::Press(0, at(-110));
        Pointer::Move(0, at(110));
        Pointer::Release(0, at(110));
        Frames::Run(0.02);
    }
    static void ScratchAll(const std::vector<int>& places) {
        for (const int cell : places) Scratch(cell);
    }
    template<class View>
    static void PressCross() {
        // The type found depends on View, so the compiler needs the word template before
        // Get<Button>.
        Scenes::Find<View>()->Object().Find("window/bttnClose")->template Get<Button>()->Click();
    }
};

}

TEST(Cards, hide_the_winner_three_times_among_nine_others) {
    constexpr int cards = 1000;
    Prizes prizes;
    for (int i = 0; i < 14; ++i) {
        // With weights 10, 5 and twelve zeros only ids 0 and 1 can win, in two thirds and one
        // third of the cards.
        const int weight = i == 0 ? 10 : i == 1 ? 5 : 0;
        prizes.push_back({.amount = 100 + i, .id = std::to_string(i), .weight = weight});
    }
    std::map<std::string, int> wins;
    std::set<std::size_t> places;
    for (int i = 0; i < cards; ++i) {
        const ScratcherGameConfig card = ScratcherCards::GenerateWinConfig(prizes);
        std::map<std::string, int> counts;
        for (const ScratcherGameConfig::Item& item : card.items) ++counts[item.id];
        EXPECT_EQ(card.items.size(), cells);
        // The winner and nine others make ten ids. This comes before the next line because
        // counts[...] would add a missing id and spoil the size.
        EXPECT_EQ(counts.size(), 10);
        EXPECT_EQ(counts[card.winItemId], 3);
        ++wins[card.winItemId];
        // The winner's first cell can be 0 to 9, since two more of its cells must follow among the
        // twelve.
        places.insert(std::ranges::find(card.items, card.winItemId, &ScratcherGameConfig::Item::id) -
                      card.items.begin());
    }
    EXPECT_EQ(wins.size(), 2);
    // About 666 wins are expected, with a standard deviation near 15, so a margin of 60 hardly
    // ever fails by chance.
    EXPECT_NEAR(wins["0"], cards * 2 / 3, 60);
    EXPECT_GT(places.size(), 5) << "it is shuffled"; // the last of ten is rare

    // Without any weight to draw by, the first prize of the list wins.
    for (ScratcherGameConfig::Item& prize : prizes) prize.weight = 0;
    EXPECT_EQ(ScratcherCards::GenerateWinConfig(prizes).winItemId, "0");
}

TEST_F(CardsTest, after_a_match_are_not_offered_with_too_few_prizes) {
    // One fewer than the ten different prizes that a card needs.
    data.RemoteConfig().ScratcherItems.resize(9);
    LogLines log;
    ShowResults({.hasWon = true, .scratcherFlow = "b"});
    EXPECT_EQ(ShownPanel(), "");
    EXPECT_EQ(std::ranges::count(log.lines, "9 prizes are too few for a card to scratch"), 1);
}

TEST_F(CardsTest, after_a_match_come_for_a_whole_video_and_are_paid_once) {
    // Scratches eleven cells, leaving out one of the three alike, to show that nothing is paid
    // before the third is found. Then it scratches that one and expects a single claim. A failed
    // ASSERT leaves only this lambda, not the test.
    const auto play = [&] {
        ASSERT_TRUE(Scenes::Find<ScratcherMatchResultView>());
        const std::vector<int> alike = Alike();
        ASSERT_EQ(alike.size(), 3);
        const std::string amount = AmountIn(alike[0]);
        for (int cell = 0; cell < cells; ++cell) {
            if (cell != alike[2]) Scratch(cell);
        }
        Wait(3);
        EXPECT_THAT(Claims(), IsEmpty());
        EXPECT_TRUE(Scenes::Find<ScratcherMatchResultView>());
        Scratch(alike[2]);
        Wait(6);
        const std::vector<std::string> claims = Claims();
        ASSERT_EQ(claims.size(), 1);
        // The claim carries a bare number, while the card shows it formatted, so the number is
        // formatted before they are compared.
        EXPECT_EQ(AmountHelper::GetText(std::stoull(claims[0])), amount);
        EXPECT_TRUE(IsPanelGone());
    };
    TryAdvertEnds([&](bool isThere) { MainManager::I->SetLostConnectionMain(!isThere); },
                  [&] { AskForCard(); },
                  [&](const AdvertEnd& end) {
                      if (end.isWatched && !end.isLineLost) play();
                      EXPECT_FALSE(Scenes::Find<ScratcherMatchResultView>());
                      EXPECT_EQ(IsPanelGone(), !end.isLineLost);
                      // play() has already taken its own claim from the list, so one found here
                      // would be a second payment.
                      EXPECT_THAT(Claims(), IsEmpty());
                  });
    Wait(1); // the line is back
    // The card is not asked for again: the one that the broken line held back must be there by
    // now.
    play();
}

TEST_F(CardsTest, after_a_match_end_with_the_line_at_every_stage_and_are_paid) {
    struct Stage {
        const char* name;
        int found; // of the three
        double seconds;
    };
    // Only the first entry names its type. The element type is deduced from it, and the others can
    // be bare braces.
    for (const Stage& stage : {Stage{"untouched", 0, 0.1},
                               {"two found", 2, 0.1},
                               {"the win shows", 3, 0.5},
                               {"won", 3, 1.5},
                               {"claimed", 3, 3}}) {
        SCOPED_TRACE(stage.name);
        OpenCard();
        std::vector<int> alike = Alike();
        // Keeps as many of the winning cells as the stage has found; with 0 nothing is scratched.
        alike.resize(stage.found);
        ScratchAll(alike);
        Wait(stage.seconds);
        MainManager::I->SetLostConnectionMain(true);
        Wait(4);
        EXPECT_FALSE(Scenes::Find<ScratcherMatchResultView>());
        EXPECT_TRUE(IsPanelGone());
        MainManager::I->SetLostConnectionMain(false);
        Wait(4);
        // The list was last emptied in AskForCard(), so a claim before the break and another after
        // it would count as two. Even an untouched card is paid.
        EXPECT_EQ(Claims().size(), 1);
    }
}

// Who has not won yet is asked first. Who has won is paid all the same.
TEST_F(CardsTest, after_a_match_can_be_left) {
    for (const bool hasWon : {false, true}) {
        OpenCard();
        if (hasWon) ScratchAll(Alike());
        PressCross<ScratcherMatchResultView>();
        Wait(1);
        if (!hasWon) {
            const SceneObject& question =
                *Scenes::Find<ScratcherMatchResultView>()->Object().Find("question");
            EXPECT_TRUE(question.IsActive());
            // Back closes only the question. The card stays, and the cross has to bring the
            // question up again.
            Keys::Press(Keys::Key::Back);
            Wait(1);
            EXPECT_FALSE(question.IsActive());
            PressCross<ScratcherMatchResultView>();
            Wait(1);
            Scenes::Find<ScratcherMatchResultView>()
                ->Object()
                .Find("question/card/buttons/leave")
                ->Get<Button>()
                ->Click();
            Wait(1);
        }
        EXPECT_FALSE(Scenes::Find<ScratcherMatchResultView>());
        Wait(4);
        // As a number hasWon is 0 or 1, which is just how many claims there should be.
        EXPECT_EQ(Claims().size(), hasWon);
        EXPECT_TRUE(IsPanelGone());
    }
}

TEST_F(CardsTest, for_tokens_take_one_each_and_pay_where_three_are_alike) {
    std::set<bool> ends; // some win, some do not
    // Goes on past four windows until both a winning and a losing card have been seen.
    for (int window = 0; window < 4 || ends.size() < 2; ++window) {
        SCOPED_TRACE(window);
        Services::Get<WindowService>()->ShowScratcherMinigameView();
        Wait(1);
        const Ref<ScratcherMinigameView> view = Scenes::Find<ScratcherMinigameView>();
        SceneObject& next = *view->Object().Find("window/bttnReset");
        for (int card = 0; card < 2; ++card) {
            // Each card uses up a token, so the second one in the same window needs a new one.
            data.User().freeToken = true;
            // Read before the button for the next card is pressed, since that replaces the
            // amounts. No three alike means a card that loses.
            const bool wins = !Alike().empty();
            ends.insert(wins);
            EXPECT_FALSE(next.IsActive());
            server.requests.clear();
            for (int cell = 0; cell < cells; ++cell) Scratch(cell);
            Wait(2);
            const std::vector<std::string> asked = server.TakeNames();
            EXPECT_EQ(std::ranges::count(asked, "spendToken"), 1);
            EXPECT_EQ(std::ranges::count(asked, "winThing"), wins);
            ASSERT_TRUE(next.IsActive());
            next.Get<Button>()->Click();
            Wait(0.1);
        }
        view->Close();
        Wait(1);
    }
}

TEST_F(CardsTest, for_tokens_pay_nothing_without_one) {
    // First she has no free token at all; then she has one, but the server refuses to spend it.
    // Either way a fully scratched card claims nothing and the button for the next one still
    // appears.
    for (const bool isRefused : {false, true}) {
        SCOPED_TRACE(isRefused);
        Services::Get<WindowService>()->ShowScratcherMinigameView();
        Wait(1);
        data.User().freeToken = isRefused;
        server.replies["spendToken"] = Json::Parse(R"({"code":1})");
        server.requests.clear();
        for (int cell = 0; cell < cells; ++cell) Scratch(cell);
        Wait(2);
        EXPECT_THAT(Claims(), IsEmpty());
        const Ref<ScratcherMinigameView> view = Scenes::Find<ScratcherMinigameView>();
        EXPECT_TRUE(view->Object().Find("window/bttnReset")->IsActive());
        view->Close();
        Wait(1);
    }
}
