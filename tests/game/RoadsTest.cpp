/*
 * Sends a player through the game by tapping its buttons, and lets a mishap strike at chosen
 * stages: the server goes out of reach, or the game is killed. TryMishaps leads him to a stage
 * with GoOnUntil, brings the mishap about with MeetWith, and goes on to the next stage. What he
 * may tap is found anew at each look, and the button is picked by the order of the wanted names.
 * In the end Account reads what the server has stored, and the tests compare it with the chips and
 * experience that the matches should have brought. A last test taps at random instead.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Random.h"
#include "engine/text/Json.h"
#include "engine/ui/Control.h"
#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/match/SelfPlayer.h"
#include "game/match/level/Level.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/table/MatchData.h"
#include "game/tutorial/TutorialDialogs.h"
#include "game/ui/DialogManager.h"
#include "server/GameServer.h"
#include "tests/game/core/StartingGame.h"
#include "tests/game/net/MissionChips.h"

#include <array>
#include <filesystem>
#include <fmt/format.h>
#include <functional>
#include <span>

namespace {

// At each stage one of the mishaps, or with 4 all of them: that takes some minutes.
constexpr std::size_t mishapsAtEachStage = 1;

constexpr double frameSeconds = 1 / 30.0;
constexpr double glance = 0.5;        // seconds between two looks at the screen
constexpr double longestWait = 30;    // in which nothing can be pressed
constexpr double longestWay = 900;    // from stage to stage, with a match or two
constexpr double untilAllIsTold = 15; // by the server, once he rests in the menu

constexpr int firstChips = 2000;
constexpr int stake = 100, gain = 80;                           // in the room of new players
constexpr int prizeOfRobot = 100, xpOfWin = 100, xpOfLoss = 25; // in matches against robots

// What happens to a player on his way.
struct Mishap {
    std::string_view name;
    double secondsWithoutLine = 0;
    // If set, secondsWithoutLine is not looked at.
    bool isKilled = false;
};
// A mark that MeetWith compares with, not a time that is waited for.
constexpr double forGood = 1e9;
constexpr std::array mishaps = {Mishap{"cut off for a second", 1}, Mishap{"cut off for ten seconds", 10},
                                Mishap{"cut off for good", forGood}, Mishap{"killed", 0, true}};

// Where it happens.
struct Stage {
    std::string_view name;
    // A plain function pointer, so the conditions below take what they look for as template
    // arguments.
    bool (*isNow)();
    std::string_view button = {}; // that leads there, where he has the choice
};

// Asks for the service at each call instead of keeping a reference, as the game is ended and begun
// again on the way.
IDataService& Data() {
    return *Services::Get<IDataService>();
}

template<GameState state>
bool IsAt() {
    return MainManager::PresentState() == state;
}
template<WindowType window>
bool IsOpen() {
    // The state is asked as well, so a window that the history names during a match does not
    // count.
    return IsAt<GameState::MainMenu>() && MenuHistory::CurrentWindow() == window;
}
template<class Dialog>
bool IsTold() {
    return static_cast<bool>(Scenes::Find<Dialog>());
}
template<bool haveAllCome>
bool IsSearching() {
    return IsAt<GameState::MatchMaking>() && MainManager::I && MainManager::I->IsInMatch() == haveAllCome;
}
bool IsPlaying() {
    return IsAt<GameState::Game>() && Level::I && Level::I->CanGetMyPlayer() &&
           Data().Match().table.Train().size() > 2;
}
bool IsPlayingOnline() {
    return IsPlaying() && Data().Match().IsNetworkGame;
}
bool IsInMenu() {
    // A menu without a connection, or one that shows the login, is no place to rest.
    return IsAt<GameState::MainMenu>() && !MainManager::LostConnectionMain() &&
           MenuHistory::CurrentWindow() != WindowType::LoginScreen;
}

// A player who only taps, and presses whatever leads him on. The server is the game's own.
struct RoadsTest : StartingGame {
    // Lives as long as the test, not as long as the game: after EndGame and StartGame the player
    // meets the same server with the same data.
    Own<GameServer> server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
    Own<SelfPlayer> player;
    // These are views, so only literals or strings that outlive the way may be put in.
    std::vector<std::string_view> way; // the buttons that he looks for, the first ones first
    std::string_view choice;           // looked for before them
    bool isPatient = true;             // when he is asked whether to wait for the server
    int wins = 0, losses = 0;          // against robots
    // Whether the results now on the screen have been dealt with.
    bool isCounted = false;
    int missionChips = 0; // by the end of his way

    RoadsTest() {
        Random::Seed(1);
        Screen::SetSize({1920, 1080});
        InitServer::Setting().address = server->Address();
    }

    void StartGame() {
        Begin();
        player = Make<SelfPlayer>();
    }
    void EndGame() {
        // The finger goes before the game that it plays in, just as StartGame makes it after
        // Begin.
        player = nullptr;
        KillGame();
    }
    void TakeNewPhone() {
        if (player) EndGame();
        folder.Restart();
        for (const auto& file : std::filesystem::directory_iterator(folder.path)) {
            // The server's folder stays, so it keeps its older accounts while the game finds none
            // of its own files. The game has been ended before they are removed.
            if (file.path().filename() != "server") std::filesystem::remove_all(file.path());
        }
        StartGame();
    }

    // --- On his way

    // What can be seen, reacts, and has nothing in front of it.
    static std::vector<Ref<SceneObject>> Pressable() {
        std::vector<Ref<SceneObject>> found;
        if (!Pointer::IsInputOn()) return found;
        for (const Ref<IPointerClick>& taker : Scenes::FindAll<IPointerClick>()) {
            // A cast to a reference throws if the taker is not a component. The next cast gives
            // null instead, since takers that are not controls may be pressed too.
            const Component& component = dynamic_cast<Component&>(*taker);
            const auto* const control = dynamic_cast<const Control*>(&component);
            SceneObject& object = component.Object();
            if ((control && !control->Reacts()) || !Canvas::Of(object)) continue;
            // Asks who would get a tap on the middle of the object. Under a dialog that is
            // somebody else, and the object is left out.
            if (Pointer::TakerOf<IPointerClick>(Pointer::ObjectAt(MiddleOf(object))) == &object)
                found.push_back(&object);
        }
        return found;
    }
    void PressWhatLeadsOn(const std::vector<Ref<SceneObject>>& pressable) const {
        // The order decides: first the answer to a question, then what closes a window, then the
        // choice, then the way. If the first and the third button of the way can both be pressed,
        // the first is tapped.
        std::vector<std::string_view> wanted = {isPatient ? "buttons/yes" : "buttons/no", "buttons/close",
                                                "window/close"};
        if (!choice.empty()) wanted.push_back(choice);
        wanted.insert(wanted.end(), way.begin(), way.end());
        for (const std::string_view name : wanted) {
            for (const Ref<SceneObject>& object : pressable) {
                // At most one tap for each look, as the tap may change what can be pressed. If no
                // name fits, nothing is tapped.
                if (object->Path().ends_with(name)) return Tap(*object);
            }
        }
    }
    // Called after each frame, but counts a result once: the first frame at Victory counts it, the
    // following ones find isCounted set, and the first frame elsewhere clears it. Network matches
    // are left out, as the server keeps their results.
    void CountResult() {
        const bool isOver = IsAt<GameState::Victory>();
        if (isOver && !isCounted && !Data().Match().IsNetworkGame)
            ++(Level::I->HasPlayerWon() ? wins : losses);
        isCounted = isOver;
    }

    // Presses and plays until this holds. It fails if it never does, or if nothing can be pressed for long.
    template<class Condition>
    void GoOnUntil(Condition holds) {
        double waited = 0;
        for (double time = 0; time < longestWay && waited < longestWait; time += glance) {
            if (holds()) return;
            const std::vector<Ref<SceneObject>> pressable = Pressable();
            // Counts only looks in a row: with half a second for each, 60 of them without anything
            // to press end the loop. One object that can be pressed sets it back to 0, even if it
            // is none of the wanted.
            waited = pressable.empty() ? waited + glance : 0;
            PressWhatLeadsOn(pressable);
            // Also asks after each frame, so that a short stage is not played past before the next
            // look.
            for (double passed = 0; passed < glance && !holds(); passed += frameSeconds) {
                Frames::Run(frameSeconds);
                CountResult();
            }
        }
        std::string seen;
        for (const Ref<SceneObject>& object : Pressable()) seen += "\n  " + object->Path();
        // Leaves only this function. Callers that go on have to ask HasFailure themselves.
        FAIL() << "He is held up at " << EnumNames<GameState>::Of(MainManager::PresentState()) << ", "
               << EnumNames<WindowType>::Of(MenuHistory::CurrentWindow()) << ", and can press:" << seen;
    }

    // Whoever has lost the server for good comes to the robots.
    void MeetWith(const Mishap& mishap) {
        if (mishap.isKilled) {
            // The files of the game stay, unlike in TakeNewPhone.
            EndGame();
            return StartGame();
        }
        server->SetWithinReach(false);
        // Turns the answer to "buttons/yes" or "buttons/no". Both values come from the same
        // constant, so comparing them exactly is sound.
        isPatient = mishap.secondsWithoutLine != forGood;
        if (isPatient) {
            // He goes on tapping and playing while the server is away. The end is reckoned once,
            // when the condition is made.
            GoOnUntil(
                [end = Clock::RealTime() + mishap.secondsWithoutLine] { return Clock::RealTime() > end; });
        } else {
            GoOnUntil(&IsOpen<WindowType::OfflineGameScreen>);
        }
        isPatient = true;
        // The server comes back even after a loss for good, as the next stage may need it.
        server->SetWithinReach(true);
    }
    void TryMishaps(
        std::span<const Stage> stages, const std::function<void()>& before = [] {},
        const std::function<void()>& after = [] {}) {
        for (std::size_t i = 0; i < mishapsAtEachStage * stages.size() && !HasFailure(); ++i) {
            const Stage& stage = stages[i % stages.size()];
            // With one mishap at each stage the second term is 0, so five stages meet the mishaps
            // 0, 1, 2, 3 and 0.
            const Mishap& mishap = mishaps[(i + i / stages.size()) % mishaps.size()];
            // Adds a line such as "killed at the table" to failures in this pass.
            SCOPED_TRACE(fmt::format("{} {}", mishap.name, stage.name));
            before();
            choice = stage.button;
            GoOnUntil(stage.isNow);
            // The choice counts only on the way to the stage. Left in place, it would go before
            // the way during the mishap as well.
            choice = {};
            MeetWith(mishap);
            after();
        }
    }

    void SkipFirstMatch() {
        StartGame();
        way = {"signUp/play", "moving/cover", "interface/leave"};
        GoOnUntil(&IsTold<TutorialDialogSkippedAfterFirstEnter>);
    }
    void RestInMenu() {
        // Replaces the way, so a test that goes on after Account has to set its own again.
        way = {"interface/leave", "VictoryWindow/buttons/menu"};
        double restsSince = Clock::RealTime();
        GoOnUntil([&] {
            // Each moment outside the menu starts the time anew: 14 seconds of rest, a match and
            // 14 more are not enough.
            if (!IsInMenu()) restsSince = Clock::RealTime();
            return Clock::RealTime() > restsSince + untilAllIsTold;
        });
    }
    // What the server has kept of him in the end. He sees the same.
    PlayerAccount Account() {
        PlayerAccount account;
        do {
            RestInMenu();
            missionChips = MissionChips(); // what was done before anybody asked is paid now
            Services::Get<NetworkService>()->UpdateProfile();
            Run(1);
            // Opened anew in each pass, so that it reads what the server has written by then.
            const ServerStore store(folder.path / "server");
            const StoredValues::Value* kept = store.accounts.Find(Data().User().userId);
            // A missing account fails here without being read, as the second half is then skipped.
            EXPECT_TRUE(kept && Json::Read(std::get<std::string>(*kept), account));
        } while (!account.roomId.empty() && !HasFailure()); // a match still runs without him
        EXPECT_EQ(Data().User().dominoChipsAmount, account.chips);
        EXPECT_EQ(Data().Player().XpAmount(), account.xp);
        return account;
    }
    // What he had without playing for stakes: each level brings a gift as well.
    std::int64_t ChipsBesides(const PlayerAccount& account) const {
        std::int64_t gifts = 0;
        for (int level = 2; level <= account.Level(); ++level) gifts += 250 * level + 250;
        return firstChips + missionChips + gifts;
    }
    static std::int64_t Gains(const PlayerAccount& account) {
        // May be negative: two wins, a loss and a forfeit give 160 - 200 = -40.
        return gain * account.wins - stake * (account.losses + account.forfeits);
    }
};

}

TEST_F(RoadsTest, of_a_newcomer_leads_to_a_match_with_others_and_2000_chips_whatever_happens) {
    constexpr Stage stages[] = {
        {"in the first match", &IsPlaying},
        {"at its end", &IsTold<TutorialDialog_End>},
        {"in the search that follows", &IsSearching<false>},
        {"when all have come", &IsSearching<true>},
        {"at the first table with others", &IsPlayingOnline},
    };
    const auto begin = [this] {
        // Each mishap gets a new player, so one account holds the results of one pass only. The
        // way is set again because Account has replaced it.
        TakeNewPhone();
        way = {"signUp/play", "moving/cover"};
    };
    const auto end = [this] {
        // The mishap may leave him in the menu or at a table with others, and both are good ends.
        GoOnUntil([] { return IsInMenu() || IsPlayingOnline(); });
        const PlayerAccount account = Account();
        EXPECT_EQ(account.chips, ChipsBesides(account) + Gains(account));
    };
    TryMishaps(stages, begin, end);
}

TEST_F(RoadsTest, of_a_returning_player_leads_on_whatever_happens) {
    constexpr Stage stages[] = {
        {"in the menu", &IsOpen<WindowType::MainMenuScroll>, "heading/back"},
        {"at the rooms", &IsOpen<WindowType::RoomScrollTwo>},
        {"in a search", &IsSearching<false>},
        {"when all have come", &IsSearching<true>},
        {"at the table", &IsPlaying},
        {"between two rounds", &IsAt<GameState::WaitRound>},
        {"at the results", &IsAt<GameState::Victory>},
        {"in another search", &IsSearching<false>, "VictoryWindow/buttons/again"},
    };
    SkipFirstMatch();
    // The later steps stand before those that lead to them, so he goes on where he can.
    // "heading/back" is last and helps only when nothing else fits.
    way = {"VictoryWindow/buttons/menu", "rooms/row/cards/card/card/play", "allFives/card/action/open/two",
           "games/row/cards/allFives", "heading/back"};
    // Nothing is reset between the stages: one player carries his chips through all of them, and
    // they are reckoned once at the end.
    TryMishaps(stages);
    const PlayerAccount account = Account();
    EXPECT_EQ(account.chips, ChipsBesides(account) + Gains(account));
}

TEST_F(RoadsTest, of_matches_against_robots_leads_on_whatever_happens) {
    constexpr Stage stages[] = {
        {"at the robots", &IsOpen<WindowType::OfflineGameScreen>},
        {"on the way to the table", &IsSearching<true>},
        {"at the table", &IsPlaying},
        {"between two rounds", &IsAt<GameState::WaitRound>},
        {"at the results", &IsAt<GameState::Victory>},
        {"in another match", &IsPlaying, "VictoryWindow/buttons/again"},
    };
    SkipFirstMatch();
    way = {"VictoryWindow/buttons/menu",
           "robots/row/cards/allFives/card/play",
           "robot/card/action/open/go",
           "games/row/cards/robot",
           "games/row/cards/luck",
           "games/row/cards/challenge",
           "heading/back"};
    TryMishaps(stages);
    const PlayerAccount account = Account();
    // The server's sum is held against the results seen on the screen: two wins and a loss make
    // 225.
    EXPECT_EQ(account.xp, xpOfWin * wins + xpOfLoss * losses);
    // A loss against robots costs nothing, so only wins are in the sum.
    EXPECT_EQ(account.chips, ChipsBesides(account) + prizeOfRobot * wins);
}

// The server is away for a third of the time.
TEST_F(RoadsTest, lead_on_whatever_is_pressed) {
    StartGame();
    double waited = 0;
    for (double time = 0; time < 400; time += glance) {
        // In reach from 0 to 30 seconds, away from 30 to 45, and so on in turns of 45.
        server->SetWithinReach(static_cast<int>(time / 15) % 3 != 2);
        const std::vector<Ref<SceneObject>> pressable = Pressable();
        waited = pressable.empty() ? waited + glance : 0;
        ASSERT_LT(waited, longestWait);
        // Elsewhere about every second look brings a tap, but during play only one in a hundred,
        // so that he seldom taps himself out of a match.
        const bool isPressed = !pressable.empty() && Random::Range(0, IsPlaying() ? 100 : 2) == 0;
        if (isPressed)
            Tap(*pressable[static_cast<std::size_t>(Random::Range(0, static_cast<int>(pressable.size())))]);
        Run(glance);
    }
}
