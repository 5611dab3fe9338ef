#pragma once
#include "engine/scene/Component.h"
#include "game/core/MatchStartConfig.h"
#include "game/match/PlayerBehavior.h"
#include "game/table/OpenTable.h"

#include <vector>

class DynamicElementsScript;
class IDataService;
class MatchData;
struct ProfileInfoServer;

// The match at the table, from its first deal to its end. There is none while another scene shows.
class Level : public Component, public OpenTable {
public:
    static inline Ref<Level> I;

    Ref<DynamicElementsScript> DynamicElementScript;
    std::vector<Ref<PlayerBehavior>> Players; // by seat; empty before the table is set up
    bool IsReconnecting = false;

    bool IsSetUp() const override { return isSetUp; }
    bool IsSeated() const override;
    // Played without a server.
    bool IsOffline() const;
    PlayerBehavior& MyPlayer() const;

    // --- Setting a match up

    // Once the table is there.
    void SetupMatch(const MatchStartConfig& config);
    // From what the records say.
    void InitLevel();
    // Seats and deals: All Fives, or Draw and Block, whose players the server may have sent.
    void InitStartData();
    void InitStartDataDraw();
    void InitPlayAgain(bool isAfterTutorial);
    void SetUpLevel(int playerCount);
    void SetUpLevelFromAppStart(int playerCount);
    void ResetGame(bool isNew);

    // --- A match on the server

    void OnMatchStart(bool isNew, bool isFast);
    // After a player has come back to the table.
    void LeaverGotTableInfo();
    // Hears from the server and of the connections to it, or no longer.
    void Subscribe();
    void Unsubscribe() { StopListening(); }

    // --- What is seen

    void ShowUI();
    void HideUI();
    void ClearGameEnvironment();
    void DisableTimeoutParticles();

    // Keeps what a match against bots has won for the server.
    void UpdateOfflineChips();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    MatchData& Match() const;
    void AskForMissedTable();
    void Deal();
    void ShowProfile(const ProfileInfoServer& profile);
    void StartRound();
    void EndMatch(const std::string& winnerId, const std::vector<SimplePlayerInfo>& players);
    void ConnectionLost();
    Routine WaitForTable();
    void ConnectionRecovered();

    Ref<IDataService> dataService;
    Ref<SceneObject> baseInterface;
    bool isSetUp = false;
    Handle waitingForTable;
};
