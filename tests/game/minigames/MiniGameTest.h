#pragma once
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MainManager.h"
#include "game/core/ServerReactions.h"
#include "game/data/DataService.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/FullscreenWindowBehavior.h"
#include "tests/server/ServerTest.h"

// Ana's game, in which she plays for luck, and the game's own server.
class MiniGameTest : public ServerTest {
protected:
    static constexpr int firstChips = 250, firstTokens = 2; // one of them is that of the day

    MiniGameTest() {
        AddAllClasses();
        StartGame();
    }
    ~MiniGameTest() override { Services::Clear(); }

    void StartGame() {
        AddDesktopServices();
        auto& data = Services::Add<IDataService>(Make<DataService>());
        auto& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
        Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
        Services::Add<LocalizationService>(Make<LocalizationService>(&data, Ref<NetworkService>()));
        AddServerReactions(Network());
        settings.actualServerUrl = server->Address();
        SceneObject::New("hub").Add<MainManager>().SetOn(false);
        MainManager::I->SetState(GameState::MainMenu);
        Template::Load("SharedObjects")->Create();
        // She knows all that she is told at first.
        data.Tutorial().Tutorial.Set(TutorialType::ScratcherHowToPlay, true);
        data.User().SetShowFirstFreeToken();
        data.User().ShowFreeToken();
    }
    // As her phone does it, without a word. Then she starts it again.
    void KillGame() {
        Services::Clear();
        folder.Restart();
        StartGame();
    }
    static NetworkService& Network() { return *Services::Get<NetworkService>(); }
    static void Enter(const ScriptedPlayer& player) {
        SocialWrapperBase::SaveInternal(player.key, player.id, player.token);
        Network().AppendMainServer(player.token);
        Wait(2);
        Network().UpdateProfile(); // with which her game tells her country, and asks for another one
        Wait(2);
    }

    void Open(const char* view) {
        if (canvas) canvas->DestroyNow();
        canvas = &SceneObject::New("canvas");
        canvas->Add<Canvas>();
        window = &Template::Load(view)->Create(canvas);
        window->Get<FullscreenWindowBehavior>()->ShowWindow();
    }

    static bool AwaitEnd() {
        return WaitUntil(30, [] { return !Services::Get<IDataService>()->MiniGames().MiniGameInProgress(); });
    }
    static std::int64_t ShownChips() {
        return static_cast<std::int64_t>(Services::Get<IDataService>()->User().dominoChipsAmount);
    }
    // In the server's books.
    std::int64_t Chips(const ScriptedPlayer& player) const { return server->AccountOf(player.id)->chips; }
    std::int64_t Tokens(const ScriptedPlayer& player) const { // with the free one
        const PlayerAccount& account = *server->AccountOf(player.id);
        return account.tokens + (account.HasFreeToken() ? 1 : 0);
    }
    // As if she did it on another phone.
    void SpendToken(const ScriptedPlayer& player) const {
        AskForGame(player, "spendToken", Json::Object().Add("amount", 1));
    }
    void WinToken(const ScriptedPlayer& player) const {
        AskForGame(player, "winThing",
                   Json::Object().Add("type", "token").Add("amount", 1).Add("reason", "debug"));
    }

    struct PaidGame {
        bool isWhole;  // the line has held
        bool isKilled; // and she has not seen its end
        std::int64_t won;
    };
    // Ana pays for one game after another. The line is cut after the first message of her first game, after
    // the second one of her next, and so on until a game is over before; then the phone is killed, or not.
    // Whatever happens, a prize has cost her one token.
    template<class Begin, class Play, class Check>
    void PlayWhereverTheLineBreaks(Begin begin, Play play, Check check) {
        int& untilCut = server->menuMischief.messagesUntilCut;
        for (const bool isKilled : {false, true}) {
            int messages = 0;
            for (bool isCut = true; isCut;) {
                SCOPED_TRACE(
                    fmt::format("cut after message {}{}", ++messages, isKilled ? ", and killed" : ""));
                const Own<ScriptedPlayer> ana = Guest("Ana");
                Enter(*ana);
                begin();
                untilCut = messages;
                play();
                isCut = WaitUntil(3, [&] { return untilCut == 0; });
                untilCut = 0;
                if (isKilled) {
                    KillGame();
                    Enter(*ana);
                } else {
                    AwaitEnd();
                }
                Wait(15);

                const std::int64_t won = Chips(*ana) - firstChips, tokens = Tokens(*ana);
                EXPECT_GE(tokens, firstTokens - 1);
                if (won > 0) EXPECT_EQ(tokens, firstTokens - 1);
                check(PaidGame{!isCut, isKilled, won});
            }
            EXPECT_GE(messages, 4);
        }
    }

    Ref<SceneObject> canvas;
    Ref<SceneObject> window;
};
