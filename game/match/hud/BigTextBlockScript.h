#pragma once
#include "engine/scene/Component.h"
#include "game/ui/sound/SoundEffectType.h"

class GroupOpacity;

// A banner across the whole table: who passes, how a round has ended, who has won the match.
class BigTextBlockScript : public Component {
public:
    // Comes, can be read, and goes. The server waits for no more than a second.
    Routine Play();

    void Fields(FieldList& f) override;

private:
    Ref<GroupOpacity> opacity;
    Ref<SceneObject> words;
    SoundEffectType sound = SoundEffectType::Pass;
};
