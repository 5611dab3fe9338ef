#pragma once
#include "engine/scene/SceneObject.h"

class Button;
class IDataService;
class UserData;

// Keeps a room for VIPs. Everybody else finds a lock on it, and a button that tells how to become one.
class RoomBlockVipStatusBlocker : public Component {
public:
    void CheckForVip();
    void Activate();
    void Deactivate();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void TakeUser(const UserData&) { CheckForVip(); }
    void Unlock();

    Ref<SceneObject> panelBlock;
    Ref<Button> bttnUnlock;
    Ref<Button> originalBttn; // the one that begins the match
    Ref<IDataService> dataService;
};
