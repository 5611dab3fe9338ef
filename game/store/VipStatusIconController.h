#pragma once
#include "engine/scene/SceneObject.h"

class UserData;

// Marks the player in the menu as a VIP while he is one.
class VipStatusIconController : public Component {
public:
    void CheckVipStatus(const UserData& user);

    void Fields(FieldList& f) override { f("vipPanel", vipPanel); }

protected:
    void Enabled() override;

private:
    Ref<SceneObject> vipPanel;
};
