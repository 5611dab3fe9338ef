#pragma once
#include "engine/scene/Clock.h"
#include "game/data/DataService.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "tests/DataFolder.h"

// A phone on which the game runs: it can be ended and started again, and time passes as the test wants.
class PlayersPhone {
public:
    PlayersPhone() {
        Clock::UseSteps();
        Clock::SetZone("America/Sao_Paulo");
        Start();
    }

    void Restart() {
        data = nullptr;
        folder.Restart();
        Start();
    }
    void Start() { data = Make<DataService>(); }

    DataFolder folder;
    Own<DataService> data;
    Own<SettingsDataMock> settings = Make<SettingsDataMock>();
    Own<NetworkService> network = Make<NetworkService>(data.get(), settings.get());
};
