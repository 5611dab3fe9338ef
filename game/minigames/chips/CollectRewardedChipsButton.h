#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

class Button;
class FreeChipsController;
class Image;

// One of the four videos that bring free chips. It has been watched, can be watched now, or waits for the one
// before it.
class CollectRewardedChipsButton : public Component {
public:
    void SetWatchable(bool isWatchable); // now, or no more
    void SetAvailableButNotActive();     // later

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void Press();
    void Show(bool isOpen, bool isTaken);

    Ref<FreeChipsController> freeChipsController;
    Ref<Button> button;
    int index = 0; // from 0

    // What is seen until it has been watched, and from then on.
    Ref<SceneObject> activeIconImage;
    Ref<SceneObject> passiveIconImage;
    Ref<SceneObject> collectText;
    Ref<SceneObject> collectedText;
    // And while it can be watched.
    Ref<SceneObject> backgroundGo;
    Ref<Image> chipsImage;
    Ref<Picture> chipsOn;
    Ref<Picture> chipsOff;
    Ref<Image> circleImage;
    Ref<Picture> circleOn;
    Ref<Picture> circleOff;
};
