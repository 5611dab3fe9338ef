#include "engine/draw/Screen.h"
#include "engine/scene/Random.h"
#include "engine/scene/Template.h"
#include "game/core/AllClasses.h"
#include "game/data/ChooseRoomData.h"
#include "game/data/SettingsData.h"
#include "game/match/Level.h"
#include "game/table/MatchData.h"
#include "server/GameServer.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

namespace {

constexpr const char* roomForTwo = "573586ead33b868bc1134654";
constexpr const char* roomForFour = "5e78ecf7ff6a7156cb891af4";

// Sits at the table in the player's place and plays any tile that fits.
class Hand : public Host {
public:
    Hand(NetworkService& network, IDataService& data) : network(network), data(data) {
        network.OnMatchStart.Add(this, &Hand::Begin);
        network.OnTurnStart.Add(this, &Hand::StartTurn);
        network.OnTurn.Add(this, &Hand::Follow);
        network.OnBoneBoneyardPick.Add(this, &Hand::Draw);
        network.OnMatchEnd.Add(this, &Hand::End);
    }

    int moves = 0;
    std::string winner;

private:
    MatchData& Match() { return data.Match(); }

    void Begin(bool isNew, bool isFast) { Level::I->OnMatchStart(isNew, isFast); }
    void StartTurn(int seat) {
        Match().currentPlayerIndex = seat;
        if (Match().IsMyTurn()) Move();
    }
    void Follow(const TurnDescription& move) {
        Match().table.RestructureTrain();
        if (move.isLastTurn) network.DeactivateRoundPause();
    }
    void Draw(const Bone& bone) {
        Match().CurrentPlayerInfo().AddBone(bone);
        Match().RemoveFromBoneyard(bone);
    }
    void End(const std::string& winnerId, const std::vector<SimplePlayerInfo>&) { winner = winnerId; }

    void Move() {
        for (std::vector<TableBoneDescription> places; (places = Places()).empty();) {
            if (Match().IsBoneyardEmpty()) {
                network.LongPass();
                return;
            }
            const Bone bone = Match().boneyard.back();
            network.BoneyardPick(bone);
            Draw(bone);
        }
        const std::vector<TableBoneDescription> places = Places();
        const GameplayConstants& constants = data.Settings().GameplayConstants;
        const TurnDescription move =
            Match().AddTurn(places[Random::Range(0, places.size())], Match().pointsToWinAmount, constants);
        Match().ProcessTurn(move);
        Match().table.RestructureTrain();
        network.PutBoneNetwork(move);
        ++moves;
        if (move.isLastTurn) network.DeactivateRoundPause();
    }
    std::vector<TableBoneDescription> Places() {
        std::vector<TableBoneDescription> places;
        const SimplePlayerInfo& me = Match().MyPlayerInfo();
        const Bone highest = me.GetMaxDouble();
        for (const Bone& bone : me.bones) {
            if (Match().table.Train().empty() && (!Match().isNew || !highest.IsValid() || bone == highest)) {
                places.emplace_back(bone);
            }
            for (const TableTrain::Position& position : Match().table.GetBonePossiblePositions(bone)) {
                places.push_back(position.description);
            }
        }
        return places;
    }

    NetworkService& network;
    IDataService& data;
};

// The game's client against the game's server.
class OnlineMatchTest : public OnlinePlayer {
protected:
    OnlineMatchTest() {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        Template::Load("match/Level")->Create();
        settings.actualServerUrl = gameServer->Address() + "/";
        data.Match().IsNetworkGame = true;
        network.Auth("guest", "", [this](const WebResponse& reply) {
            const Json profile = Json::Parse(reply.text);
            SocialWrapperBase::SaveInternal(profile["userKey"].Text(), profile["userId"].Text(),
                                            profile["token"].Text());
            network.AppendMainServer(profile["token"].Text());
        });
        Wait(1);
    }
    void Choose(const char* room) {
        ChooseRoomData choice;
        choice.SetTemplateId(room);
        network.ChooseRoom(choice);
        ShowHub(GameState::MatchMaking);
    }
    void PlayToEnd() {
        for (double time = 0; hand.winner.empty() && time < 3000; time += 0.05) Frames::Run(0.05);
    }

    Own<GameServer> gameServer = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
    Hand hand{network, data};
};

}

TEST_F(OnlineMatchTest, a_guest_signs_in_and_plays_to_the_end) {
    EXPECT_TRUE(network.IsSignInComplete());
    for (const char* room : {roomForTwo, roomForFour}) {
        hand.winner.clear();
        hand.moves = 0;
        Choose(room);
        PlayToEnd();
        EXPECT_GT(hand.moves, 4);
        EXPECT_NE(hand.winner, "");
        EXPECT_EQ(data.Match().players.size(), room == roomForTwo ? 2u : 4u);
    }
}
