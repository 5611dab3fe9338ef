/*
 * Runs a whole game client without a person: it signs in to a server, keeps a table open and plays
 * the matches that come. PlayersGame sets up the services, the hub, the dialogs and the table, and
 * takes them down again when the game is killed. Its Hand listens to the network's events, keeps
 * the shared match data up to date and sends moves back through the same NetworkService. A
 * separate routine in Hand picks up a match whose table has been set up anew.
 */
#pragma once
#include "engine/draw/Screen.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MainManager.h"
#include "game/core/ServerReactions.h"
#include "game/core/Services.h"
#include "game/core/SettingsDataMock.h"
#include "game/data/DataService.h"
#include "game/data/SettingsData.h"
#include "game/data/UserData.h"
#include "game/match/Level.h"
#include "game/net/NetworkService.h"
#include "game/social/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/game/net/OnlinePlayer.h"

#include <string>
#include <string_view>
#include <vector>

// Sits at the table in the player's place and plays any tile that fits.
class Hand : public Host {
public:
    // The handlers are added before the routine starts. Both use the references given here, so the
    // services must be there before a Hand is made.
    Hand(NetworkService& network, IDataService& data) : network(network), data(data) {
        network.OnMatchStart.Add(this, &Hand::Begin);
        network.OnTurnStart.Add(this, &Hand::StartTurn);
        network.OnTurn.Add(this, &Hand::Follow);
        network.OnBoneBoneyardPick.Add(this, &Hand::Draw);
        network.OnMatchEnd.Add(this, &Hand::End);
        network.OnMissedTurn.Add(this, &Hand::MissTurn);
        Start(TakeUpAfterReturn());
    }

    Event<> OnMyTurn; // before the player moves
    int moves = 0;
    int missedTurns = 0;
    int returns = 0; // to a running match
    std::string winner;

private:
    MatchData& Match() { return data.Match(); }

    void Begin(bool isNew, bool isFast) {
        if (MainManager::PresentState() != GameState::MatchMaking) return; // sits there already
        Level::I->InitLevel();
        Level::I->OnMatchStart(isNew, isFast);
        MainManager::I->SetState(GameState::Game);
    }
    // The index is set first, because IsMyTurn and the current player in Draw go by the match data
    // and not by the event.
    void StartTurn(int seat) {
        Match().currentPlayerIndex = seat;
        if (Match().IsMyTurn()) Move();
    }
    void Follow(const TurnDescription& move) {
        Match().table.RestructureTrain();
        // The pause after a round is lifted at once, here after the last tile of somebody else and
        // in Move after his own.
        if (move.isLastTurn) network.DeactivateRoundPause();
    }
    // Serves the network's event and is also called by Move for his own tiles. The tile goes to
    // whoever is the current player, so StartTurn or the received table must have named him.
    void Draw(const Bone& bone) {
        Match().CurrentPlayerInfo().AddBone(bone);
        Match().RemoveFromBoneyard(bone);
    }
    void End(const std::string& winnerId, const std::vector<SimplePlayerInfo>&) { winner = winnerId; }

    // Whoever comes back gets the whole table, and no second word that it is his turn.
    Routine TakeUpAfterReturn() {
        while (true) {
            co_await Until([this] {
                return Level::I && !Level::I->Players.empty() && Level::I->Players.front() != seat;
            });
            // Remembered before the check below. Otherwise the wait would be met by the same table
            // again at once, and the loop would not come to rest.
            seat = Level::I->Players.front();
            if (!Match().isMatchFullyStarted) continue;
            ++returns;
            Match().table.RestructureTrain();
            if (Match().gameWinnerId.empty() && Match().nowTurnBy == data.User().userId) Move();
        }
    }

    // Draws until a tile fits, passes if the boneyard runs out first, and otherwise lays one at
    // random. With 3 and 5 at the ends and just 1-2 in hand, he takes tiles until one has a 3 or a
    // 5.
    void Move() {
        OnMyTurn.Raise();
        // Cleared before anything is sent, so TakeUpAfterReturn moves again only if a new table
        // names him once more.
        Match().nowTurnBy.clear();
        for (std::vector<TableBoneDescription> places; (places = Places()).empty();) {
            if (Match().IsBoneyardEmpty()) {
                network.LongPass();
                return;
            }
            // A copy, since Draw removes this tile from the boneyard.
            const Bone bone = Match().boneyard.back();
            network.BoneyardPick(bone);
            Draw(bone);
        }
        const std::vector<TableBoneDescription> places = Places();
        const GameplayConstants& constants = data.Settings().GameplayConstants;
        // The turn is worked out and applied to the local match before the server hears of it. A
        // refusal therefore comes too late to take it back, and the reply is checked to have none.
        TurnDescription move =
            Match().AddTurn(places[Random::Range(0, places.size())], Match().pointsToWinAmount, constants);
        Match().ProcessTurn(move);
        Match().table.RestructureTrain();
        move.token = SocialWrapperBase::GetToken();
        network.PutBoneNetwork(move, [](const WebResponse& reply) {
            EXPECT_FALSE(Json::Parse(reply.text).Has("message")) << "the move is ignored";
        });
        ++moves;
        if (move.isLastTurn) network.DeactivateRoundPause();
    }
    std::vector<TableBoneDescription> Places() {
        std::vector<TableBoneDescription> places;
        const SimplePlayerInfo& me = Match().MyPlayerInfo();
        const Bone highest = me.GetMaxDouble();
        for (const Bone& bone : me.bones) {
            // A round with an empty table may open with any tile, but a new match has to open with
            // the highest double if he holds one. With 2-2, 5-5 and 6-1 in hand that leaves 5-5
            // alone.
            if (Match().table.Train().empty() && (!Match().isNew || !highest.IsValid() || bone == highest)) {
                places.emplace_back(bone);
            }
            // A tile that fits in several positions is listed once for each, so it is drawn more
            // often by the random choice.
            for (const TableTrain::Position& position : Match().table.GetBonePossiblePositions(bone)) {
                places.push_back(position.description);
            }
        }
        return places;
    }

    void MissTurn() { ++missedTurns; }

    NetworkService& network;
    IDataService& data;
    Ref<PlayerBehavior> seat; // a new one each time the table is set up
};

// One run of a player's game, from its start until it is killed. There is one at a time.
class PlayersGame : public Host {
public:
    explicit PlayersGame(const std::string& server) {
        AddServerReactions(network);
        SceneObject::New("hub").Add<MainManager>().SetOn(false);
        MainManager::I->SetState(GameState::MainMenu);
        Services::Add<LocalizationService>(Make<LocalizationService>(&data, Ref<NetworkService>()));
        Template::Load("UI/DialogManager")->Create();
        OpenTable();
        settings.actualServerUrl = server + "/";
        data.Match().IsNetworkGame = true;
    }
    ~PlayersGame() override {
        // The services go first, then the table, the dialogs and the hub. They are destroyed at
        // once, so that the next run does not find the old instances.
        Services::Clear();
        for (const Ref<SceneObject> object :
             {Ref(&Level::I->Object()), Ref(&DialogManager::Instance->Object()),
              Ref(&MainManager::I->Object())}) {
            object->DestroyNow();
        }
    }

    // Nobody can challenge a player who has a table open.
    void OpenTable() { Template::Load("match/Level")->Create(); }
    void CloseTable() { Level::I->Object().DestroyNow(); }

    // Returns before he is signed in. The reply to Auth brings the key, id and token, which must
    // be saved before SignIn, as that reads the saved token.
    void Register(std::string_view provider = "guest", std::string_view token = {}) {
        const auto signIn = [this](const WebResponse& reply) {
            const Json profile = Json::Parse(reply.text);
            SocialWrapperBase::SaveInternal(profile["userKey"].Text(), profile["userId"].Text(),
                                            profile["token"].Text());
            SignIn();
        };
        network.Auth(provider, token, {this, signIn});
    }
    void SignIn() { network.AppendMainServer(SocialWrapperBase::GetToken()); }

private:
    // Members are made in the order they are declared, so this runs before the services below and
    // before the constructor's body.
    const bool hasDevice = (AddDesktopServices(), true); // before all that asks it

public:
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    PlainCover& cover = static_cast<PlainCover&>(Services::Add<ILoadingCoverService>(Make<PlainCover>()));
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
    // Declared last because it takes the two references above, which have to be bound by then.
    Own<Hand> hand = Make<Hand>(network, data);
};
