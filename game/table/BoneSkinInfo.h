#pragma once
#include "engine/scene/Component.h"

// The looks that tiles can have.
class BoneSkinInfo : public Component {
public:
    static inline Ref<BoneSkinInfo> I;

    // The next tile is made anew.
    void ResetBoneInfo();

protected:
    void Created() override;
};
