#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/data/GameState.h"

class ChallengeData;
class IDataService;
class NetworkService;
class UniversalYesNoDialog;

// Asks the player whether he takes a friend's challenge, and tells the friend. Who lacks the chips for it is
// offered some first. A match that begins means no.
class ChallengeFriendCall : public Component {
public:
    void FriendChallengeHappened(const ChallengeData& challenge);
    void AcceptChallenge();
    void DeclineChallenge();

protected:
    void Created() override;

private:
    void FollowState(GameState state);
    void SendAcceptChallenge();
    Callback<> ForThisChallenge(void (ChallengeFriendCall::*answer)());

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<UniversalYesNoDialog> invitation;
    int invitations = 0;
};
