#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

class Image;
class Panel;

// The portrait of a seat at which a player is sought: one wipes over the last until somebody has come.
class MatchmakingAnimatedAvatar : public Component {
public:
    void StartSearch(float delay = 0);
    // Wipes over to whoever has come, and rests.
    void AnimateToFinal(Ref<Picture> portrait);
    // Of a player who isn't there.
    void SetDimmed(bool isDimmed);

    void Fields(FieldList& f) override;

protected:
    void Disabled() override;

private:
    Routine Search(float delay);
    Routine Finish(Ref<Picture> portrait);
    Routine WipeTo(Ref<Picture> portrait);
    void Keep(Ref<Picture> portrait);

    Ref<Image> last;
    Ref<Image> next;
    Ref<SceneObject> edge; // the line that wipes
    Ref<Panel> ring;
    Handle animation;
};
