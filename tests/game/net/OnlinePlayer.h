#pragma once
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/services/DesktopAdvertising.h"
#include "engine/services/DesktopSignIn.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MainManager.h"
#include "game/core/ServerReactions.h"
#include "game/data/DataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/DataFolder.h"
#include "tests/game/net/SmallServer.h"
#include "tests/game/table/SetMatch.h"

#include <gtest/gtest.h>

// The cover over the screen, as far as a test wants to know of it.
struct PlainCover : Host, ILoadingCoverService {
    bool isShown = false;

    void Show(bool, bool (*)()) override { isShown = true; }
    void ShowNow() override { isShown = true; }
    void Hide(float) override { isShown = false; }
};

// Ana, who plays on a phone with a connection to a small server of the test. There is one for her account and
// one for her table.
class OnlinePlayer : public testing::Test, public Host {
protected:
    OnlinePlayer() {
        AddDesktopServices();
        Advertising().secondsOnScreen = 0;
        dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>()).ask = {}; // at once
        AddServerReactions(network);
        SocialWrapperBase::SaveInternal("key-of-ana", "ana", "token-of-ana");
        data.User().userId = "ana";
        data.Player().firstName = "Ana";
        settings.actualServerUrl = server.Address();
        ShowHub(GameState::MainMenu);
    }
    ~OnlinePlayer() override { Services::Clear(); }

    static DesktopAdvertising& Advertising() {
        return static_cast<DesktopAdvertising&>(*Services::Get<IAdvertising>());
    }
    // Switched off, it does not lead the player to the menu.
    void ShowHub(GameState state) {
        if (!MainManager::I) SceneObject::New("hub").Add<MainManager>().SetOn(false);
        MainManager::I->SetState(state);
    }
    // She can be told and asked.
    void ShowDialogs() {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        Services::Add<LocalizationService>(Make<LocalizationService>(&data, Ref<NetworkService>()));
        Template::Load("Sounds")->Create();
        Template::Load("UI/DialogManager")->Create();
    }
    static void Wait(double seconds) {
        for (double time = 0; time < seconds - 0.01; time += 0.05) Frames::Run(0.05);
    }
    void SignIn() {
        network.AppendMainServer("token-of-ana");
        Wait(0.2);
    }
    // The server has a table for her.
    void ComeToTable() {
        SignIn();
        const GameState state = MainManager::I->State();
        MainManager::I->SetState(GameState::MatchMaking);
        Set(data.Match().IsNetworkGame, true);
        server.Say(
            R"({"event":"roomInfo","roomId":"m1","tableIndex":2,"gameServer":{"host":"127.0.0.1","port":)" +
            std::to_string(table.server.Port()) + "}}");
        server.Say(R"({"msg":"roomIsReady","winRate":0.5,"targetWinRate":0.25,"botDifficulty":"easy"})");
        Wait(0.1);
        MainManager::I->SetState(state);
    }

private:
    const bool isStepped = (Clock::UseSteps(), true); // before all that tells the time

protected:
    DataFolder folder;
    SmallServer server;
    SmallServer table;
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    PlainCover& cover = static_cast<PlainCover&>(Services::Add<ILoadingCoverService>(Make<PlainCover>()));
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
};
