#pragma once
#include "engine/scene/Event.h"
#include "game/data/player/RingData.h"
#include "game/profile/items/ItemBlockElement.h"

#include <cstdint>
#include <string>

class Image;
class LocalizedUIText;
class RoomPicture;

enum class RingBlockElementState : std::int32_t { UnAvaliable, Avaliable, Selected };

// A ring in the window of all rings, on the cloth of its room.
class RingBlockElement : public ItemBlockElement {
public:
    Event<const RingData&> OnSelectRing; // the player wants to wear it
    Event<const RingData&> OnClick;      // he wants to know more of it

    void Init(const RingData& newData, bool isAvaliable, bool isActiveRing);
    void Press() override;

    const std::string& RingId() const { return data._id; }
    Ref<SceneObject> GetPointForDescription() const { return pointForDescription; }
    RingBlockElementState State() const { return state; }
    void SetState(RingBlockElementState newState);

    void Fields(FieldList& f) override;

private:
    void InitData(const RingData& newData);
    void SetAvaliable(bool isAvaliable);

    Ref<SceneObject> pointForDescription;
    Ref<Image> icon;
    Ref<RoomPicture> room;
    Ref<LocalizedUIText> txtName;
    Ref<SceneObject> halo; // while he wears it
    Ref<SceneObject> lock;
    RingData data;
    RingBlockElementState state = RingBlockElementState::UnAvaliable;
};
