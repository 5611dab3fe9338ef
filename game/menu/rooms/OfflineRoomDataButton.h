#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/DominoMatchType.h"

#include <string>

class BigBlockBehavior;
class RoomPicture;

// A table at which a robot waits. It needs no server, costs nothing, and brings a few chips.
class OfflineRoomDataButton : public Component {
public:
    void StartMatchOffline();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowRoom() const;
    Routine TurnWheelOrShowAd();

    std::string sceneName;
    DominoMatchType dominoMatchType = DominoMatchType::AllFive;
    Ref<BigBlockBehavior> block;
    Ref<RoomPicture> picture;
};
