#include "game/social/friends/FriendPortrait.h"

#include "engine/ui/Image.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/profile/AvatarImage.h"
#include "game/services/Services.h"

// A photo is known by its address: the player's own game does not always know his friend's id.
void FriendPortrait::Enabled() {
    const ChallengeData& challenge = Services::Get<IDataService>()->Challenge();
    const std::string& url = challenge.avatarUrl;
    AvatarImage::On(*Object().Get<Image>()).Show(url, challenge.avatarId, url);
}
