/*
 * Gathers the sign-in wrappers below its object once, at creation, and keeps those that report
 * themselves available. Later lookups by network id or by type search this list in order and give
 * null where nothing fits.
 */
#include "game/social/SocialManager.h"

#include "game/social/FacebookWrapper.h"

void SocialManager::Created() {
    instance = this;
    wrappers = Object().GetAllDown<SocialWrapperBase>(true); // they become active after it
    std::erase_if(wrappers, [](const Ref<SocialWrapperBase>& wrapper) { return !wrapper->IsAvailable(); });
}

Ref<SocialWrapperBase> SocialManager::GetWrapper(std::string_view networkId) const {
    for (const Ref<SocialWrapperBase>& wrapper : wrappers) {
        if (wrapper && wrapper->NetworkId() == networkId) return wrapper;
    }
    return nullptr;
}

bool SocialManager::IsFacebookWrapperActive() const {
    const Ref<FacebookWrapper> facebook = GetWrapper<FacebookWrapper>();
    return facebook && facebook->IsActive();
}

void SocialManager::DeleteData() {
    // Shared by all wrappers, so it goes once, even where the list is empty.
    SocialWrapperBase::DeleteInternal();
    for (const Ref<SocialWrapperBase>& wrapper : wrappers) {
        if (wrapper) wrapper->DeleteData();
    }
}
