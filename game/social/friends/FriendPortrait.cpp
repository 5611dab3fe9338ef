#include "game/social/friends/FriendPortrait.h"

#include "engine/ui/Image.h"
#include "game/core/Services.h"
#include "game/data/ChallengeData.h"
#include "game/data/IDataService.h"
#include "game/profile/AvatarImage.h"

void FriendPortrait::Enabled() {
    const ChallengeData& challenge = Services::Get<IDataService>()->Challenge();
    AvatarImage::On(*Object().Get<Image>())
        .Show(challenge.avatarUrl, challenge.avatarId,
              challenge.avatarUrl); // a photo is known by its address
}
