/*
 * Copies the player's avatar into the image on the same object, when enabled and at each
 * OnAvatarUpdated.
 */
#include "game/profile/OwnPortrait.h"

#include "engine/ui/Image.h"
#include "game/profile/AvatarInfo.h"

void OwnPortrait::Enabled() {
    if (!AvatarInfo::I) return;
    AvatarInfo::OnAvatarUpdated.AddForNow(this, &OwnPortrait::Show);
    Show();
}

void OwnPortrait::Show() {
    Object().Get<Image>()->picture = AvatarInfo::I->GetUserAvatar();
}
