#include "game/profile/OwnPortrait.h"

#include "engine/ui/Image.h"
#include "game/profile/AvatarInfo.h"

void OwnPortrait::Enabled() {
    if (AvatarInfo::I) Object().Get<Image>()->picture = AvatarInfo::I->GetUserAvatar();
}
