#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/core/WindowServices.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/PlayerData.h"
#include "game/data/RemoteConfigData.h"
#include "game/data/conditions/PW1916.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/results/FlyingCurrencyView.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/table/MatchData.h"
#include "game/ui/windows/WindowService.h"
#include "tests/game/match/TableScene.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

// How a match has ended for Ana. She lost 500 chips if she did not win.
struct Ending {
    bool hasWon = false;
    SceneType room = SceneType::SportsBar;
    bool isAgainstRobot = false;
    bool isDrawOnServer = false;
    std::string scratcherFlow = "a";
    bool isCutOff = false;
};

struct ResultsWindowTest : OnlinePlayer {
    ResultsWindowTest() {
        TableScene::Open(data, network);
        AddWindowServices(network, data);
        SignIn();
        data.RemoteConfig().MatchResultRefundConfig = {{SceneType::SportsBar, 250},
                                                       {SceneType::ZozudoRuvizi, 50}};
    }

    void ShowResults(const Ending& ending) {
        MatchData& match = data.Match();
        match.players.resize(2);
        match.players[0].Init("ana", "Ana", "");
        match.players[1].Init("rui", "Rui", "");
        match.myPlayerIndex = 0;
        match.gameWinnerId = ending.hasWon ? "ana" : "rui";
        match.IsNetworkGame = !ending.isAgainstRobot && !ending.isDrawOnServer;
        data.Room().SceneType = ending.room;
        data.Room().wager = match.IsNetworkGame ? 500 : 0;
        OfflineRoomData& offline = data.OfflineRoom();
        offline.IsRobot = ending.isAgainstRobot;
        offline.SetDominoType(ending.isDrawOnServer ? DominoMatchType::Draw : DominoMatchType::AllFive);
        offline.Bet = ending.isDrawOnServer ? 500 : 0;
        offline.offlineRoomId = ending.isDrawOnServer ? "r1" : "";
        data.RemoteConfig().ScratcherMatchResultFlow = ending.scratcherFlow;
        MainManager::I->SetLostConnectionMain(ending.isCutOff);

        if (window) window->DestroyNow();
        window = &Template::Load("results/VictoryWindow")->Create(&Level::I->DynamicElementScript->Object());
        std::vector<SimplePlayerInfo> players = match.players;
        if (!ending.hasWon) std::swap(players[0], players[1]);
        window->Get<VictoryWindowPlayers>()->Setup(players);
        Wait(1);
    }
    SceneObject& Part(const std::string& path) const { return *window->Find("players/" + path); }
    std::string ShownPanel() const {
        for (const char* panel : {"refund", "scratcher"}) {
            if (Part(panel).IsActive()) return panel;
        }
        return "";
    }

    Ref<SceneObject> window;
};

}

TEST_F(ResultsWindowTest, offer_a_part_of_the_stake_or_a_card_to_scratch_where_there_is_something_to_give) {
    const std::pair<Ending, std::string> cases[] = {
        {{}, "refund"},
        {{.isDrawOnServer = true}, "refund"},
        {{.scratcherFlow = "b"}, "refund"},
        {{.room = SceneType::ZozudoRuvizi}, ""},
        {{.room = SceneType::NightClub}, ""}, // which has no refund
        {{.isAgainstRobot = true}, ""},
        {{.isCutOff = true}, ""},
        {{.hasWon = true}, ""},
        {{.hasWon = true, .scratcherFlow = "b"}, "scratcher"},
        {{.hasWon = true, .room = SceneType::ZozudoRuvizi, .scratcherFlow = "b"}, "scratcher"},
        {{.hasWon = true, .isAgainstRobot = true, .scratcherFlow = "b"}, ""},
    };
    for (int number = 0; const auto& [ending, panel] : cases) {
        SCOPED_TRACE(number++);
        ShowResults(ending);
        EXPECT_EQ(ShownPanel(), panel);
    }
}

// Also when the player leaves the results as soon as he has watched it.
TEST_F(ResultsWindowTest, a_video_brings_back_the_part_that_was_promised_once) {
    ShowResults({});
    EXPECT_EQ(Part("refund/stake/lost").Get<Text>()->text, "500");
    EXPECT_EQ(Part("refund/part/back").Get<Text>()->text, "250");
    server.TakeNames();
    Button& button = *Part("refund/refundButton").Get<Button>();
    button.Click();
    button.Click();
    Wait(0.5);
    window->DestroyNow();
    Wait(5);
    std::vector<int> claims;
    for (const Json& request : server.requests) {
        if (request["reason"].Text() == "matchResultRefund")
            claims.push_back(static_cast<int>(request["amount"].Whole()));
    }
    EXPECT_EQ(claims, std::vector{250});
}

TEST_F(ResultsWindowTest, have_the_balance_to_which_chips_fly) {
    ShowResults({});
    Services::Get<WindowService>()->ShowFlyingCurrencyView({.type = StoreBuyableItem::DominoChips});
    Wait(0.95); // of a second
    const auto placeOf = [](const SceneObject& shown) {
        return Canvas::Of(shown)->ToScreen(shown.WorldPosition());
    };
    const SceneObject& chips = *Scenes::Find<FlyingCurrencyView>()->Object().Find("container");
    const SceneObject& balance = *Part("right/players1").Children().back()->Find("lines/purse/balance");
    EXPECT_LT(glm::distance(placeOf(chips), placeOf(balance)), 50);
}

TEST_F(ResultsWindowTest, tell_the_player_how_much_experience_he_has_earned) {
    data.RemoteConfig().LevelUnlockThemesFlow = "b";
    data.Player().SetXpAmount(300);
    PW1916_XpEarnedCondition(data.Player()).SetXpBefore();
    ShowResults({.hasWon = true});
    const Ref<SceneObject> xp = Part("left/players0").Children().back()->Find("lines/purse/xp");
    EXPECT_FALSE(xp->IsActive());
    data.Player().SetXpAmount(420); // as the server tells a moment later
    data.Player().OnUpdated.Raise(data.Player());
    Wait(2);
    EXPECT_TRUE(xp->IsActive());
    EXPECT_EQ(xp->Get<Text>()->text, "+120 XP");
}
