/*
 * Plays whole tournaments from the lobby's card to the way back, and checks what they cost and
 * bring in chips when lines break, messages are lost or the game is killed. Ana goes by taps and
 * waits, while the rivals give up their matches only as long as PlayUntil polls LetRivalsGiveUp.
 * The expected balance lies in chips and missionChips: CountChips takes it from the phone,
 * ExpectChips moves it on by stake, prize and missions, and Leave takes it anew. So ExpectChips
 * has to come before Leave, which would hide a wrong sum.
 */
#include "engine/scene/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Window.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/net/SettingsDataMock.h"
#include "game/tournament/TournamentBigBlockGrid.h"
#include "game/tournament/TournamentInfoPage.h"
#include "tests/game/net/MissionChips.h"
#include "tests/game/net/OnlineGame.h"

#include <set>
#include <utility>

namespace {

// Ana plays tournaments on the server, from the menu's card on. Her rivals are players without a screen, who
// give up as soon as a match begins, or bots.
class TournamentRoadTest : public OnlineGame {
protected:
    // The winner takes the stakes of all eight seats: 8 * 500 = 4000, of which 3500 are gain.
    static constexpr int stake = 500, prize = 8 * stake;
    // Comes on top of what a guest begins with. It has to cover a stake and still leave Ana below
    // the 10,000 that she must lack in who_lacks_the_chips_stays_in_the_lobby.
    static constexpr std::uint64_t startChips = 3000;

    // The account is prepared by script and only then handed to the game, so the menu opens with
    // the chips already there. CountChips comes last because it reads the balance from the opened
    // game.
    void OpenMenuAsAna() {
        Own<ScriptedPlayer> ana = SignIn("Ana");
        MakeRich(*ana);
        ana->Ask("spendToken", Json::Object().Add("amount", 1)); // the free one leads to the wheel
        ana->Ask("rateUs", Json::Object().Add("value", 5));      // else she is asked to after some victories
        OpenMenu(std::move(ana));
        CountChips();
    }
    // The name goes into the query as it is, so it must need no escaping. A line that isn't open
    // after 5 seconds is noted as a failure, but the guest is returned all the same.
    Own<ScriptedPlayer> SignIn(const std::string& name) {
        Own<ScriptedPlayer> guest = Make<ScriptedPlayer>(server->Address());
        guest->SignIn("register/guest?avatarId=hat&userName=" + name);
        EXPECT_TRUE(WaitUntil(5, [&] { return guest->main && guest->main->IsOpen(); }));
        return guest;
    }
    static void MakeRich(ScriptedPlayer& guest) {
        guest.Ask("winThing",
                  Json::Object().Add("type", "dominoChips").Add("amount", startChips).Add("reason", "debug"));
    }

    // --- By taps

    void Enter() {
        OpenLobby();
        TapPlay();
        // A failed ASSERT in a helper returns from the helper alone, and the test that called it
        // goes on. That is why the long loops below ask HasFailure before their next round.
        ASSERT_TRUE(WaitUntil(5, &IsAtBracket));
    }
    static Ref<BigBlocksGrid> Lobby() {
        return MainMenuManager::I->info->GetWindow<BigBlocksGrid>(WindowType::TournamentScroll);
    }
    void OpenLobby() {
        const Ref<MainMenuWindowsInfo> windows = MainMenuManager::I->info;
        // After a tournament the lobby may still be open, and then the way through the row of
        // games is left out.
        if (!Lobby()->IsActive()) {
            const Ref<SceneObject> games = windows->GetWindow(WindowType::MainMenuScroll);
            const Ref<BigBlocksGrid> row = games->Get<BigBlocksGrid>();
            // The tournaments' card is the last in the row. It has to be scrolled into view before
            // it can be tapped.
            row->SetScrollToElement(static_cast<int>(row->Blocks().size()) - 1);
            Wait(1);
            Tap(row->Blocks().back()->Object());
        }
        ASSERT_TRUE(WaitUntil(10, [] { return !Lobby()->Blocks().empty(); }));
        Wait(2);
    }
    // Plays whichever card stands in the centre, so a scroll before this call chooses the
    // tournament.
    static void TapPlay() { Tap(*Lobby()->CurrentCenteredElement()->Object().Find("card/play")); }
    void Leave() {
        Wait(1);
        Tap(*Scenes::Find<TournamentInfoPage>()->Object().Find("edges/leave"));
        EXPECT_FALSE(
            DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::TournamentLeaveAfterStart))
            << "nothing is left to lose";
        ASSERT_TRUE(WaitUntil(20, &IsInMenu));
        Wait(3);
        // Whatever has opened over the menu is closed here, because the next Enter goes on with
        // taps on the cards below.
        DialogManager::Instance->CloseAllOpenDialogs();
        for (const Ref<Window>& news : Scenes::FindAll<Window>()) news->Dismiss(); // of the day
        Wait(3);
        CountChips();
    }

    // She is called to the tables too soon for a way over the bad line, and comes once more.
    void EnterOverBadLine(int message, bool isLost) {
        Enter();
        ASSERT_TRUE(
            WaitUntil(5, [] { return Network().GameSocketStatus() == InternalSocketStatus::Opened; }));
        // The line gets its orders before the second connection is made, so that even a cut at
        // message 1 is in time. With isLost the message itself disappears; without it, it still
        // arrives and is the last one.
        line->CutAt(message, isLost);
        Network().AppendGameServer(true);
    }

    // From now on what she asks in the menu goes over a bad line too.
    CutLine& SpoilMenuLine() {
        // The object belongs to menuLines through a pointer of its own, so the returned reference
        // stays good when the vector grows.
        CutLine& bad = *menuLines.emplace_back(Make<CutLine>(server->Address()));
        std::string& url = Services::Get<SettingsDataMock>()->actualServerUrl;
        // The detour stands in the settings only during the call of AppendMainServer. Once the
        // direct address is back, a connection made after the cut no longer takes the bad line.
        const std::string direct = std::exchange(url, bad.Address() + "/");
        Network().AppendMainServer(SocialWrapperBase::GetToken(), false);
        url = direct;
        Wait(5);
        return bad;
    }

    // --- The rivals

    void InviteRivals() {
        rivals.clear(); // of her last tournament
        gone.clear();
        // Seven rivals and Ana fill the eight seats, so no place is left for a bot.
        for (int i = 0; i < 7; ++i) {
            rivals.push_back(SignIn(fmt::format("Rival{}", i)));
            MakeRich(*rivals.back());
            rivals.back()->Ask("chooseRoom", Json::Object().Add("templateId", "sports-bar-8"));
            rivals.back()->Ask("readyToStartTournament");
            rivals.back()->Start(rivals.back()->StayOnline());
        }
    }
    // Of two rivals one goes, so that the other meets Ana.
    void LetRivalsGiveUp() {
        // Against Ana a rival goes wherever he sits. In a match without her, players[0] stays and
        // the other one goes. From eight players four go in the first round, two in the second and
        // one in the final, which makes seven: every rival once, and Ana is left.
        for (const Own<ScriptedPlayer>& rival : rivals) {
            const Json& start = rival->Heard("matchStart");
            if (start.IsMissing() || rival->match.players.empty()) continue;
            const bool isAgainstAna =
                std::ranges::any_of(rival->match.players, [](const SimplePlayerInfo& player) {
                    return player.FirstName() == "Ana";
                });
            const bool isFirst = rival->match.players[0].Id == rival->id;
            if (!isAgainstAna && isFirst) continue;
            // The id goes into gone only if the game line is open. A rival whose line is just down
            // is therefore tried again at the next poll, and one who has left isn't asked twice.
            if (rival->game->IsOpen() && gone.insert(rival->id).second)
                rival->AskGame("gameLeave", Json::Object().Add("leftForever", 1));
        }
    }
    template<class Condition>
    bool PlayUntil(double seconds, Condition condition) {
        return WaitUntil(seconds, [&] {
            // The rivals act before the condition is looked at, at every poll. A plain WaitUntil
            // would leave them sitting at their tables.
            LetRivalsGiveUp();
            return condition();
        });
    }

    // She presses whatever is offered to her meanwhile.
    void LoseLineFor(double seconds) {
        server->SetWithinReach(false);
        // The condition is false on purpose, so the whole time passes and the result means
        // nothing.
        PlayUntil(seconds, [] {
            PressWhatIsOffered();
            return false;
        });
        server->SetWithinReach(true);
    }

    // --- How it stands

    static bool IsInMenu() { return MainManager::PresentState() == GameState::MainMenu; }
    // The state alone wouldn't do, since callers go on to use the page itself, which Leave looks
    // up without a check for null.
    static bool IsAtBracket() {
        return MainManager::PresentState() == GameState::TournamentsLobby &&
               Scenes::Find<TournamentInfoPage>();
    }
    // In the server's books.
    bool HasSeat() const {
        // Opens the store anew at each call, so it shows the present seat even while Ana's line is
        // down and her game knows nothing of it.
        const ServerStore store(folder.path / "server");
        PlayerAccount account;
        EXPECT_TRUE(Json::Read(std::get<std::string>(*store.accounts.Find(Data().User().userId)), account));
        return !account.roomId.empty();
    }
    static bool HasWon() { return IsAtBracket() && Network().winTournament; }
    // She is out when a table at which she sits has somebody else as its winner. A table still
    // being played has an empty winnerId and doesn't count, nor does one that she has won.
    static bool IsOut() {
        if (!IsAtBracket() || !Level::I->CurrentTournamentTablesState) return false;
        const std::string& me = Data().User().userId;
        return std::ranges::any_of(
            Level::I->CurrentTournamentTablesState->tables, [&](const TournamentTable& table) {
                return !table.winnerId.empty() && table.winnerId != me &&
                       std::ranges::find(table.players, me, &SimplePlayerInfo::Id) != table.players.end();
            });
    }
    // The furthest table of the bracket that she has reached. 0 while she has no seat.
    static int Round() {
        int round = 0;
        if (!Level::I || !Level::I->CurrentTournamentTablesState) return round;
        for (int place = 0; const TournamentTable& table : Level::I->CurrentTournamentTablesState->tables) {
            // Places 0 to 3 are the first round, 4 and 5 the second, and 6 is the final. A later
            // table overwrites an earlier one: seated at places 1 and 4, she gets 1 and then 2.
            if (std::ranges::find(table.players, Data().User().userId, &SimplePlayerInfo::Id) !=
                table.players.end())
                round = place < 4 ? 1 : place < 6 ? 2 : 3;
            ++place;
        }
        return round;
    }
    // Looks at the first round only, because whoever gets on is listed again at a later table. The
    // state must be there already; the caller makes sure by asking for Round() == 1 first.
    static int CountSeated() {
        std::size_t count = 0;
        for (int place = 0; place < 4; ++place)
            count += Level::I->CurrentTournamentTablesState->tables[place].players.size();
        return static_cast<int>(count);
    }
    static void PressWhatIsOffered() {
        // While a killed game is starting again there may be no manager yet.
        if (!DialogManager::Instance) return;
        for (const Ref<Button>& button : DialogManager::Instance->Object().GetAllDown<Button>()) {
            const std::string path = button->Object().Path();
            // One tap a call, then return: the tap may close the dialog to which the remaining
            // buttons belong. The next poll presses the next one.
            if (button->Reacts() && (path.ends_with("buttons/close") || path.ends_with("buttons/yes")))
                return Tap(button->Object());
        }
    }
    // Before the next tournament, with what a new level has brought.
    void CountChips() {
        missionChips = MissionChips();
        chips = Data().User().dominoChipsAmount;
    }
    void TakePrizeAndLeave() {
        EXPECT_TRUE(HasWon());
        ExpectChips(true);
        Leave();
    }
    // She sees what the tournament has cost and brought, besides the missions of the day.
    void ExpectChips(bool hasWon) {
        // With 3000 chips and 200 more from missions, a victory gives 3000 + 4000 - 500 + 200 =
        // 6700. A defeat adds -500 to an unsigned number, which wraps round to the right 2500. As
        // missionChips stays as it was, a second call before CountChips would add the missions
        // twice.
        chips += (hasWon ? prize : 0) - stake + MissionChips() - missionChips;
        Network().UpdateProfile();
        EXPECT_TRUE(WaitUntil(5, [this] { return Data().User().dominoChipsAmount == chips; }))
            << Data().User().dominoChipsAmount << " instead of " << chips;
    }

    std::vector<Own<CutLine>> menuLines;
    std::vector<Own<ScriptedPlayer>> rivals;
    // Ids of the rivals who have given up in the present tournament.
    std::set<std::string> gone;
    std::uint64_t chips = 0;
    int missionChips = 0;
};

}

TEST_F(TournamentRoadTest, one_is_won_and_the_next_one_played_against_bots) {
    OpenMenuAsAna();
    Enter();
    InviteRivals();
    ASSERT_TRUE(PlayUntil(200, &HasWon));
    ExpectChips(true);
    const SceneObject& page = Scenes::Find<TournamentInfoPage>()->Object();
    EXPECT_EQ(page.Find("winner")->Get<Text>()->text, "Ana");
    // Without the rivals nobody else is there for the next tournament, and bots take the seats.
    rivals.clear();
    Leave();

    Enter();
    // Bots don't give up, so the matches are played to their end and Ana may lose. Either outcome
    // will do, as long as the chips agree with it.
    ASSERT_TRUE(WaitUntil(5000, [] { return HasWon() || IsOut(); }));
    ExpectChips(HasWon());
    Leave();
    EXPECT_FALSE(Data().Room().isTournament);
}

// The same tournament again and again, with the line cut at another message each time.
TEST_F(TournamentRoadTest, no_lost_message_costs_the_victory) {
    constexpr int messagesBetweenCuts = 4;
    OpenMenuAsAna();
    // Cuts at messages 1, 5, 9 and so on, until a whole tournament has passed without reaching the
    // message. For the first round there is no earlier cut to ask about, hence message == 1.
    for (int message = 1; message == 1 || line->WasCut(); message += messagesBetweenCuts) {
        for (const bool isLost : {false, true}) {
            SCOPED_TRACE(fmt::format("message {} is {}", message, isLost ? "lost" : "the last one"));
            EnterOverBadLine(message, isLost);
            InviteRivals();
            ASSERT_TRUE(PlayUntil(200, &HasWon));
            Wait(3);
            TakePrizeAndLeave();
            if (HasFailure()) return;
        }
    }
}

// Not even the answer to her choice. If that itself is lost, she is back in the lobby.
TEST_F(TournamentRoadTest, no_message_that_is_lost_on_the_way_to_the_menu_costs_chips) {
    constexpr int messagesBetweenCuts = 5;
    OpenMenuAsAna();
    bool wasCut = true;
    for (int message = 3; wasCut; message += messagesBetweenCuts) {
        SCOPED_TRACE(fmt::format("cut at message {}", message));
        CutLine& menuLine = SpoilMenuLine();
        OpenLobby();
        // The step of 5 is odd, so the parity changes each time: message 3 is the last to arrive,
        // 8 is lost, 13 arrives again. An even step would test only one of the two.
        menuLine.CutAt(message, message % 2 == 0);
        TapPlay();
        ASSERT_TRUE(WaitUntil(5, &IsAtBracket));
        InviteRivals();
        // The menu ends the wait too, so that a lost place fails at once in TakePrizeAndLeave and
        // not after 200 seconds.
        ASSERT_TRUE(PlayUntil(200, [] { return HasWon() || IsInMenu(); }));
        // Kept before the line gets new orders, since it decides whether another round follows.
        wasCut = menuLine.WasCut();
        menuLine.CutAt(0, false);
        TakePrizeAndLeave();
        if (HasFailure()) return;
    }
}

TEST_F(TournamentRoadTest, no_broken_line_at_the_bracket_costs_her_place) {
    struct Moment {
        const char* name;
        bool (*isNow)();
        // If false, the rivals are invited only when the line is back. Such a moment must come
        // about with Ana alone.
        bool areRivalsThere = true;
    };
    constexpr Moment moments[] = {
        {"as she enters", [] { return true; }, false},
        {"as she waits for rivals", [] { return Round() == 1; }, false},
        {"before the first match", [] { return Round() == 1 && CountSeated() == 8; }},
        {"before the second", [] { return IsAtBracket() && Round() == 2; }},
        {"before the final", [] { return IsAtBracket() && Round() == 3; }},
    };
    OpenMenuAsAna();
    for (const Moment& moment : moments) {
        // All of them stay below the half minute that the server waits, so her place has to be
        // kept.
        for (const double seconds : {1, 4, 9}) {
            SCOPED_TRACE(fmt::format("{} s {}", seconds, moment.name));
            Enter();
            if (moment.areRivalsThere) InviteRivals();
            ASSERT_TRUE(PlayUntil(200, moment.isNow));
            LoseLineFor(seconds);
            if (!moment.areRivalsThere) InviteRivals();
            ASSERT_TRUE(PlayUntil(200, [] {
                PressWhatIsOffered();
                return HasWon() || IsInMenu();
            }));
            Wait(3);
            TakePrizeAndLeave();
            if (HasFailure()) return;
        }
    }
}

TEST_F(TournamentRoadTest, no_broken_line_on_the_way_back_to_the_game_costs_her_place) {
    struct Moment {
        const char* name;
        bool (*isNow)();
    };
    constexpr Moment moments[] = {
        {"as the game starts", [] { return true; }},
        {"as she has heard of her place", [] { return Data().Match().HasSeat(); }},
        {"as the table is there", [] { return static_cast<bool>(Level::I); }},
        {"as she sees the bracket", &IsAtBracket},
    };
    OpenMenuAsAna();
    for (const Moment& moment : moments) {
        for (const double seconds : {1, 5, 9}) {
            SCOPED_TRACE(fmt::format("{} s {}", seconds, moment.name));
            Enter();
            InviteRivals();
            ASSERT_TRUE(PlayUntil(200, [] { return IsAtBracket() && Round() == 2; }));
            KillGame();
            // The first moment holds as soon as the game is opened, which would let it connect
            // before LoseLineFor begins. So here the server is already out of reach at the start.
            if (&moment == moments) server->SetWithinReach(false);
            OpenGame();
            ASSERT_TRUE(PlayUntil(20, moment.isNow));
            LoseLineFor(seconds);
            ASSERT_TRUE(PlayUntil(200, [] {
                PressWhatIsOffered();
                return HasWon();
            }));
            Wait(3);
            Leave();
            if (HasFailure()) return;
        }
    }
}

// The server waits for half a minute. Only a match that she had reached costs her the entry.
TEST_F(TournamentRoadTest, whose_line_is_broken_for_too_long_hears_that_she_is_out) {
    OpenMenuAsAna();
    Enter();
    ASSERT_TRUE(WaitUntil(5, [] { return Round() == 1; }));
    // Ten seconds more than the server waits. No rival has come and no match has begun, so the
    // stake must still be hers.
    LoseLineFor(40);
    ASSERT_TRUE(WaitUntil(20, [] {
        PressWhatIsOffered();
        return IsInMenu();
    }));
    Wait(3);
    EXPECT_EQ(Data().User().dominoChipsAmount, chips);
    DialogManager::Instance->CloseAllOpenDialogs(); // which tells her so
    Wait(1);

    Enter();
    InviteRivals();
    ASSERT_TRUE(PlayUntil(200, [] { return IsAtBracket() && Round() == 2; }));
    LoseLineFor(40);
    ASSERT_TRUE(PlayUntil(20, &IsOut));
    // Being in the second round, she had reached a match, so this time the 500 are gone.
    ExpectChips(false);
    Leave();
}

// Unless the server had not seen her at the tables yet: then she is out, and has paid nothing. And if the
// final was just won, she finds her prize in the menu.
TEST_F(TournamentRoadTest, a_player_whose_game_was_killed_returns_to_her_tournament) {
    constexpr int messagesBetweenKills = 4;
    OpenMenuAsAna();
    // Has no end of its own: it breaks off when she wins before the message comes, or finds the
    // prize in the menu after the kill.
    for (int message = 1;; message += messagesBetweenKills) {
        SCOPED_TRACE(fmt::format("killed at message {}", message));
        EnterOverBadLine(message, false);
        InviteRivals();
        ASSERT_TRUE(PlayUntil(200, [&] { return line->WasCut() || HasWon(); }));
        if (HasWon()) break;
        const bool hasCome = message > 1; // of which the first one only greets her
        KillGame();
        OpenGame();
        // At least the prize less the stake, so 3500 more than before. Missions may have added to
        // it, therefore no equality.
        const auto hasPrize = [this] { return Data().User().dominoChipsAmount >= chips + prize - stake; };
        // If the server hadn't seen her at the tables, neither condition is expected to come true,
        // and the 60 seconds run out.
        const bool hasPlayedOn =
            PlayUntil(hasCome ? 200 : 60, [&] { return HasWon() || (IsInMenu() && hasPrize()); });
        if (HasWon()) {
            TakePrizeAndLeave();
        } else if (hasPlayedOn) {
            break;
        } else {
            EXPECT_TRUE(!hasCome && IsInMenu());
            // There is no Leave on this way, so chips isn't counted anew. It stays right for the
            // next round because nothing was paid.
            EXPECT_EQ(Data().User().dominoChipsAmount, chips);
        }
        if (HasFailure()) return;
    }
}

// The server has played for her and then given her seat away.
TEST_F(TournamentRoadTest, who_has_lost_her_seat_with_her_line_is_back_in_the_menu_at_once) {
    OpenMenuAsAna();
    Enter();
    ASSERT_TRUE(WaitUntil(100, [] { return MainManager::PresentState() == GameState::Game; }));
    Wait(5);
    player = nullptr;
    server->SetWithinReach(false);
    // Asked of the server's books, because her own game can't hear of it while the server is out
    // of reach.
    ASSERT_TRUE(WaitUntil(200, [this] { return !HasSeat(); }));
    Wait(5);
    server->SetWithinReach(true);
    EXPECT_TRUE(WaitUntil(8, &IsInMenu));
    Wait(3);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}

TEST_F(TournamentRoadTest, who_lacks_the_chips_stays_in_the_lobby) {
    OpenMenuAsAna();
    OpenLobby();
    Lobby()->SetScrollToElement(2); // for 10,000
    Wait(1);
    TapPlay();
    Wait(1);
    EXPECT_TRUE(IsInMenu());
    EXPECT_TRUE(DialogManager::Instance->CheckOpenDialogsExists()) << "she is told where there are more";
    DialogManager::Instance->CloseAllOpenDialogs();
    Wait(1);

    // Only the phone's copy is raised, so the lobby lets her pass. The refusal then has to come
    // from the server and lead her back from the bracket.
    Data().User().dominoChipsAmount = 10000; // but the server knows better
    TapPlay();
    ASSERT_TRUE(WaitUntil(5, &IsAtBracket));
    ASSERT_TRUE(WaitUntil(10, &IsInMenu));
    Wait(3);
    EXPECT_TRUE(Lobby()->IsActive());
}

TEST_F(TournamentRoadTest, who_leaves_before_it_begins_pays_nothing) {
    OpenMenuAsAna();
    for (const double seconds : {0.0, 0.3, 5.0}) { // before and after the server has called her to the tables
        Enter();
        Wait(seconds);
        // Goes without Leave, which would count the chips anew and so hide a stake that was taken.
        Scenes::Find<TournamentInfoPage>()->LoadMainMenu();
        // Longer than the half minute of the server, so that a late charge would show as well.
        Wait(40);
        EXPECT_TRUE(IsInMenu());
        EXPECT_EQ(Data().User().dominoChipsAmount, chips);
    }
}
