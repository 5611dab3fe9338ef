/*
 * Turns push notifications into calls on the game: offers of new rooms, challenges, withdrawn
 * challenges and rewards. IsApplicable looks for a key in the notification's data, and Handle then
 * reads the value under that same key, so Handle counts on the test having been made. The results
 * go to the network service or the reward manager.
 */
#include "game/social/online/processors/PushProcessors.h"

#include "engine/services/ISignIn.h"
#include "engine/text/Log.h"
#include "game/data/goods/RewardHelper.h"
#include "game/net/NetworkService.h"
#include "game/rewards/RewardManager.h"
#include "game/services/Services.h"
#include "game/store/offers/NewRoomsOfferManager.h"

#include <limits>

namespace {

// Shared by the test and by Handle, so both look at the same entry.
constexpr std::string_view newRoomsKey = "newRoomsOfferDescription";

}

// --- New rooms

bool NewRoomsOfferProcessor::IsApplicable(const INotification& notification) const {
    return notification.Has(newRoomsKey);
}

void NewRoomsOfferProcessor::Handle(const INotification& notification) {
    // The network service hears of the offer only if SetOffer returns true.
    if (NewRoomsOfferManager::SetOffer(notification.Value(newRoomsKey)))
        Services::Get<NetworkService>()->OnNewRoomsOfferHandler();
}

// --- A match with a friend

bool ChallengeFriendProcessor::IsApplicable(const INotification& notification) const {
    // The sign-in is asked for when the notification arrives; without "fb" it is declined even
    // though the key is there.
    return notification.Has(challengeDescriptionKey) && Services::Get<ISignIn>()->Present("fb");
}

void ChallengeFriendProcessor::Handle(const INotification& notification) {
    const std::string challenge = notification.Value(challengeDescriptionKey);
    Services::Get<NetworkService>()->OnChallengeFriendReceivedHandler(challenge);
}

void ChallengeFriendProcessor::Handle(const Uri& link) {
    Log::Error("Handle Uri not implemented URI: {}", link.Text());
}

void ServerMessageProcessor::Handle(const INotification& notification) {
    Log::Info("[ServerMessageProcess] - Process notification: {}", notification.ToString());
    const std::string event = notification.Value(eventKey);
    // IsApplicable has only checked that there is an event, so its value is sorted out here.
    // "challengeLeft" with the name "Ana" reports "Ana"; without a name it ends silently, and
    // other events are just logged.
    if (event != "challengeLeft") {
        Log::Info("[ServerMessageProcess] - Coudn't find processor for event: {}", event);
    } else if (notification.Has(friendNameKey)) {
        const std::string name = notification.Value(friendNameKey);
        Services::Get<NetworkService>()->OnChallengeLeftReceivedHandler(name);
    }
}

// --- A reward

LocalNotificationRewardProcessor::LocalNotificationRewardProcessor(std::string_view path)
    : ScriptableProcessor(path, std::numeric_limits<int>::max()) {}

void LocalNotificationRewardProcessor::Handle(const INotification& notification) {
    // None means that the bonus held no reward that could be read, and then nothing is claimed.
    const std::optional<Reward> reward =
        RewardHelper::FromLinkBonus(Json::Parse(notification.Value(bonusKey)));
    if (reward) RewardManager::ClaimReward(*reward, true);
}
