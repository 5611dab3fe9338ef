/*
 * Builds the results window for a match that ended in a described way, for tests to look into. An
 * Ending left at its defaults is a lost network match of two with a stake of 500. ShowResults
 * writes the Ending into the match, room and remote config data first and creates the window
 * afterwards, so that Setup finds them in place. Part and ShownPanel then read the window it left
 * behind.
 */
#pragma once
#include "game/core/WindowServices.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/table/MatchData.h"
#include "tests/game/match/TableScene.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/table/SetMatch.h"

// How a match has ended for Ana. She lost 500 chips if she did not win.
struct Ending {
    bool hasWon = false;
    SceneType room = SceneType::SportsBar;
    // Against a robot both wager and Bet stay 0, so there is no stake to give back.
    bool isAgainstRobot = false;
    // Played as an offline room with an id and a Bet of 500, not as a network game; the wager is 0
    // then.
    bool isDrawOnServer = false;
    std::string scratcherFlow = "a";
    bool isCutOff = false;
    bool isOfFour = false;
};

// She sees its results.
struct ResultsWindow : OnlinePlayer {
    ResultsWindow() {
        TableScene::Open(data, network);
        AddWindowServices(network, data);
        SignIn();
        // Of the stake of 500 a lost match in SportsBar offers 250.
        data.RemoteConfig().MatchResultRefundConfig = {{SceneType::SportsBar, 250},
                                                       {SceneType::ZozudoRuvizi, 50}};
    }

    void ShowResults(const Ending& ending) {
        MatchData& match = data.Match();
        match.players.resize(2);
        match.players[0].Init("ana", "Ana", "");
        match.players[1].Init("rui", "Rui", "");
        if (ending.isOfFour) {
            for (const char* other : {"eva", "tom"}) match.players.emplace_back().Init(other, other, "");
        }
        match.myPlayerIndex = 0;
        match.gameWinnerId = ending.hasWon ? "ana" : "rui";
        Set(match.IsNetworkGame, !ending.isAgainstRobot && !ending.isDrawOnServer);
        Set(data.Room().SceneType, ending.room);
        Set(data.Room().wager, match.IsNetworkGame ? 500 : 0);
        OfflineRoomData& offline = data.OfflineRoom();
        Set(offline.IsRobot, ending.isAgainstRobot);
        Set(offline.DominoType(), ending.isDrawOnServer ? DominoMatchType::Draw : DominoMatchType::AllFive);
        Set(offline.Bet, ending.isDrawOnServer ? 500 : 0);
        offline.offlineRoomId = ending.isDrawOnServer ? "r1" : "";
        data.RemoteConfig().ScratcherMatchResultFlow = ending.scratcherFlow;
        MainManager::I->SetLostConnectionMain(ending.isCutOff);

        // Lets a test call this repeatedly: the window of the previous ending goes before the next
        // is made.
        if (window) window->DestroyNow();
        const char* view = ending.isOfFour ? "results/VictoryOfFour" : "results/VictoryOfTwo";
        window = &Template::Load(view)->Create(&Level::I->DynamicElementScript->Object());
        std::vector<SimplePlayerInfo> players = match.players;
        // Setup gets the winner first. Ana stays at index 0 in the match itself, and only this
        // copy is reordered.
        if (!ending.hasWon) std::swap(players[0], players[1]);
        window->Get<VictoryWindowPlayers>()->Setup(players);
        Wait(1);
    }
    SceneObject& Part(const std::string& path) const { return *window->Find("players/" + path); }
    // Gives the name of the active panel, or an empty string if neither is shown. If both were
    // active it would be "refund", which is looked at first.
    std::string ShownPanel() const {
        for (const char* panel : {"refund", "scratcher"}) {
            if (Part(panel).IsActive()) return panel;
        }
        return "";
    }

    Ref<SceneObject> window;
};
