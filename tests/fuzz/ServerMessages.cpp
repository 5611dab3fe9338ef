#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Frames.h"
#include "engine/text/Log.h"
#include "game/core/DesktopServices.h"
#include "game/core/ServerReactions.h"
#include "game/data/DataService.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/messages/GameServerMessages.h"
#include "game/net/messages/MainServerMessages.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "tests/DataFolder.h"
#include "tests/game/match/TableScene.h"
#include "tests/game/table/SetMatch.h"

// Looks for a message of the server that breaks the game: it changes those in the folder "messages" again and
// again, guided by the ways that the game's code takes with them. One that is found is kept in a file, which
// this program takes as its argument to try it again.

namespace {

struct PlainCover : Host, ILoadingCoverService {
    void Show(bool, bool (*)()) override {}
    void ShowNow() override {}
    void Hide(float) override {}
};

// Somebody at a table, whose two connections bring all that comes.
class Player {
public:
    Player() {
        Log::SetConsole(false);
        Clock::UseSteps();
        AddDesktopServices();
        AddServerReactions(network);
        TableScene::Open(data, network);
        Set(data.Match().IsNetworkGame, true);
        Level::I->InitLevel();
        network.IgnoreRoomIsReady = true; // no message opens a connection
    }

    void Hear(const Json& message) {
        Errors::Guard("main", [&] { fromMain.OnMainServerResponse(message); });
        Errors::Guard("game", [&] { fromTable.OnGameServerResponse(message); });
        network.ActivateTableInfoAwaiting();
        Errors::Guard("game", [&] { fromTable.OnGameServerResponse(message); });
        network.DeactivateAwaitingTableInfo();
        LookAtMatch();
        Frames::Run(0.02);
    }

private:
    // As the table does after each message.
    void LookAtMatch() {
        MatchData& match = data.Match();
        if (match.players.empty()) return;
        match.CurrentPlayerInfo().GetBoneValuesSum();
        match.MyPlayerInfo().GetBoneValuesSum();
        match.table.GetTableSum();
        match.table.IsLocked();
        TableTrain line = match.table;
        line.RestructureTrain();
    }

    DataFolder folder;
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    ILoadingCoverService& cover = Services::Add<ILoadingCoverService>(Make<PlainCover>());
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
    MainServerMessages fromMain{network, &data, &settings};
    GameServerMessages fromTable{network, &data, &settings};
};

}

extern "C" int LLVMFuzzerTestOneInput(const char* text, std::size_t size) {
    static Player& player = *new Player;
    const Json message = Json::Parse({text, size});
    if (message.IsObject()) player.Hear(message);
    return 0;
}
