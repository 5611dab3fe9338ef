#pragma once
#include "engine/scene/Component.h"
#include "game/core/MatchStartConfig.h"
#include "game/profile/TournamentTablesInfo.h"

#include <optional>
#include <vector>

class DynamicElementsScript;

// A player's place at the table.
class PlayerBehavior : public Component {
public:
    void SetTimeoutParticles(bool areOn);

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> timeoutParticles;
};

// The match at the table, from its first deal to its end. There is none while another scene shows.
class Level : public Component {
public:
    static inline Ref<Level> I;

    std::optional<TournamentTablesInfo> CurrentTournamentTablesState;
    Ref<DynamicElementsScript> DynamicElementScript;
    std::vector<Ref<PlayerBehavior>> Players; // by seat
    bool IsNetworkGameStarted = false;
    bool IsReconnecting = false;

    bool IsOffline() const;
    PlayerBehavior& MyPlayer() const;

    // --- Setting a match up

    void SetupMatch(const MatchStartConfig& config);
    void InitLevel();
    void InitStartData();     // of All Fives
    void InitStartDataDraw(); // of Draw and Block
    void InitPlayAgain(bool isAfterTutorial);
    void SetUpLevel(int playerCount);
    void SetUpLevelFromAppStart(int playerCount);
    void ResetGame(bool isNew);

    // --- A match on the server

    void OnMatchStart(bool isNew, bool isFast);
    void LeaverGotTableInfo();
    void Subscribe();
    void Unsubscribe();

    // --- What is seen

    void ShowUI();
    void HideUI();
    void ClearGameEnvironment();
    void DisableTimeoutParticles();

    // Tells the server what a match without it has won.
    void UpdateOfflineChips();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<SceneObject> baseInterface;
};
