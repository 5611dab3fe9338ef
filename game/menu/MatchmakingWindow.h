#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"

class MatchmakingWindowTab;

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
    void Disabled() override;

private:
    Ref<MatchmakingWindowTab> twoPlayers;
    Ref<MatchmakingWindowTab> fourPlayers;
    Search search;
    AsyncResult<> animation;
};
