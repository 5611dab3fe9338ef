/*
 * Carries a challenge between friends through three dialogs: the question, the waiting and the
 * start. The first fills its fields from the challenge and leaves the answering to its yes/no
 * base. The second takes the loading displays down with it when an answer closes it. The third
 * runs a timed join, and its handle tells HideDialog whether the join is still ahead.
 */
#include "game/social/friends/ChallengeDialogs.h"

#include "engine/ui/Image.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/net/NetworkService.h"
#include "game/profile/RingInfo.h"
#include "game/services/Services.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/dialogs/RoomField.h"

#include <algorithm>

// --- A friend asks

void ChallengeFriendDialog::Fields(FieldList& f) {
    UniversalYesNoDialog::Fields(f);
    f("room", room);
    f("ringInfo", ringInfo);
    f("Ring", Ring);
    f("RingWins", RingWins);
    f("ringProgress", ringProgress);
    f("PrizeValue", PrizeValue);
    f("BetValue", BetValue);
    f("ScorePointsValue", ScorePointsValue);
}

void ChallengeFriendDialog::Initialize(const DialogTexts& texts, const ChallengeData& challenge) {
    UniversalYesNoDialog::Initialize(texts);
    room->Show(challenge.name);
    // Twice the multiplier: 500 shows as 1000, while a negative one shows as 0.
    PrizeValue->Show(std::max(2 * challenge.prizeMultiplier, 0));
    BetValue->Show(std::max(challenge.wager, 0));
    BetValue->Object().SetActive(true); // a free room's "0", too
    ScorePointsValue->Print("{}", challenge.winPoints);

    const RingData* ring = RingInfo::I ? RingInfo::I->GetRing(challenge.ring.id) : nullptr;
    // Without ring data, or with an id it does not know, the whole block is hidden and its parts
    // keep their old values.
    ringInfo->SetActive(ring);
    if (!ring) return;
    Ring->picture = ring->sprite;
    RingWins->Print("{} / {}", challenge.ring.gamesWon, challenge.ring.gamesTotal);
    ringProgress->value = challenge.ring.Progress();
}

// --- The player waits for a friend

void ChallengeInProgressDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f.Action("OnCancellButtonPressed", &ChallengeInProgressDialog::OnCancellButtonPressed);
}

void ChallengeInProgressDialog::HideDialog() {
    // A second call must not take down a loading display that has come up since for something
    // else.
    if (!IsOpen()) return;
    DialogManager::Instance->HideLoading();
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    Close();
}

// --- The friend has accepted

void ChallengeStartDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("room", room);
    f("ownName", ownName);
    f("friendsName", friendsName);
    f("delaySeconds", delaySeconds);
}

void ChallengeStartDialog::Initialize(const DialogTexts& texts, std::string_view roomName,
                                      const std::string& friendName) {
    UniversalDialog::Initialize(texts);
    room->Show(roomName);
    const PlayerData& player = Services::Get<IDataService>()->Player();
    ownName->text = PlayerData::FullName(player.firstName, player.lastName);
    friendsName->text = friendName;
}

void ChallengeStartDialog::ShowDialog() {
    UniversalDialog::ShowDialog();
    start = Start(JoinSoon());
    Services::Get<NetworkService>()->OnChallengeLeft.Add(this, &ChallengeStartDialog::ChallengeLeftHandler);
}

// Not while the whole game makes way for maintenance.
Routine ChallengeStartDialog::JoinSoon() {
    co_await Seconds(delaySeconds);
    // Emptied before the dialog closes: HideDialog takes a handle that is still set for an
    // interrupted wait, and would recall the challenge that is just being joined.
    start = {};
    Services::Get<NetworkService>()->StartJoin();
    HideDialog();
}

// Where something more important has closed it, the friend is not to wait at the table.
void ChallengeStartDialog::HideDialog() {
    // Set only from ShowDialog until the delay has run out, so a close after the join sends no
    // recall.
    if (start) {
        Stop(start);
        Services::Get<NetworkService>()->SendRecallChallenge();
    }
    UniversalDialog::HideDialog();
}

void ChallengeStartDialog::ChallengeLeftHandler() {
    // The friend has withdrawn by himself, so the join must not come due while the dialog closes.
    Stop(start);
    HideDialog();
}
