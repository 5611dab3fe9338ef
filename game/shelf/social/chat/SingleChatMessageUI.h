#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

#include <string>

class Animator;
class Image;
class Text;

// A bubble for a message or a picture that stands by itself, with the portrait of whoever says it.
class SingleChatMessageUI : public Component {
public:
    // The key of a text. The picture shows where there is none.
    void Init(const std::string& message, Ref<Picture> sprite, Ref<Picture> avatar);
    void Hide();

    void Fields(FieldList& f) override;

private:
    Ref<Text> textContent;
    Ref<Image> imageContent;
    Ref<Image> avatarImage;
    Ref<Animator> bubbleAnimator;
    Handle hiding;
};
