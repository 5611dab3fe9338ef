#pragma once
#include "engine/scene/SceneObject.h"

class UserData;

// The player's plate at the top of the menu. It leads to his own screen, and marks VIPs.
class PlayerInfoButtonBehavior : public Component {
public:
    void Press();
    void SetupVipStatus(const UserData& userData);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    Ref<SceneObject> playerScreenWindow;
    Ref<SceneObject> panelVip; // not everywhere
};
