/*
 * Prepares a page by its type: the portraits are set up anew, and for the other type the tabs go
 * back to the first, so the object must carry the matching component.
 */
#include "game/profile/screen/PlayerScreenSubPageBehavior.h"

#include "game/profile/screen/PlayerAvatarPage.h"
#include "game/profile/screen/TabPlayerInfoContainer.h"

void PlayerScreenSubPageBehavior::Prepare() {
    if (pageType == SubPageType::Avatars) {
        Object().Get<PlayerAvatarPage>()->Init();
    } else {
        Object().Get<TabPlayerInfoContainer>()->Prepare();
    }
}
