#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/rooms/SceneType.h"

class Image;

// The cloth of the room that a player is about to enter, behind the search for his opponents.
class MatchmakingWindowBackground : public Component {
public:
    void ShowBackground() { Object().SetActive(true); }
    void HideBackground() { Object().SetActive(false); }
    void SetupImageBySceneType(SceneType sceneType);

    void Fields(FieldList& f) override;

private:
    Ref<Image> backgroundImage;
};
