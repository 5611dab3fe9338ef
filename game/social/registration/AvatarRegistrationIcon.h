#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"

#include <string>

class Animator;
class Image;

// One of the portraits that a new player chooses from.
class AvatarRegistrationIcon : public Component {
public:
    std::string ID;

    Ref<Picture> Icon() const;
    void SetIcon(Ref<Picture> picture);

    void SetSize(float scale); // small ones lie in the shade
    void AvatarCircleSetActive(bool value);
    void Press(); // brings it into the middle

    void Fields(FieldList& f) override;

private:
    Ref<Image> image;
    Ref<Animator> animator;
};
