/*
 * Leads a newcomer from the login screen through the explained first match, and checks what he is
 * told, which moves count and that its 2,000 chips come only once. ReadUntil carries it: in small
 * steps it runs the game, notes new phrases through Listen and taps when a phrase has stopped the
 * clock. Play, Draw and Close wait with it, whereas a plain Run neither notes nor taps. The order
 * matters: Register, then the start dialog closed, and only then the tiles.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/ui/Text.h"
#include "game/core/MainManager.h"
#include "game/data/GeneralData.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/match/hud/OpponentUI.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/BoneTutorArrow.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/menu/MenuHistory.h"
#include "game/results/VictoryButton.h"
#include "game/social/registration/RegistrationScreenContainer.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/tutorial/GameplayTutorialDialog.h"
#include "game/tutorial/TutorialDialogs.h"
#include "game/ui/DialogManager.h"
#include "game/ui/chat/ChatMessage.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "game/ui/texts/LocalizationService.h"
#include "server/GameServer.h"
#include "tests/game/core/StartingGame.h"
#include "tests/server/ScriptedPlayer.h"

namespace {

// A newcomer on his own phone, who only taps. All that he is told is noted.
struct FirstMatchTest : StartingGame {
    // Made before the constructor's body runs, which passes its address on to the game. The game
    // must not begin earlier.
    Own<GameServer> gameServer = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
    std::vector<std::string> phrases;

    FirstMatchTest() {
        // The fixed taps at (960, 200) count on this size: 960 is the middle of the width.
        Screen::SetSize({1920, 1080});
        InitServer::Setting().address = gameServer->Address();
    }

    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static std::string Phrase(std::string_view key) { return LocalizationService::I->GetString(key); }
    static WindowType Window() { return MenuHistory::CurrentWindow(); }

    static glm::vec2 PlaceOf(const SceneObject& tile) {
        return glm::vec2(Level::I->CameraMain->WorldToScreen(tile.WorldPosition()));
    }
    static void TapTile(const SimpleBone& tile) { Tap(PlaceOf(tile.Object())); }
    // Null as long as the tile isn't in his hand, be it still in the boneyard or already laid.
    // Play waits for it to appear before it taps.
    static Ref<SimpleBone> InHand(const Bone& bone) {
        for (const Ref<SimpleBone>& tile : Level::I->MyPlayer().simpleBones) {
            if (tile->bone.IsBone(bone.Top(), bone.Bottom()) && tile->IsInHand()) return tile;
        }
        return nullptr;
    }

    // Goes on until this holds, and taps whenever a phrase halts the game.
    template<class Condition>
    bool ReadUntil(Condition holds, double seconds = 30) {
        // The time is counted in steps, not taken from the game's clock, so it also runs out while
        // a phrase halts the game. 30 seconds are 600 steps. A condition that holds already costs
        // no frame.
        for (double passed = 0; passed < seconds; passed += 0.05) {
            if (holds()) return true;
            Frames::Run(0.05);
            Listen();
            if (Clock::Scale() == 0) Tap({960, 200});
        }
        return false;
    }
    void Listen() {
        // Player 1 is the opponent, who does the explaining. Before the table and both players are
        // there, nothing can be said.
        if (!Level::I || Level::I->Players.size() < 2) return;
        const Ref<SceneObject> bubble = Level::I->Players[1]->UIData->Object().Find("speech/phrase");
        if (!bubble || !bubble->IsActive()) return;
        const std::string& said = bubble->Get<Text>()->text;
        // A phrase stays in its bubble for many steps, so it is noted only when it differs from
        // the last one. The same phrase twice in a row would count once.
        if (phrases.empty() || phrases.back() != said) phrases.push_back(said);
    }

    void TapPlay() {
        Begin();
        Run(6);
        ASSERT_EQ(Window(), WindowType::LoginScreen);
        Tap(*Scenes::Find<RegistrationScreenContainer>()->Object().Find("page/signUp/play"));
    }
    void Register() {
        TapPlay();
        Run(5);
        ASSERT_EQ(MainManager::PresentState(), GameState::Game);
    }
    template<class Dialog>
    void Close() {
        // Without the wait the tap would need a dialog that may not have opened yet.
        ASSERT_TRUE(ReadUntil([] { return bool(Scenes::Find<Dialog>()); }));
        Run(3); // until no cover lies over it
        Tap(*Scenes::Find<Dialog>()->Object().Find("card/buttons/close"));
        Run(1);
        EXPECT_FALSE(Scenes::Find<Dialog>());
    }
    // From the settings, by a player who has left his first match.
    void BeginLesson() {
        Register();
        Close<TutorialDialog_Start>();
        Leave();
        Close<TutorialDialogSkippedAfterFirstEnter>();
        Run(3);
        DialogManager::Instance->ShowGamePlayTutorial();
        Run(1);
        Tap(*Scenes::Find<GameplayTutorialDialog>()->Object().Find("window/play"));
    }
    static void Leave() {
        // Quit only asks. The question needs the second that follows to open, since the answer
        // goes to it without a check.
        Scenes::Find<VictoryButton>()->Quit(false);
        Run(1);
        Scenes::Find<UniversalYesNoDialog>()->YesPressed();
    }
    void Play(const Bone& bone) {
        SCOPED_TRACE(bone.ToString());
        const std::size_t laid = Data().Match().table.Train().size();
        // Besides having the tile and the turn, he waits until the clock runs again, since a tap
        // in a halted game answers the phrase and lays nothing.
        ASSERT_TRUE(ReadUntil([&] {
            const Ref<SimpleBone> tile = InHand(bone);
            return tile && tile->isAcceptable && Data().Match().IsMyTurn() && Clock::Scale() > 0;
        }));
        // A pause: the condition doesn't come true, so the time just passes. Unlike Run, it still
        // notes phrases and taps away those that halt the game.
        ReadUntil([] { return false; }, 0.5);
        TapTile(*InHand(bone));
        EXPECT_TRUE(ReadUntil([&] { return Data().Match().table.Train().size() > laid; }, 3));
    }
    void Draw() {
        const std::size_t left = Data().Match().boneyard.size();
        ASSERT_TRUE(ReadUntil([] { return Level::I->BoneyardScript->CanDraw(); }));
        ReadUntil([] { return false; }, 1.2);
        TapTile(*Level::I->BoneyardBones.front());
        // Looked at right after the tap, without a wait: the tile must leave the boneyard's data
        // at once, whatever is still to be seen of it moving.
        EXPECT_EQ(Data().Match().boneyard.size(), left - 1);
    }
};

}

TEST_F(FirstMatchTest, is_explained_step_by_step_and_won_and_leads_with_chips_to_a_real_opponent) {
    Register();
    Close<TutorialDialog_Start>();
    for (const Bone& bone : {Bone(6, 6), Bone(3, 4), Bone(1, 1)}) Play(bone);
    Draw();
    Draw();
    // The lesson goes on with 2-6, which has to be in his hand after the two draws.
    ASSERT_TRUE(ReadUntil([] { return bool(InHand({2, 6})); }));
    EXPECT_TRUE(Scenes::Find<BoneTutorArrow>()) << "he is shown where it goes";
    for (const Bone& bone : {Bone(2, 6), Bone(2, 5)}) Play(bone);

    ASSERT_TRUE(ReadUntil([] { return InHand({0, 5})->isAcceptable && Data().Match().IsMyTurn(); }));
    ReadUntil([] { return false; }, 1);
    const std::size_t laid = Data().Match().table.Train().size();
    // The tile is marked as acceptable, and still the lesson must refuse it: the train keeps its
    // length, and he hears why.
    TapTile(*InHand({0, 5}));
    ReadUntil([] { return false; }, 2);
    EXPECT_EQ(Data().Match().table.Train().size(), laid) << "5-5 brings more";
    EXPECT_EQ(phrases.back(), Phrase("tutorial_phrase_badmove"));
    Play({5, 5});

    Close<TutorialDialog_End>();
    // The ten numbered phrases, then the blame for 0-5 and the praise for 5-5: twelve in this
    // order, with nothing between them. The numbers have two digits, 01 to 10.
    std::vector<std::string> expected;
    for (int i = 1; i <= 10; ++i) expected.push_back(Phrase(fmt::format("tutorial_phrase{:02}", i)));
    expected.push_back(Phrase("tutorial_phrase_badmove"));
    expected.push_back(Phrase("tutorial_phrase_goodmove"));
    EXPECT_EQ(phrases, expected);

    Run(3);
    EXPECT_EQ(Data().User().dominoChipsAmount, 2000u);
    EXPECT_EQ(MainManager::PresentState(), GameState::MatchMaking);
    // Time enough to find an opponent. The match that follows has to be one over the network and
    // not another lesson.
    Run(25);
    EXPECT_EQ(MainManager::PresentState(), GameState::Game);
    EXPECT_TRUE(Data().Match().IsNetworkGame);
}

// It is covered then, and the first message halts the game once it is answered.
TEST_F(FirstMatchTest, is_there_however_early_the_back_key_is_pressed) {
    for (const double seconds : {0.0, 0.1, 0.2, 0.3, 0.4, 0.5}) {
        SCOPED_TRACE(seconds);
        // A fresh folder for each round, so that the game knows no player and begins at the login
        // screen again.
        const DataFolder phone;
        TapPlay();
        ASSERT_TRUE(ReadUntil([] { return bool(Scenes::Find<TutorialDialog_Start>()); }));
        Run(seconds);
        Keys::Press(Keys::Key::Back);
        Run(3);
        EXPECT_TRUE(Scenes::Find<TutorialDialog_Start>()) << "which he has not seen yet";
        Close<TutorialDialog_Start>();
        // Laying a tile shows that the lesson really goes on, and not only that the dialog is
        // there.
        Play({6, 6});
        KillGame();
    }
}

// He takes the tile that he is shown, wherever the copy in the hand's fingers is just then.
TEST_F(FirstMatchTest, lets_the_first_tile_be_dragged_at_any_moment_of_the_lesson) {
    Register();
    Close<TutorialDialog_Start>();
    ASSERT_TRUE(ReadUntil([] { return bool(Scenes::Find<BoneTutorArrow>()); }));
    const Ref<SimpleBone> tile = InHand({6, 6});
    const glm::vec2 place = PlaceOf(tile->Object());
    SceneObject& copy = *Scenes::Find<BoneTutorArrow>()->Object().Find("way/copy");
    // Less than 20 pixels between the two middles counts as lying over the tile.
    const auto isCovered = [&] { return glm::distance(PlaceOf(copy), place) < 20; };
    // First away from the tile and then over it, so that the press falls just when the copy
    // arrives. Asking only for the second could be true from the start.
    ASSERT_TRUE(ReadUntil([&] { return !isCovered(); }) && ReadUntil(isCovered));
    Pointer::Press(0, place);
    // Ten moves of 40 pixels, 400 in all, a frame apart, as a finger would drag it.
    for (int i = 1; i <= 10; ++i) {
        Frames::Run(0.02);
        Pointer::Move(0, place + glm::vec2(0, 40 * i));
    }
    Run(0.3);
    EXPECT_TRUE(tile->IsDragging());
    Pointer::Release(0, place + glm::vec2(0, 400));
    EXPECT_TRUE(ReadUntil([&] { return tile->IsOnTable(); }, 3));
}

TEST_F(FirstMatchTest, shows_the_first_tile_also_to_whoever_has_pulled_another_one) {
    Register();
    Close<TutorialDialog_Start>();
    // Waits up to 10 seconds for the first halt. ReadUntil won't do here, as it would tap the
    // phrase away itself and let the moment pass.
    for (int i = 0; i < 200 && Clock::Scale() > 0; ++i) Frames::Run(0.05);
    Tap({960, 200});
    Run(0.25); // until the shadow has gone
    const Ref<SimpleBone> other = InHand({3, 4});
    const glm::vec2 place = PlaceOf(other->Object());
    Pointer::Press(0, place);
    Frames::Run(0.05);
    Pointer::Move(0, place + glm::vec2(0, 400));
    // 6-6 has to become playable while he still holds the wrong tile, and that one must stay in
    // his fingers.
    ASSERT_TRUE(ReadUntil([] { return InHand({6, 6})->isAcceptable; }, 3));
    EXPECT_TRUE(other->IsDragging());
    Pointer::Release(0, place + glm::vec2(0, 400));
    Run(1);
    EXPECT_TRUE(Scenes::Find<BoneTutorArrow>());
}

TEST_F(FirstMatchTest, has_phrases_of_two_lines_at_most_in_every_language) {
    Register();
    PlayerUI& panel = *Level::I->Players[1]->UIData;
    const SceneObject& bubble = *panel.Object().Find("speech/phrase");
    std::vector<std::string> keys = {"tutorial_phrase_badmove", "tutorial_phrase_goodmove",
                                     "tutorial_phrase_timer"};
    // With the three above these are 13 phrases, each shown in four languages.
    for (int i = 1; i <= 10; ++i) keys.push_back(fmt::format("tutorial_phrase{:02}", i));
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        Data().Settings().General.SetLanguage(language);
        for (const std::string& key : keys) {
            panel.ShowTheMessage({.messageContent = Phrase(key)});
            // The bubble gets a frame to take the size of its new text before it is measured.
            Frames::Run(0.05);
            EXPECT_LE(bubble.Size().y, 130) << Phrase(key);
        }
    }
}

// After the tap that begins it, the first match counts as played.
TEST_F(FirstMatchTest, begins_again_or_gives_its_chips_wherever_the_game_was_killed) {
    Register();
    // Killed before he has closed the first dialog, so the next start must offer the lesson again.
    KillGame();
    Begin();
    ASSERT_TRUE(ReadUntil([] { return bool(Scenes::Find<TutorialDialog_Start>()); })) << "before it";
    Run(1);
    Close<TutorialDialog_Start>();
    Play({6, 6});
    KillGame();
    Begin();
    Close<TutorialDialogSkippedAfterFirstEnter>();
    Run(3);
    EXPECT_EQ(Data().User().dominoChipsAmount, 2000u);
    KillGame();
    Begin();
    Run(12);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
    EXPECT_FALSE(Scenes::Find<TutorialDialogSkippedAfterFirstEnter>());
    // The third start pays nothing more: still 2,000 and not 4,000.
    EXPECT_EQ(Data().User().dominoChipsAmount, 2000u);
}

// Else his answer would lead him out of the match that follows.
TEST_F(FirstMatchTest, asks_nobody_whether_he_wants_to_leave_once_it_is_over) {
    // Lets a second pass first, so that a question has time to open or to go away.
    const auto isAsked = [] {
        Run(1);
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::TutorialLeave);
    };
    Register();
    Close<TutorialDialog_Start>();
    Scenes::Find<VictoryButton>()->Quit(false);
    EXPECT_TRUE(isAsked());
    // The end of the match must take back the question that is already open, and the Quit after it
    // must not bring a new one.
    Situation::SetState(GameState::Victory);
    EXPECT_FALSE(isAsked());
    Scenes::Find<VictoryButton>()->Quit(false);
    EXPECT_FALSE(isAsked());
}

// It halts the game with its first phrase, while he reads that he is signed out.
TEST_F(FirstMatchTest, ends_with_a_login_on_another_phone_also_while_it_is_being_prepared) {
    for (const double seconds : {0.5, 2.0, 4.0}) {
        SCOPED_TRACE(seconds);
        const DataFolder phone;
        BeginLesson();
        Run(seconds);
        ScriptedPlayer tablet(gameServer->Address());
        // The same player and token under another phone's name: to the server this is a second
        // login to the account, which signs out the first.
        tablet.id = Data().User().userId;
        tablet.token = SocialWrapperBase::GetToken();
        tablet.phone = "tablet";
        tablet.OpenMain();
        Run(10);
        ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::Signout));
        Tap(*Scenes::Find<UniversalDialog>()->Object().Find("card/buttons/close"));
        Run(15);
        EXPECT_EQ(Window(), WindowType::LoginScreen);
        KillGame();
    }
}

TEST_F(FirstMatchTest, can_be_played_again_from_the_settings_and_left_without_more_chips) {
    BeginLesson();
    Keys::Press(Keys::Key::Back); // too late
    ASSERT_TRUE(ReadUntil([] { return MainManager::PresentState() == GameState::Game; }));
    // Drops what was said in the match he left, so that front() is the first phrase of this
    // lesson.
    phrases.clear();
    Play({6, 6});
    EXPECT_EQ(phrases.front(), Phrase("tutorial_phrase01"));
    Leave();
    ASSERT_TRUE(ReadUntil([] { return MainManager::PresentState() == GameState::MainMenu; }));
    Run(3);
    EXPECT_FALSE(Scenes::Find<TutorialDialogSkippedAfterFirstEnter>());
    EXPECT_FALSE(Data().Match().isTutorial);
    // These are the chips for the first match, which he skipped. Leaving the lesson adds none.
    EXPECT_EQ(Data().User().dominoChipsAmount, 2000u);
}
