/*
 * Turns a friend's challenge into a dialog and the player's answer into a JoinInvite with true or
 * false. Both answers check first that the challenge is still open, so a late one sends nothing.
 * An answer that has to wait for the chip offer is also tied to the challenge it was meant for.
 */
#include "game/social/friends/ChallengeFriendCall.h"

#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/store/upsells/LowChips.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"

void ChallengeFriendCall::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    networkService->OnChallengeFriendReceived.Add(this, &ChallengeFriendCall::FriendChallengeHappened);
    Situation::OnStateChanged.Add(this, &ChallengeFriendCall::FollowState);
}

void ChallengeFriendCall::FriendChallengeHappened(const ChallengeData& challenge) {
    // Counted even if the same friend asks again, which his id alone would not show.
    ++invitations;
    invitation = DialogManager::Instance->ShowChallengeFriendDialog(
        challenge, {this, &ChallengeFriendCall::AcceptChallenge},
        {this, &ChallengeFriendCall::DeclineChallenge});
}

void ChallengeFriendCall::FollowState(GameState state) {
    // Pressing no for him sends the refusal along the same way as his own press.
    if (invitation && (state == GameState::MatchMaking || state == GameState::Game)) invitation->NoPressed();
}

// In the store he has until the server ends the challenge.
void ChallengeFriendCall::AcceptChallenge() {
    const int wager = dataService->Challenge().wager;
    if (dataService->User().CheckMoney(CurrencyType::DominoChips, wager)) return SendAcceptChallenge();
    // After the offer the yes goes straight to sending, without a second look at his chips here.
    OfferChipsForRoom(wager, ForThisChallenge(&ChallengeFriendCall::DeclineChallenge),
                      ForThisChallenge(&ChallengeFriendCall::SendAcceptChallenge));
}

// While he buys, it may end, and he may be asked again, or ask somebody himself.
Callback<> ChallengeFriendCall::ForThisChallenge(void (ChallengeFriendCall::*answer)()) {
    // Both values are copied now and compared when the answer comes. If this was invitation 3 and
    // another has arrived, 3 no longer equals 4 and the answer is dropped. A challenge of his own
    // raises no count, but it changes the challenger's id.
    return {this, [=, this, present = invitations, challengerId = dataService->Challenge().challengerId] {
                if (invitations == present && dataService->Challenge().challengerId == challengerId)
                    (this->*answer)();
            }};
}

// If it is not over by now.
void ChallengeFriendCall::SendAcceptChallenge() {
    if (dataService->Challenge().IsOpen()) networkService->JoinInvite(true);
}

void ChallengeFriendCall::DeclineChallenge() {
    if (dataService->Challenge().IsOpen()) networkService->JoinInvite(false);
}
