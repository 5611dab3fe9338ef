#pragma once
#include "engine/scene/Component.h"
#include "game/data/rooms/SceneType.h"
#include "game/ui/sound/MusicType.h"

#include <vector>

// Which music belongs to which room.
class MusicRoomConverter : public Component {
public:
    struct Matching {
        SceneType key = SceneType::ZozudoRuvizi;
        MusicType value = MusicType::ZozudoRuvizi;

        void Fields(FieldList& f);
    };

    // A room without music of its own has that of the first room.
    MusicType GetMusicTypeBySceneType(SceneType value) const;

    void Fields(FieldList& f) override;

private:
    std::vector<Matching> sceneToMusicList;
};
