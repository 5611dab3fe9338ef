#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"

class ChallengeData;
class IDataService;
class NetworkService;

// Asks the player whether he takes a friend's challenge, and tells the friend. Who lacks the chips for it is
// offered some first.
class ChallengeFriendCall : public Component {
public:
    void FriendChallengeHappened(const ChallengeData& challenge);
    void AcceptChallenge();
    void DeclineChallenge();

protected:
    void Created() override;

private:
    void SendAcceptChallenge();
    Callback<> ForThisChallenge(void (ChallengeFriendCall::*answer)());

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
