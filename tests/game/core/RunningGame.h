#pragma once
#include "engine/services/DesktopSignIn.h"
#include "engine/store/Preferences.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/net/SettingsDataMock.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "tests/game/core/StartingGame.h"
#include "tests/game/net/SmallServer.h"

// Ana's game, with a small server of the test. She has played before, and is signed in as soon as the menu is
// there.
struct RunningGame : StartingGame {
    SmallServer server;

    RunningGame() {
        SocialWrapperBase::SaveInternal("key-of-ana", "ana", "token-of-ana");
        servers->settings = R"({"server":")" + server.Address() + R"("})";
        server.replies["profile"] = Json::Parse(
            R"({"code":0,"userId":"ana","userKey":"key-of-ana","token":"token-of-ana","country":"BR",)"
            R"("gamesAmount":{"total":1}})");
    }

    void BeginAsAna() {
        Begin();
        Services::Get<IDataService>()->User().SetServerTokenForOffline("token-of-ana");
    }
    // She sees the menu.
    void OpenMenu() {
        BeginAsAna();
        Run(5);
        ASSERT_EQ(MainManager::PresentState(), GameState::MainMenu);
        ASSERT_TRUE(MainManager::I->Booted());
    }

    // She can see who of her friends plays.
    static void SignInWithFacebook() {
        Preferences::SetText("fb_userId", "ok");
        auto& signIn = dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>());
        signIn.ask = {}; // at once
        signIn.SignIn("fb", {});
    }
    // And nothing that the game tries brings it back.
    static void LoseConnection() {
        Services::Get<SettingsDataMock>()->actualServerUrl.clear();
        Hub().SetLostConnectionMain(true);
    }

    static MainManager& Hub() { return *MainManager::I; }
    static IDataService& Data() { return *Services::Get<IDataService>(); }
};
