#include "game/profile/AvatarInfo.h"

#include "engine/scene/SceneObject.h"
#include "engine/store/Preferences.h"

#include <algorithm>

namespace {

constexpr std::string_view idKey = "AvatarInfo.id";
constexpr std::string_view pathKey = "AvatarInfo.path";

}

void AvatarInfoData::Fields(FieldList& f) {
    f("id", id);
    f("path", path);
    f("sprite", sprite);
}

void AvatarInfo::Fields(FieldList& f) {
    f("avatars", avatars);
    f("defaultAvatar", defaultAvatar);
}

void AvatarInfo::Created() {
    if (I) {
        Object().Destroy();
        return;
    }
    I = this;
    SetUserAvatar(Preferences::Text(idKey));
}

Ref<Picture> AvatarInfo::PictureOf(std::string_view id) const {
    const auto found = std::ranges::find(avatars, id, &AvatarInfoData::id);
    return found != avatars.end() ? found->sprite : defaultAvatar;
}

void AvatarInfo::SetUserAvatar(std::string_view id) {
    const auto found = std::ranges::find(avatars, id, &AvatarInfoData::id);
    userAvatarData =
        found != avatars.end() ? *found : AvatarInfoData{std::string(defaultAvatarId), {}, defaultAvatar};
    Preferences::SetText(idKey, userAvatarData.id);
    Preferences::SetText(pathKey, userAvatarData.path);
}
