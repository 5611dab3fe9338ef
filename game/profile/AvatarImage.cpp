/*
 * Puts a portrait on an image at once if it is known, and otherwise shows the default one until
 * AvatarInfo has an answer.
 */
#include "game/profile/AvatarImage.h"

#include "engine/ui/Image.h"
#include "game/profile/AvatarInfo.h"

AvatarImage& AvatarImage::On(Image& image) {
    const Ref<AvatarImage> found = image.Object().Get<AvatarImage>();
    return found ? *found : image.Object().Add<AvatarImage>();
}

void AvatarImage::Show(const std::string& playerId, const std::string& avatarId, const std::string& url) {
    if (!AvatarInfo::I) return;
    const Ref<Image> image = Object().Get<Image>();
    ++shown;
    image->picture = AvatarInfo::I->FindAvatar(playerId, avatarId, url);
    if (image->picture) return;
    image->picture = AvatarInfo::I->GetDefaultAvatar();
    // If A is number 1 and B has been shown as 2 meanwhile, A's late portrait compares 1 with 2
    // and is dropped.
    const auto take = [=, this, number = shown](Ref<Picture> portrait) {
        if (number == shown) image->picture = portrait;
    };
    AvatarInfo::I->ResolveAvatar(playerId, avatarId, url, {this, take});
}
