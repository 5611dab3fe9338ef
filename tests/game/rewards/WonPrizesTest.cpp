/*
 * Plays the whole game against its own server and checks that a won prize is paid exactly once,
 * whatever disturbs it. The prizes table tells how a prize is offered, won and known to be won;
 * the mishaps table tells what goes wrong. For a chosen pair the test offers the prize, notes the
 * chips, lets Ana do her part, brings on the mishap and starts the game again. The gain in the
 * server's stored account must then be the prize, or nothing if she didn't finish. Tries follow
 * one another on the same account, so differences are compared, not totals.
 */
#include "engine/draw/Screen.h"
#include "engine/net/Http.h"
#include "engine/scene/Template.h"
#include "engine/services/DesktopAdvertising.h"
#include "engine/ui/Button.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/minigames/hilo/HiLoBoneButtons.h"
#include "game/minigames/hilo/HiLoBoneProgress.h"
#include "game/minigames/hilo/HiLoBonesContainer.h"
#include "game/minigames/hilo/HiLoRing.h"
#include "game/minigames/scratch/ScratcherMaskBehavior.h"
#include "game/net/NetworkService.h"
#include "game/profile/LevelInfo.h"
#include "game/results/LeaverRewardDialog.h"
#include "game/results/VictoryButton.h"
#include "game/results/VictoryRewardButton.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/services/Constants.h"
#include "game/social/friends/ChallengeDialogs.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "server/GameServer.h"
#include "tests/game/core/StartingGame.h"
#include "tests/game/net/MissionChips.h"
#include "tests/game/table/SetMatch.h"
#include "tests/server/ScriptedPlayer.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>
#include <functional>

using namespace std::chrono_literals;

namespace {

// Each prize meets some of the mishaps, each at another moment. PIPWRIGHT_MISHAPS=48 in the environment has
// it meet all at all moments, which takes a minute.
constexpr std::size_t usualTries = 6;
// For an event the moment is a delay, from 0 to 7 * 0.4 = 2.8 seconds; for a broken line it tells
// which message is the last, from the 1st to the 8th.
constexpr std::size_t moments = 8;
constexpr double secondsBetweenMoments = 0.4;

constexpr float secondsOfVideo = 2;
constexpr double secondsOfMatch = 10; // that the server takes for one
constexpr auto dayWithoutBonus = std::chrono::sys_days(std::chrono::January / 3 / 2027) + 12h;

constexpr const char* roomForTwo = "573586ead33b868bc1134654";
constexpr int refund = 50; // half of its stake
constexpr int scratched = 500;

struct WonPrizesTest;

// What the player can win. Add yours here: whatever happens to him, he gets it once.
struct Prize {
    std::string_view name;
    std::int64_t chips;             // unless its offer says how many
    void (WonPrizesTest::*offer)(); // He could win it now,
    void (WonPrizesTest::*win)();   // and does his part, or begins with it.
    // Decides what the test expects: the full sum if true, no chips at all if false.
    bool (WonPrizesTest::*isWon)(); // He has done it all.
};

// What happens then: something at some moment, or the line breaks with one of the next messages.
struct Mishap {
    std::string_view name;
    // Left null for a broken line; Meet tells the two kinds apart by this.
    void (WonPrizesTest::*happen)() = nullptr;
    double secondsWithoutLine = 0;
};

// Ana's game, whole, and its own server.
struct WonPrizesTest : StartingGame, testing::WithParamInterface<Prize> {
    // Keeps its data under the folder of the base class, which is ready before this member is
    // made. Chips reads the accounts from the same place.
    Own<GameServer> server =
        Make<GameServer>(GameServerSettings{.data = folder.path / "server", .isForDevelopers = true});
    bool isVideoWatched = false;
    std::int64_t due = 0; // when she has won
    std::string user, key, token;

    // A scripted player signs in as Ana first, to get the id, key and token with which the real
    // game then starts. The tutorial is marked as passed beforehand, so that the game comes up in
    // the main menu.
    WonPrizesTest() {
        Clock::SetUtc(dayWithoutBonus);
        Screen::SetSize({1920, 1080});
        InitServer::Setting().address = server->Address();
        const Own<ScriptedPlayer> ana = Make<ScriptedPlayer>(server->Address());
        ana->SignIn("signin/facebook/test-token-of-ana?avatarId=hat&userName=Ana");
        // Gives the answer to the sign-in time to arrive, as the next request and the fields
        // copied below depend on it.
        Run(1);
        ana->Ask("profile", Json::Object().Add("isTutorialPassed", true));
        Run(0.5);
        user = ana->id;
        key = ana->key;
        token = ana->token;
        StartGame();
        // What would come in between: the chips to begin with.
        Services::Get<NetworkService>()->GetAfterFirstTutorialReward();
        while (Data().Tutorial().DominoChipsForTutorial.Earned(user) > 0) Run(0.1);
    }

    static IDataService& Data() { return *Services::Get<IDataService>(); }

    void StartGame() {
        // The account is saved before the game begins, so that it starts with Ana signed in.
        SocialWrapperBase::SaveInternal(key, user, token);
        Begin();
        Data().User().SetServerTokenForOffline(token);
        Run(6);
        // A failed assertion leaves only this method, not the test; the loop of the test asks
        // HasFatalFailure for that reason.
        ASSERT_EQ(MainManager::PresentState(), GameState::MainMenu);
        auto& advertising = static_cast<DesktopAdvertising&>(*Services::Get<IAdvertising>());
        advertising.secondsOnScreen = secondsOfVideo;
        // Done at each start, so that the game begun after a kill also reports its watched videos.
        advertising.OnRewarded.Add(this, &WonPrizesTest::EndVideo);
    }
    void StartAgain() {
        KillGame();
        StartGame();
    }
    void EndVideo(const Ad&) { isVideoWatched = true; }
    bool IsVideoWatched() { return isVideoWatched; }

    // In the server's books, and as she sees it.
    std::int64_t Chips() {
        MissionChips(); // those that are due are paid now
        Services::Get<NetworkService>()->UpdateProfile();
        Run(1);
        // Opens the stored accounts anew at each call, so the number comes from what the server
        // has written, not from the game's memory.
        const ServerStore store(folder.path / "server");
        const StoredValues::Value* kept = store.accounts.Find(user);
        PlayerAccount account;
        EXPECT_TRUE(kept && Json::Read(std::get<std::string>(*kept), account));
        // The game has just updated its profile and must show the same number as the books.
        EXPECT_EQ(Data().User().dominoChipsAmount, account.chips);
        return account.chips;
    }

    // --- Mishaps

    // All windows close, and this phone forgets her.
    void SignInElsewhere() {
        const Own<ScriptedPlayer> tablet = Make<ScriptedPlayer>(server->Address());
        // The tablet takes over her id and token instead of signing in as someone new, so the
        // server sees the same account on another phone.
        tablet->id = user;
        tablet->token = token;
        tablet->phone = "tablet";
        tablet->OpenMain();
        const auto isTold = [] {
            // There may be no dialog manager at that moment, which counts as not told yet.
            const Ref<DialogManager> dialogs = DialogManager::Instance;
            return dialogs && dialogs->DialogOfTypeExist(UniversalDialogType::Signout);
        };
        for (double time = 0; time < 10 && !isTold(); time += 0.1) Run(0.1);
        ASSERT_TRUE(isTold());
        Run(1);
        DialogManager::Instance->CloseAllOpenDialogs();
        Run(3);
    }
    // She accepts, if she is where she can be asked, and he changes his mind.
    void GoToFriendsTable() {
        const Own<ScriptedPlayer> rui = Make<ScriptedPlayer>(server->Address());
        rui->SignIn("signin/facebook/test-token-of-rui?userName=Rui");
        while (!rui->main || !rui->main->IsOpen()) Run(0.1);
        rui->Ask(
            "challenge",
            Json::Object().Add("templateId", "zezeda-rirav-2").Add("friendId", user).Add("friendKey", key));
        Run(1);
        // Without the question, for instance when she isn't in the menu, she accepts nothing and
        // the time just passes.
        if (const Ref<ChallengeFriendDialog> question = Scenes::Find<ChallengeFriendDialog>())
            question->YesPressed();
        Run(3);
    }
    void BeginMaintenance() {
        server->SetMaintenance(true);
        Run(3);
        server->SetMaintenance(false);
    }
    // Brings the mishap at its moment. With moment 3 an event comes after 3 * 0.4 = 1.2 seconds,
    // while a broken line is cut at the 4th message from now.
    void Meet(const Mishap& mishap, std::size_t moment) {
        if (mishap.happen) {
            Run(static_cast<double>(moment) * secondsBetweenMoments);
            return (this->*mishap.happen)();
        }
        // A reference to the server's own counter, so the loop below sees it run down as messages
        // pass.
        int& untilCut = server->menuMischief.messagesUntilCut;
        untilCut = static_cast<int>(moment) + 1;
        for (double time = 0; time < 10 && untilCut > 0; time += 0.1) Run(0.1);
        // If too few messages came within 10 seconds, the cut is called off here, lest it hit a
        // later step; the line goes away now in either case.
        untilCut = 0;
        server->SetWithinReach(false);
        Run(mishap.secondsWithoutLine);
        server->SetWithinReach(true);
    }

    // --- Free chips in the menu

    void OfferFreeChips() {
        for (std::size_t step = 0; step < 4; ++step) Data().Promotions().SetRewardedChipsResult(step, true);
        MainMenuManager::I->info->OpenWindow(WindowType::FreeChips);
        Run(1);
    }
    void WatchForFreeChips() {
        const Ref<SceneObject> window = MainMenuManager::I->info->GetWindow(WindowType::FreeChips);
        window->Find("window/videos/video0/watch")->Get<Button>()->Click();
    }

    // --- After a lost match

    Json Ask(const std::string& path) const {
        // The answer arrives while Run moves time on, so this returns only when the request is
        // finished.
        const HttpResult reply = Http::Get(server->Address() + path);
        while (reply.IsPending()) Run(0.02);
        return Json::Parse(reply.Value().text);
    }
    // The server has counted it already.
    void SitAtTable(std::string_view result) {
        // The callback holds a copy that shares its state with this one, which is how the loop
        // below learns that the chips have come.
        const AsyncResult<> hasStake;
        // Gives her the stake of 2 * 50 = 100 chips, so that she can afford the room however the
        // tries before went.
        Services::Get<NetworkService>()->WinDominoChips(2 * refund, CurrencyFlowPlace::Debug,
                                                        {this, [=] { hasStake.Complete(); }});
        while (hasStake.IsPending()) Run(0.1);
        const Json room =
            Ask(fmt::format("/v1/start-room?templateId={}&userId={}&token={}", roomForTwo, user, token));
        // The result is saved only after the time that the server accepts as a match.
        Run(secondsOfMatch);
        Ask(fmt::format("/v1/save-room-result?roomId={}&{}", room["roomId"].Text(), result));

        Scenes::Load(Constants::SceneName::Match);
        // Carries out the change of scene at once, since the code after this works with the
        // objects of the match.
        Scenes::RunChanges();
        Data().RemoteConfig().MatchResultRefundConfig = {{SceneType::SportsBar, refund}};
        Set(Data().Room().SceneType, SceneType::SportsBar);
        Set(Data().Room().wager, 2 * refund);
        MatchData& match = Data().Match();
        // The winner stands first, as the results window expects, so Ana as the loser has index 1.
        match.players.resize(2);
        match.players[0].Init("rui", "Rui", "");
        match.players[1].Init(user, "Ana", "");
        match.myPlayerIndex = 1;
        match.gameWinnerId = "rui";
        Set(match.IsNetworkGame, true);
    }
    // Serves two prizes: the results after a loss offer both the refund and the chips for a video.
    void OfferRefund() {
        SitAtTable("isWinner=false");
        ShowResults();
    }
    void ShowResults() {
        MainManager::I->SetState(GameState::Victory);
        SceneObject& window =
            Template::Load("results/VictoryOfTwo")->Create(&Level::I->DynamicElementScript->Object());
        window.Get<VictoryWindowPlayers>()->Setup(Data().Match().players);
        Run(1.5);
    }
    void WatchForRefund() {
        Scenes::Find<VictoryWindowPlayers>()
            ->Object()
            .Find("players/refund/refundButton")
            ->Get<Button>()
            ->Click();
    }
    void OfferCardAfterMatch() {
        SitAtTable("isWinner=true");
        MatchData& match = Data().Match();
        match.gameWinnerId = user;
        // SitAtTable has left Rui first as the winner. Now Ana has won, so the players change
        // places and her index becomes 0.
        std::swap(match.players[0], match.players[1]);
        match.myPlayerIndex = 0;
        RemoteConfigData& config = Data().RemoteConfig();
        config.ScratcherMatchResultFlow = "b";
        // With the same amount on every item, it doesn't matter which one the card shows: she is
        // due 500.
        for (ScratcherGameConfig::Item& prize : config.ScratcherItems) prize.amount = scratched;
        ShowResults();
    }
    void WatchForCard() {
        Scenes::Find<VictoryWindowPlayers>()
            ->Object()
            .Find("players/scratcher/scratcherButton")
            ->Get<Button>()
            ->Click();
    }
    // Here no results window is made; she quits a match that still runs, and the refund is offered
    // in a dialog as she leaves.
    void OfferWayOut() {
        SitAtTable("isWinner=false&earnXp=False");
        MainManager::I->SetState(GameState::Game);
        SceneObject& buttons =
            Template::Load("results/Buttons")->Create(&Level::I->DynamicElementScript->Object());
        buttons.GetDown<VictoryButton>()->Quit(false);
        Run(1);
    }
    void WatchOnWayOut() { Scenes::Find<LeaverRewardDialog>()->RewardPressed(); }
    void WatchForMore() { Scenes::Find<VictoryRewardButton>()->Object().Get<Button>()->Click(); }

    // --- A new level

    // The chips grow with it.
    void OfferLevel() { due = 250 * (Data().Player().Level() + 2); }
    void ReachLevel() {
        const PlayerData& ana = Data().Player();
        const float end = LevelInfo::CalculateXpForLevel(ana.Level());
        // Wins just the experience that is missing at the end of her present level, so that she
        // rises by one.
        Services::Get<NetworkService>()->WinExperience(static_cast<int>(end) - ana.XpAmount());
    }

    // --- Games for a token

    static void OpenGame(WindowType game) {
        // The token comes first, since opening the game is followed by playing it, and she may
        // have none left from the last try.
        Services::Get<NetworkService>()->WinTokens(1, CurrencyFlowPlace::Ad);
        MainMenuManager::I->info->OpenWindow(game);
        Run(5);
    }
    // Her first answer was right. The prize waits to be collected.
    void OfferHiLo() {
        OpenGame(WindowType::HiLoMinigame);
        Scenes::Find<HiLoBoneButtons>()->PressPlay();
        Run(8);
        const HiLoRing& ring = *Scenes::Find<HiLoRing>();
        HiLoBonesContainer& game = *Scenes::Find<HiLoBonesContainer>();
        // Looks at the hidden answer to choose the right button: the sum of the target bone
        // against that of bone 0. Equal sums count as lower.
        const bool isHigher = ring.BoneIn(ring.Target()).GetSumValue() > ring.BoneIn(0).GetSumValue();
        isHigher ? game.PressHigher() : game.PressLower();
        Run(10);
        // The prize can be collected now, but it is left lying there on purpose.
        EXPECT_TRUE(Scenes::Find<HiLoBoneProgress>()->button->isInteractable);
    }
    // Her part is to do nothing. The answer was right already, so the 200 chips must reach her
    // even though she never collects them.
    void LookAway() {}
    // For prizes that need no video: once the win step is done, nothing that follows may take them
    // away.
    bool HasWon() { return true; }

    void OfferScratchCard() {
        OpenGame(WindowType::ScratcherMiniGame);
        // New cards are prepared until one holds the prize of 500. That sum has to be among the
        // possible prizes, or the loop would not end.
        ScratcherMaskBehavior& card = *Scenes::Find<ScratcherMaskBehavior>();
        while (!card.GetPrize() || card.GetPrize()->amount != scratched) card.PrepareGame();
    }
    // Raises the event of a touched mask directly, in place of a finger on the screen.
    void TouchScratchCard() { Scenes::Find<ScratcherMaskBehavior>()->OnMaskClicked.Raise(); }
};

using T = WonPrizesTest;

// The name also chooses the mishaps with which a prize begins, so renaming one changes which of
// them it usually meets.
constexpr Prize prizes[] = {
    {"free chips for a video", 1200, &T::OfferFreeChips, &T::WatchForFreeChips, &T::IsVideoWatched},
    {"chips for a video after a match", 1200, &T::OfferRefund, &T::WatchForMore, &T::IsVideoWatched},
    {"a part of the lost stake", refund, &T::OfferRefund, &T::WatchForRefund, &T::IsVideoWatched},
    {"a card for a video after a match", scratched, &T::OfferCardAfterMatch, &T::WatchForCard,
     &T::IsVideoWatched},
    {"a part of the stake on the way out", refund, &T::OfferWayOut, &T::WatchOnWayOut, &T::IsVideoWatched},
    {"a prize of Higher or Lower", 200, &T::OfferHiLo, &T::LookAway, &T::HasWon},
    {"the gift for a new level", 0, &T::OfferLevel, &T::ReachLevel, &T::HasWon},
    {"a card to scratch", scratched, &T::OfferScratchCard, &T::TouchScratchCard, &T::HasWon},
};
// The test takes the number of mishaps from here. With 6 of them and 8 moments there are 48 pairs.
constexpr Mishap mishaps[] = {
    {.name = "the line is away for a second", .secondsWithoutLine = 1},
    {.name = "the line is away for ten seconds", .secondsWithoutLine = 10},
    {.name = "she signs in elsewhere", .happen = &T::SignInElsewhere},
    {.name = "the game is killed", .happen = &T::StartAgain},
    {.name = "she accepts a friend's challenge", .happen = &T::GoToFriendsTable},
    {.name = "maintenance", .happen = &T::BeginMaintenance},
};

std::string NameOf(const testing::TestParamInfo<Prize>& test) {
    std::string name(test.param.name);
    // Test names may hold only letters, digits and underscores, so a prize's name must have
    // nothing else besides spaces.
    std::ranges::replace(name, ' ', '_');
    return name;
}

}

TEST_P(WonPrizesTest, is_paid_once_whatever_happens) {
    const Prize& prize = GetParam();
    const char* wanted = std::getenv("PIPWRIGHT_MISHAPS");
    const std::size_t tries = wanted ? std::strtoul(wanted, nullptr, 10) : usualTries;
    constexpr std::size_t all = std::size(mishaps) * moments;
    // 13 shares no factor with 48, so 48 tries meet each pair once. As 13 is also 2 * 6 + 1, the
    // mishap moves on by one each time, and the usual 6 tries meet all six: from 0 come 0, 13, 26,
    // 39, 4 and 17, at moments 0, 2, 4, 6, 0 and 2. Check this again when a mishap or a moment is
    // added.
    constexpr std::size_t step = 13; // which leads through all of them
    // Prizes begin at different pairs, so that together the usual tries cover more of them.
    std::size_t next = std::hash<std::string_view>()(prize.name) % all;
    for (std::size_t i = 0; i < tries; ++i, next = (next + step) % all) {
        const Mishap& mishap = mishaps[next % std::size(mishaps)];
        // The number holds both choices: 39 is mishap 39 % 6 = 3 at moment 39 / 6 = 6.
        const std::size_t moment = next / std::size(mishaps);
        SCOPED_TRACE(fmt::format("{}, moment {}", mishap.name, moment));
        // Comes before the offer, which may set another sum, as OfferLevel does.
        due = prize.chips;
        (this->*prize.offer)();
        // Counted after the offer, because preparing it can itself add chips, such as those for
        // the stake.
        const std::int64_t before = Chips();
        // Forgets the video of the try before, which would otherwise count as watched now.
        isVideoWatched = false;
        (this->*prize.win)();
        Meet(mishap, moment);
        Run(10);
        // Asked before the restart: what she had finished by then decides what she is owed.
        const bool isWon = (this->*prize.isWon)();
        // A payment that the mishap has held up may still come with the new start. It must arrive,
        // and one already made must not come again.
        StartAgain();
        Run(3);
        EXPECT_EQ(Chips() - before, isWon ? due : 0);
        if (HasFatalFailure()) return;
    }
}
INSTANTIATE_TEST_SUITE_P(Prizes, WonPrizesTest, testing::ValuesIn(prizes), &NameOf);
