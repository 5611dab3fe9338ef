#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"

class MatchmakingWindowTab;
class SimplePlayerInfo;

// What a player sees while the server looks for opponents. It belongs to no scene, since the table needs it
// when the menu is gone.
class MatchmakingWindow : public Component {
public:
    // For whom and for what the players are sought.
    struct Search {
        int playerCount = 2;
        int prize = 0;
        bool isOffline = false;
        bool isChallenge = false;
        bool isTournament = false;
    };

    bool matchStart = false; // the server has found the table
    Ref<MatchmakingWindowTab> currentTab;

    bool DoneMoving() const;

    void ShowWindow(const Search& search);
    void HideWindow();
    void CloseMatchmaking();
    const Search& CurrentSearch() const { return search; }

    // The stakes of a match without a server fly to the cup.
    Routine CurrencyAnimationForLocalMatch(AsyncResult<> result);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    void SeatPlayer(const SimplePlayerInfo& player);
    void StartMatch(bool isNew, bool isFast);

    Ref<MatchmakingWindowTab> twoPlayers;
    Ref<MatchmakingWindowTab> fourPlayers;
    Search search;
    AsyncResult<> animation;
};
