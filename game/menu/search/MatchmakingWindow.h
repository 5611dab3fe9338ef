#pragma once
#include "engine/input/Keys.h"
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

class Image;
class MatchmakingWindowBackground;
class MatchmakingWindowTab;
class NetworkService;
class SimplePlayerInfo;
class Text;

// What a player sees while opponents are sought, until he sits at the table. It belongs to no scene, since it
// stays while the menu goes and the table comes.
class MatchmakingWindow : public Component {
public:
    // For whom and for what the players are sought.
    struct Search {
        int playerCount = 2;
        int prize = 0;
        bool isOffline = false;
        bool isChallenge = false;
    };

    bool matchStart = false; // the tiles are dealt
    Ref<MatchmakingWindowTab> currentTab;

    bool DoneMoving() const;
    bool IsForBots() const { return IsActive() && search.isOffline; }
    const Search& CurrentSearch() const { return search; }

    void ShowWindow(const Search& search);
    // Who plays next is known already. The table is seen behind them.
    void ShowTournamentMatchmaking();
    void InitReplay(); // with the players of the last match
    // The opponents of a local match come, and the stakes fly to the cup.
    Routine CurrencyAnimationForLocalMatch(AsyncResult<> result);

    // --- The ways out

    void HideWindow(); // the table is there
    // Back to where the player chose the match, if he gives it up. One that has started goes on.
    void CloseWindow(bool shouldSendEventToServer);
    void EndSearch(); // it comes to nothing, without his doing
    void StopMatchmaking();
    void CloseMatchmaking(); // also when nothing is open

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;
    void Frame() override;

private:
    void ShowTab(Ref<MatchmakingWindowTab> tab);
    void ShowRoom();
    void ShowStakes();
    void PressKey(Keys::Key key);
    void Leave();
    void GoBackToRooms();
    Routine CloseWithoutFriend();
    Routine OfferWayOut();

    void SeatPlayer(const SimplePlayerInfo& player);
    void OnPlayerEntered(const SimplePlayerInfo& player, int place);
    void OnPlayerLeft(const SimplePlayerInfo& player);
    void OnMatchStart(bool isNew, bool isFast);
    void OnMatchEnd(const std::string& winner, const std::vector<SimplePlayerInfo>& players);
    void ChallengeLeftHandler();
    void OnLostConnectionMain();
    void SeekOthers();

    Ref<MatchmakingWindowTab> twoPlayers;
    Ref<MatchmakingWindowTab> fourPlayers;
    Ref<MatchmakingWindowTab> tournament;
    Ref<MatchmakingWindowBackground> matchmakingBackground;
    Ref<SceneObject> playersBaseUI; // the room's name and price
    Ref<SceneObject> badConnection;
    Ref<Image> roomLogo;
    Ref<Text> roomName;
    Ref<Text> txtFeeAmount;
    Search search;
    Handle arrivals; // of the opponents in a local match
    AsyncResult<> animation;
};
