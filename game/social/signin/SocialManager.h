#pragma once
#include "engine/scene/SceneObject.h"
#include "game/social/signin/SocialWrapperBase.h"

#include <string_view>
#include <vector>

// The ways to sign in that this phone has. They lie below its object.
class SocialManager : public Component {
public:
    static inline Ref<SocialManager> instance;

    bool IsWrapperAvaliable(std::string_view networkId) const {
        return static_cast<bool>(GetWrapper(networkId));
    }
    Ref<SocialWrapperBase> GetWrapper(std::string_view networkId) const;
    template<class T>
    Ref<T> GetWrapper() const {
        for (const Ref<SocialWrapperBase>& wrapper : wrappers) {
            if (T* found = dynamic_cast<T*>(wrapper.Get())) return found;
        }
        return nullptr;
    }

    // The name of the guest whom this phone knows. Empty if there was none.
    std::string GetGuestUserName() const;
    std::string GetGuestUserNameShort(int length) const;

    bool IsFacebookWrapper() const { return IsWrapperAvaliable("fb"); }
    bool IsFacebookWrapperActive() const;
    bool CanShowFacebookPopup() const { return IsFacebookWrapper() && !IsFacebookWrapperActive(); }
    bool CanShowFacebookPopupInStore() const;

    // With this provider, or else the one that the player has signed in with.
    void Share(const std::string& text, const std::string& url, std::string_view networkId = {});
    void GetFriends(const SocialWrapperBase::Friends& after, std::string_view networkId = {});

    // Signs out of everything.
    void DeleteData();

protected:
    void Created() override;

private:
    Ref<SocialWrapperBase> findCurrentWrapper() const;
    Ref<SocialWrapperBase> getWrapperOrCurrent(std::string_view networkId) const;

    std::vector<Ref<SocialWrapperBase>> wrappers;
};
