#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

#include <optional>
#include <vector>

class PlayerInfoBlock;
class SimplePlayerInfo;
class Text;
class TournamentConnectLine;
class TournamentInfoPageCouple;
struct TournamentTable;

// The bracket of a tournament, over the empty table: who plays whom, who is out, and what is won. The server
// has the say. The page takes the player in, tells that he is ready for his next match, and makes way for it.
// It is made anew after each match.
class TournamentInfoPage : public FullscreenWindowBehavior {
public:
    ::WindowType WindowType() const override { return ::WindowType::TournamentInfo; }

    // Enters the tournament, unless the player plays in it already.
    void ShowWindow() override;
    void HideWindow() override; // and leaves the tournament

    // --- The way out

    void ShowLeaveDialog();
    void LoadMainMenu();
    void LeaveGame();

    // --- The bracket. Its tables count from the first round to the final; with -1 the player is looked for.

    void DisplayPlayer(const SimplePlayerInfo& player, int slot);
    void RemovePlayer(const SimplePlayerInfo& player, int slot);
    int FindPlayerTableIndex(const SimplePlayerInfo& player) const;

    void SendReady();
    void SetCameraToInitPosition();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;

private:
    using Couple = TournamentInfoPageCouple;

    void Subscribe();
    void ShowTable();
    void TellDefeat();
    void FollowScreen() { Start(JoinCouples()); }
    Routine JoinCouples();

    void OnTournamentInfoUpdated();
    void OnPlayerLeft(const SimplePlayerInfo& player);
    void OnMatchStart(bool isNew, bool isFast);
    void OnTournamentWin();
    void OnRoomRefused();
    void ReturnToTable(int players);
    void AskAgain();
    void EndOutdatedQuestion();

    std::vector<Ref<Couple>> Couples() const; // by their places in the bracket
    void RemoveWhoHasGone();
    void ShowOwnWay();
    const std::vector<TournamentTable>& Tables() const;
    const TournamentTable* OwnTable() const; // at which the player has played last, or plays next
    int OwnRound() const;                    // from 1 to 3
    bool AreSeatsTaken() const;
    bool IsEntering() const; // and has no seat yet
    bool IsToPlayFirst() const;
    bool IsOut() const;

    std::vector<Ref<Couple>> roundOne;
    std::vector<Ref<Couple>> roundTwo;
    Ref<Couple> roundThree;
    Ref<Text> winner;
    Ref<SceneObject> confetti; // for him
    Ref<PlayerInfoBlock> playerInfo;
    Ref<Text> roomName;
    Ref<Text> status;
    Ref<SceneObject> waitingDots; // below it, while the player waits
    Ref<Text> prize;
    std::vector<Ref<TournamentConnectLine>> conectsLines;
    std::optional<int> readyRound; // for which the server knows that the player is ready
};
