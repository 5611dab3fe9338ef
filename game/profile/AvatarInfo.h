#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

struct AvatarInfoData {
    std::string id;
    std::string path; // where a downloaded one came from
    Ref<Picture> sprite;

    void Fields(FieldList& f);
};

// The avatars that came with the game, and the one that the player has.
class AvatarInfo : public Component {
public:
    static constexpr std::string_view defaultAvatarId = "__default__";
    static inline Ref<AvatarInfo> I;

    std::vector<AvatarInfoData> avatars;
    Ref<Picture> defaultAvatar;

    // The default one for an id that the game does not know.
    Ref<Picture> PictureOf(std::string_view id) const;

    const std::string& GetUserAvatarId() const { return userAvatarData.id; }
    void SetUserAvatar(std::string_view id);
    Ref<Picture> GetUserAvatar() const { return userAvatarData.sprite; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    AvatarInfoData userAvatarData;
};
