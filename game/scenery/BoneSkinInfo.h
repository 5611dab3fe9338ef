#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

#include <string>
#include <string_view>
#include <vector>

// One look that the tiles can have.
struct BoneSkinInfoData {
    std::string id;
    Ref<Picture> Preview;
    Ref<Picture> Upright; // a single tile
    std::string BoneTemplatePath;

    void Fields(FieldList& f);
};

// All looks that the tiles can have, and from which of them those on the table are made.
class BoneSkinInfo : public Component {
public:
    static inline Ref<BoneSkinInfo> I;

    const std::vector<BoneSkinInfoData>& Bones() const { return bones; }
    const BoneSkinInfoData* GetBoneSkinInfo(std::string_view id) const;

    Ref<Template> GetCurrentBoneTemplate();
    // False, and all stays as it is, if the game does not know this one.
    bool SetCurrentBoneSkin(std::string_view id);
    void ResetBoneInfo() { currentBone = nullptr; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    std::string defBonePath = "table/Bone";
    std::vector<BoneSkinInfoData> bones;

    std::string currentBonePath;
    Ref<Template> currentBone;
};
