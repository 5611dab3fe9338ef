#pragma once
#include "engine/scene/SceneObject.h"
#include "game/social/SocialWrapperBase.h"

#include <string_view>
#include <vector>

// The ways to sign in that this phone has. They lie below its object.
class SocialManager : public Component {
public:
    static inline Ref<SocialManager> instance;

    Ref<SocialWrapperBase> GetWrapper(std::string_view networkId) const;
    template<class T>
    Ref<T> GetWrapper() const {
        for (const Ref<SocialWrapperBase>& wrapper : wrappers) {
            if (T* found = dynamic_cast<T*>(wrapper.Get())) return found;
        }
        return nullptr;
    }
    bool IsFacebookWrapperActive() const;

    // Signs out of everything.
    void DeleteData();

protected:
    void Created() override;

private:
    std::vector<Ref<SocialWrapperBase>> wrappers;
};
