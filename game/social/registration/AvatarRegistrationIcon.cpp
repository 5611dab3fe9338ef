/*
 * Draws one portrait by its scale, darker when small, and shows or hides its circle. A press asks
 * the SnapScrolling above it to scroll there, so the icon has to lie within one.
 */
#include "game/social/registration/AvatarRegistrationIcon.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "game/social/registration/SnapScrolling.h"

#include <glm/common.hpp>

namespace {

constexpr float shade = 0.6f;
constexpr float scaleInShade = 0.8f;
constexpr float scaleInLight = 0.9f;

}

void AvatarRegistrationIcon::Fields(FieldList& f) {
    f("image", image);
    f("animator", animator);
    f.Action("Press", &AvatarRegistrationIcon::Press);
}

Ref<Picture> AvatarRegistrationIcon::Icon() const {
    return image->picture;
}

void AvatarRegistrationIcon::SetIcon(Ref<Picture> picture) {
    // Without a new picture the old one stays.
    if (picture) image->picture = picture;
}

void AvatarRegistrationIcon::SetSize(float scale) {
    Object().SetScale(scale);
    // Up to 0.8 the light is 0.6, from 0.9 on it is 1. A scale of 0.85 lies halfway and gives 0.8.
    const float light = glm::mix(shade, 1.0f, glm::smoothstep(scaleInShade, scaleInLight, scale));
    image->color = Color{light, light, light, 1};
}

void AvatarRegistrationIcon::AvatarCircleSetActive(bool value) {
    const std::string_view state = value ? "Show" : "Hide";
    // Fired only on a change, so it may be called again and again with the same value.
    if (animator->State() != state) animator->Fire(state);
}

void AvatarRegistrationIcon::Press() {
    Object().GetUp<SnapScrolling>()->ScrollTo(*this);
}
