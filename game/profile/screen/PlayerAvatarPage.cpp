/*
 * Fills the page with the player's avatars, followed by those of the game that he still lacks.
 * Init works out both lists, has MakeElements add what is missing and reuses the elements it
 * already has. A press on an owned avatar goes to the server, and one on a locked avatar opens the
 * store.
 */
#include "game/profile/screen/PlayerAvatarPage.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/net/NetworkService.h"
#include "game/profile/AvatarInfo.h"
#include "game/profile/screen/BonesContainerBehavior.h"
#include "game/profile/screen/PlayerAvatarPageElement.h"
#include "game/services/Services.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

namespace {

// That come with the game and that he hasn't got yet.
std::vector<std::string> LockedAvatars(const std::vector<PlayerAvatarsData>& owned) {
    std::vector<std::string> locked;
    for (const AvatarInfoData& avatar : AvatarInfo::I->avatars) {
        if (std::ranges::find(owned, avatar.id, &PlayerAvatarsData::_id) == owned.end())
            locked.push_back(avatar.id);
    }
    return locked;
}

}

void PlayerAvatarPage::Fields(FieldList& f) {
    f("avatarContainer", avatarContainer);
    f("squareCell", squareCell);
    f("avatarBlockTemplate", avatarBlockTemplate);
    f("storeBlock", storeBlock);
    f("count", count);
    f.Action("OpenAvatarStorePage", &PlayerAvatarPage::OpenAvatarStorePage);
}

void PlayerAvatarPage::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    // Only a square screen changes the cell; others keep that of the grid.
    if (BonesContainerBehavior::IsSquareScreen()) avatarContainer->Get<Grid>()->cell = squareCell;
}

void PlayerAvatarPage::Enabled() {
    AvatarInfo::OnAvatarUpdated.AddForNow(this, &PlayerAvatarPage::UpdateAvatar);
    // Puts the container back to its start, wherever it was scrolled to before.
    avatarContainer->SetOffset({0, 0});
}

void PlayerAvatarPage::Init() {
    const std::vector<PlayerAvatarsData>& owned = dataService->Player().avatars;
    const std::vector<std::string> locked = LockedAvatars(owned);
    // Has to come before the loop, which gives each avatar an element that already exists.
    MakeElements(owned.size() + locked.size());
    for (std::size_t i = 0; i < elements.size(); ++i) {
        // Elements left from a longer list are switched off and kept for later.
        const bool isShown = i < owned.size() + locked.size();
        elements[i]->Object().SetActive(isShown);
        if (i < owned.size()) {
            elements[i]->Init(owned[i]);
        } else if (isShown) {
            // The locked ones start where the owned ones end: with 7 owned, element 9 shows
            // locked[2].
            elements[i]->InitLocked(locked[i - owned.size()]);
        }
    }
    const std::size_t all = AvatarInfo::I->avatars.size();
    // Counts what isn't locked instead of what is owned, because the player may have avatars that
    // are not in AvatarInfo. With 20 in the game, 15 of them locked and 7 owned, it shows 5 / 20.
    // The first number can't exceed the second.
    count->Print("{} / {}", all - locked.size(), all);
}

// Only adds elements and takes none away. The events are connected once, when an element is made,
// so that filling it again doesn't make one press count twice.
void PlayerAvatarPage::MakeElements(std::size_t wanted) {
    while (elements.size() < wanted) {
        PlayerAvatarPageElement& element =
            *avatarBlockTemplate->Copy(avatarContainer).Get<PlayerAvatarPageElement>();
        element.OnPress.Add(this, &PlayerAvatarPage::SetAvatar);
        element.OnLockedPress.Add(this, &PlayerAvatarPage::OpenAvatarStorePage);
        elements.emplace_back(&element);
    }
    // The copies are added to the container after it, so it is moved behind them again.
    storeBlock->SetLast();
}

void PlayerAvatarPage::SetAvatar(const PlayerAvatarsData& avatar) {
    SoundManager::PlayOneShot(SoundEffectType::AvatarChanged);
    networkService->SetActiveAvatar(avatar._id);
}

// Serves the page's own action as well as presses on locked avatars. The second argument is the
// window to which the store leads back, here the avatars and not the player's main screen.
void PlayerAvatarPage::OpenAvatarStorePage() {
    MainMenuManager::I->info->OpenStore(StoreSubPageBehavior::SubPageType::Avatars,
                                        WindowType::PlayerInfoAvatars);
}
