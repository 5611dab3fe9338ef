/*
 * Collects the sign-in wrappers that lie below its object, keeps the available ones, and looks
 * them up by network id or by type. Share and GetFriends go to the wrapper with the given id, or
 * else to the first active one, and do nothing if there is neither. The list is filled in Created,
 * so a lookup made before it finds nothing.
 */
#include "game/social/signin/SocialManager.h"

#include "game/basics/StringExtensions.h"
#include "game/social/signin/FacebookWrapper.h"
#include "game/social/signin/GuestWrapper.h"

#include <algorithm>

void SocialManager::Created() {
    instance = this;
    wrappers = Object().GetAllDown<SocialWrapperBase>(true); // they become active after it
    // Availability is asked just this once: a wrapper that becomes available later stays out of
    // the list.
    std::erase_if(wrappers, [](const Ref<SocialWrapperBase>& wrapper) { return !wrapper->IsAvailable(); });
}

Ref<SocialWrapperBase> SocialManager::GetWrapper(std::string_view networkId) const {
    for (const Ref<SocialWrapperBase>& wrapper : wrappers) {
        if (wrapper && wrapper->NetworkId() == networkId) return wrapper;
    }
    return nullptr;
}

std::string SocialManager::GetGuestUserName() const {
    // Without a guest wrapper in the list the name is empty, even if one is stored.
    return GetWrapper<GuestWrapper>() ? GuestWrapper::GetStoredUserName() : "";
}

std::string SocialManager::GetGuestUserNameShort(int length) const {
    return StringExtensions::TrimWithDots(GetGuestUserName(), length);
}

bool SocialManager::IsFacebookWrapperActive() const {
    const Ref<FacebookWrapper> facebook = GetWrapper<FacebookWrapper>();
    return facebook && facebook->IsActive();
}

bool SocialManager::CanShowFacebookPopupInStore() const {
    const Ref<GuestWrapper> guest = GetWrapper<GuestWrapper>();
    return guest && guest->IsActive() && CanShowFacebookPopup();
}

Ref<SocialWrapperBase> SocialManager::findCurrentWrapper() const {
    const auto isActive = [](const Ref<SocialWrapperBase>& wrapper) {
        return wrapper && wrapper->IsActive();
    };
    // If several are active, the first in the list wins.
    const auto found = std::ranges::find_if(wrappers, isActive);
    return found == wrappers.end() ? nullptr : *found;
}

Ref<SocialWrapperBase> SocialManager::getWrapperOrCurrent(std::string_view networkId) const {
    const Ref<SocialWrapperBase> wrapper = GetWrapper(networkId);
    // An id that matches no wrapper is no error: if "tw" is not in the list, its text goes to
    // whichever wrapper is active.
    return wrapper ? wrapper : findCurrentWrapper();
}

void SocialManager::Share(const std::string& text, const std::string& url, std::string_view networkId) {
    if (const Ref<SocialWrapperBase> wrapper = getWrapperOrCurrent(networkId)) wrapper->Share(text, url);
}

void SocialManager::GetFriends(const SocialWrapperBase::Friends& after, std::string_view networkId) {
    if (const Ref<SocialWrapperBase> wrapper = getWrapperOrCurrent(networkId)) wrapper->GetFriends(after);
}

void SocialManager::DeleteData() {
    // The part common to all goes once, then each wrapper in the list deletes its own. Those
    // dropped in Created are not reached.
    SocialWrapperBase::DeleteInternal();
    for (const Ref<SocialWrapperBase>& wrapper : wrappers) {
        if (wrapper) wrapper->DeleteData();
    }
}
