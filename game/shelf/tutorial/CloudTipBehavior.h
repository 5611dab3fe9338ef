#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Button;
class FreechipsCloudTip;
class RoomScrollCloudTip;
class StoreCloudTip;

// The menu's tips for new players. It may ask for them at any time, but none is shown at present.
class CloudTipBehavior : public Component {
public:
    Event<> OnShowTip;
    Event<> OnHideTip;

    void ShowRoomscrollTip() {}
    void ShowFreechipsTip() {}
    void ShowStoreTip() {}
    void HideTip(); // the player has tapped beside it

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<RoomScrollCloudTip> roomScrollTip;
    Ref<FreechipsCloudTip> freechipsTip;
    Ref<StoreCloudTip> storeTip;
    Ref<Button> blockPanel; // over the whole screen
};
