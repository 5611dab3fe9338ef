/*
 * Plays scratch cards of twelve cells, where three alike win, against the test's own server. A
 * card is dealt by PrepareGame, and its prize is known to the tests before a cell is uncovered.
 * The first scratch begins the game and takes the token; the server may pay long before she has
 * found the prize. So the tests compare three things: the panel beside the card, the balance on
 * her screen and the server's books. Those with a player call Enter before they scratch, and then
 * slow the server down, cut its line or spend her tokens elsewhere.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/SettingsData.h"
#include "game/minigames/scratch/ScratcherMaskBehavior.h"
#include "game/minigames/scratch/ScratcherWindow.h"
#include "tests/engine/scene/Probe.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/minigames/MiniGameTest.h"
#include "tests/game/ui/TextMistakes.h"

#include <map>
#include <set>

namespace {

constexpr int cells = 12;

// Ana has a scratch card before her.
class ScratcherTest : public MiniGameTest {
protected:
    // Hides the one of the base class, to give it a usual view and half a second to appear.
    void Open(const char* view = "minigames/Scratcher") {
        MiniGameTest::Open(view);
        Wait(0.5);
    }
    // Two are rarely alike there, and none wins.
    static void LoadCardOfManyPrizes() {
        std::string prizes = R"(<p type="None" _id="none" weight="10"/>)";
        for (int i = 1; i <= 60; ++i) prizes += fmt::format(R"(<p Name="{0}" amount="{0}" _id="{0}"/>)", i);
        ASSERT_TRUE(Template::Load("minigames/Scratcher")->Errors().empty()); // it is read now
        // The folder is remembered before the asset is written and put back at the end. ManyPrizes
        // has to be loaded in between, while its file can be found.
        const std::filesystem::path resources = Files::ResourceFolder();
        WriteAsset("views/ManyPrizes.xml",
                   R"(<object use="minigames/Scratcher"><object name="room"><object name="card">
                   <ScratcherMaskBehavior><prizes>)" +
                       prizes + "</prizes></ScratcherMaskBehavior></object></object></object>");
        ASSERT_TRUE(Template::Load("ManyPrizes")->Errors().empty());
        Files::SetResourceFolder(resources);
    }
    // Deals again until a card wins. As about 44 in 100 lose, two deals are mostly enough. It must
    // happen before the first scratch, while no game has begun.
    void OpenWinningCard() {
        Open();
        while (!Mask().GetPrize()) Mask().PrepareGame();
    }
    SceneObject& Part(const std::string& path) const { return *window->Find("room/card/" + path); }
    static ScratcherMaskBehavior& Mask() { return *Scenes::Find<ScratcherMaskBehavior>(); }
    const ScratcherPrizeData& PrizeIn(int cell) const {
        return Part(fmt::format("board/cells/cell{}", cell)).Get<ScratcherBlockInfo>()->PrizeData();
    }
    // What stands beside the card.
    std::string Seen() const {
        // The names of all visible panels are joined: if "game" stayed beside "win", this would be
        // "gamewin". A check for "win" thus also shows that the others are hidden.
        std::string seen;
        for (const char* panel : {"game", "win", "lose", "tips"}) {
            if (Part(std::string("side/") + panel).IsActive()) seen += panel;
        }
        return seen;
    }

    void Tap(const std::string& path) const { Part(path).Get<Button>()->Click(); }

    // Once across its middle, faster than the eye can follow.
    void Scratch(int cell) const {
        const SceneObject& mark = Part(fmt::format("board/marks/mark{}", cell));
        const auto at = [&](float x) { return Canvas::Of(mark)->ToScreen(mark.ToWorld({x, 0, 0})); };
        // All three events come before the next frame, so the stroke has to be made from the
        // pointer's path and not from where it is once a frame.
        Pointer::Press(0, at(-120));
        Pointer::Move(0, at(120));
        Pointer::Release(0, at(120));
        Frames::Run(0.02);
    }
    void ScratchAll() const {
        for (int cell = 0; cell < cells; ++cell) Scratch(cell);
    }
};

}

TEST_F(ScratcherTest, a_ticket_wins_one_prize_or_none_and_is_worth_500_chips) {
    Open();
    constexpr int tickets = 1000;
    int losses = 0, won = 0;
    for (int i = 0; i < tickets; ++i) {
        Mask().PrepareGame();
        std::map<std::string, int> counts;
        for (int cell = 0; cell < cells; ++cell) ++counts[PrizeIn(cell)._id];
        const std::optional<ScratcherPrizeData> prize = Mask().GetPrize();
        for (const auto& [id, count] : counts) {
            if (prize && id == prize->_id) {
                // The three winning cells must be exactly three, and no other prize may come more
                // than twice, or the card would show a win that GetPrize does not know.
                EXPECT_EQ(count, 3);
            } else {
                EXPECT_LE(count, 2) << id;
            }
        }
        losses += !prize;
        won += prize ? prize->amount : 0;
    }
    // With 440 losses expected in 1000, chance alone moves the count by about 16, so 50 is some
    // three times that. The deals are random, and a narrower range would fail now and then.
    EXPECT_NEAR(losses, 440, 50);
    EXPECT_NEAR(won / tickets, 500, 100);
}

TEST_F(ScratcherTest, the_balance_tells_of_a_prize_once_it_is_found) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    OpenWinningCard();
    Scratch(0);
    Wait(5);
    EXPECT_GT(Chips(*ana), firstChips) << "it is paid";
    // One cell cannot show three alike, so the balance must not give the prize away although the
    // server has paid it.
    EXPECT_EQ(ShownChips(), firstChips);
    ScratchAll();
    Wait(1);
    EXPECT_EQ(ShownChips(), Chips(*ana));
}

// She uncovers one cell after the other, on a card with a few prizes and on one with very many.
TEST_F(ScratcherTest, a_card_is_won_with_the_third_one_alike_and_lost_when_there_can_be_none) {
    LoadCardOfManyPrizes();
    const Own<ScriptedPlayer> ana = Guest("Ana");
    std::set<std::string> ends;
    // At least 14 games, and more until each of the three ends has been seen, as the cards are
    // random.
    for (int game = 0; game < 14 || ends.size() < 3; ++game) {
        // Each game costs a token, so she gets another one first; Enter then lets her game know of
        // it.
        WinToken(*ana);
        Enter(*ana);
        Open(game % 2 == 0 ? "minigames/Scratcher" : "ManyPrizes");
        const std::optional<ScratcherPrizeData> prize = Mask().GetPrize();
        std::map<std::string, int> found;
        std::string seen = "game";
        int most = 0;
        for (int cell = 0; cell < cells && seen == "game"; ++cell) {
            most = std::max(most, ++found[PrizeIn(cell)._id]);
            if (most == 3) {
                seen = "win";
            } else if (cell == cells - 1 || (cell == cells - 2 && most == 1)) {
                seen = "lose";
            }
            Scratch(cell);
            EXPECT_EQ(Seen(), seen) << game << " " << cell;
            // A loss is noted with the number of cells uncovered: cell 10 gives "lose11", cell 11
            // gives "lose12". A win is "win0" wherever it came.
            if (seen != "game") ends.insert(seen + std::to_string(seen == "lose" ? cell + 1 : 0));
        }
        // The end was foretold from the cells alone; here it is held against the card's own prize.
        EXPECT_EQ(seen, prize ? "win" : "lose");
        EXPECT_FALSE(Services::Get<IDataService>()->MiniGames().MiniGameInProgress());
    }
    EXPECT_EQ(ends, (std::set<std::string>{"lose11", "lose12", "win0"}));
}

TEST_F(ScratcherTest, a_finger_that_comes_from_beside_the_cover_begins_a_game_or_asks_once_for_a_token) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    for (const bool hasToken : {true, false}) {
        while (!hasToken && Tokens(*ana) > 0) SpendToken(*ana);
        // The tokens were spent past her game, which learns of it from the profile.
        Network().UpdateProfile();
        Wait(1);
        Open();
        const SceneObject& mark = Part("board/marks/mark0");
        const auto at = [&](float x) { return Canvas::Of(mark)->ToScreen(mark.ToWorld({x, 0, 0})); };
        Pointer::Press(0, at(-150));
        Frames::Run(0.1);
        // The finger is down beside the cover, and that alone begins nothing.
        EXPECT_EQ(Seen(), "game");
        EXPECT_FALSE(Mask().GameInProgress());
        // Ten moves, from -150 to 120, with a frame after each, so that the finger comes onto the
        // cover while it is held down.
        for (float x = -150; x < 150; x += 30, Frames::Run(0.02)) Pointer::Move(0, at(x));
        Pointer::Release(0, at(150));
        EXPECT_EQ(Mask().GameInProgress(), hasToken);
        EXPECT_EQ(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::UpsellTokensTier1),
                  !hasToken);
    }
}

TEST_F(ScratcherTest, a_token_is_taken_once_and_its_prize_paid_once_wherever_the_line_breaks) {
    int prize = 0;
    const auto begin = [&] {
        OpenWinningCard();
        // Kept anew for each card, as the check runs after the window may have gone with the
        // killed game. An equal sum means paid neither twice nor in part, wherever the cut was.
        prize = Mask().GetPrize()->amount;
    };
    PlayWhereverTheLineBreaks(
        begin, [&] { ScratchAll(); }, [&](const PaidGame& game) { EXPECT_EQ(game.won, prize); });
}

TEST_F(ScratcherTest, who_has_won_before_the_server_answers_sees_what_it_pays_whether_she_stays_or_leaves) {
    for (const bool stays : {true, false}) {
        SCOPED_TRACE(stays);
        const Own<ScriptedPlayer> ana = Guest("Ana");
        Enter(*ana);
        OpenWinningCard();
        const int prize = Mask().GetPrize()->amount;
        // Only now, so that entering and dealing are not slowed. The twelve scratches take about a
        // quarter of a second, and she sees her win well before the server's answer.
        server->menuMischief.delay = 2;
        ScratchAll();
        EXPECT_EQ(Seen(), "win");
        // The payment must not depend on the window that began it.
        if (!stays) window->DestroyNow();
        Wait(10);
        server->menuMischief.delay = 0;
        Wait(4);
        EXPECT_EQ(Chips(*ana), firstChips + prize);
        EXPECT_EQ(Tokens(*ana), firstTokens - 1);
        EXPECT_EQ(ShownChips(), Chips(*ana));
    }
}

// Or she would cut the line whenever she has lost.
TEST_F(ScratcherTest, a_lost_card_costs_its_token_though_the_line_broke) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    Open();
    while (Mask().GetPrize()) Mask().PrepareGame();
    // The line breaks after the first message of the game, and the eight seconds below give it
    // time to come back.
    server->menuMischief.messagesUntilCut = 1;
    Scratch(0);
    Wait(8);
    ScratchAll();
    EXPECT_EQ(Seen(), "lose");
    Enter(*ana);
    EXPECT_EQ(Tokens(*ana), firstTokens - 1);
    EXPECT_EQ(Chips(*ana), firstChips);
}

// On another phone she has spent them. The next card is as good as any other.
TEST_F(ScratcherTest, a_refused_token_wins_nothing_and_the_next_card_can_be_begun) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    OpenWinningCard();
    // Her game has not heard of this and still lets her begin; it is the server that refuses.
    for (int i = 0; i < firstTokens; ++i) SpendToken(*ana);
    ScratchAll();
    Wait(1);
    EXPECT_EQ(Seen(), "tips");
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::UpsellTokensTier1));
    EXPECT_FALSE(Services::Get<IDataService>()->MiniGames().MiniGameInProgress());
    EXPECT_EQ(Chips(*ana), firstChips);

    DialogManager::Instance->CloseAllOpenDialogs();
    WinToken(*ana);
    Network().UpdateProfile();
    Wait(1);
    // The same window takes up the new token, without being opened again.
    EXPECT_EQ(Seen(), "game");
    while (!Mask().GetPrize()) Mask().PrepareGame();
    const int prize = Mask().GetPrize()->amount;
    ScratchAll();
    Wait(1);
    EXPECT_EQ(Seen(), "win");
    EXPECT_EQ(Chips(*ana), firstChips + prize);
}

// She has the next card before her when the server answers.
TEST_F(ScratcherTest, a_quick_player_is_paid_for_the_card_that_her_token_was_for) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    OpenWinningCard();
    const int prize = Mask().GetPrize()->amount;
    server->menuMischief.delay = 3;
    ScratchAll();
    Tap("side/again");
    // Deals until the next card loses or has another amount. With the same amount, the sum at the
    // end could not tell which of the two cards was paid.
    do Mask().PrepareGame();
    while (Mask().GetPrize() && Mask().GetPrize()->amount == prize);
    ScratchAll(); // has no effect yet
    EXPECT_EQ(Seen(), "game");
    Wait(8);
    server->menuMischief.delay = 0;
    Wait(4);
    EXPECT_EQ(Chips(*ana), firstChips + prize);
    EXPECT_EQ(Tokens(*ana), firstTokens - 1);
}

TEST_F(ScratcherTest, a_video_brings_a_token_for_the_next_card) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    TryAdvertEnds([&](bool isThere) { server->SetWithinReach(isThere); },
                  [&] {
                      while (Tokens(*ana) > 0) SpendToken(*ana);
                      Network().UpdateProfile();
                      Wait(1);
                      Open();
                      Tap("side/again");
                      // Tapped twice in a row, yet a watched video must bring one token, not two.
                      Tap("side/again");
                  },
                  [&](const AdvertEnd& end) {
                      EXPECT_EQ(Seen(), "game");
                      if (end.isLineLost) return; // and with it the question for the token
                      // Compared as a number: one token after a whole video, none otherwise. The
                      // button for another card is gone as soon as she has one.
                      EXPECT_EQ(Tokens(*ana), end.isWatched);
                      EXPECT_EQ(Part("side/again").IsActive(), !end.isWatched);
                  });
}

TEST_F(ScratcherTest, players_can_read_it_in_every_language) {
    Open();
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
        for (const auto state : {ScratcherWindowType::Game, ScratcherWindowType::Win,
                                 ScratcherWindowType::Lose, ScratcherWindowType::BuyToken}) {
            // The states are set directly, so no game or player is needed to see each panel.
            Scenes::Find<ScratcherWindow>()->UpdateState(state);
            // The tutorial is shown over each state, so that its texts are looked through as well,
            // and hidden again before the next one.
            Mask().ShowTutorial();
            Wait(0.1);
            EXPECT_EQ(TextMistakes(*window), "") << language << " " << Seen();
            Mask().HideTutorial();
        }
    }
}
