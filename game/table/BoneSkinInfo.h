#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

// Knows from what the tiles on the table are made.
class BoneSkinInfo : public Component {
public:
    static inline Ref<BoneSkinInfo> I;

    Ref<Template> BoneTemplate();
    void ResetBoneInfo();

protected:
    void Created() override;

private:
    Ref<Template> boneTemplate;
};
