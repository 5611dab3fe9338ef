#pragma once
#include "engine/scene/Component.h"

class IDataService;
class StarterPackAnimation;

// Offers the starter pack in the menu for some minutes, to those for whom the server has one. The time runs
// from when the menu is first there.
class StarterPackButton : public Component {
public:
    bool NeedShow() const;
    void OpenStarterPack();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Frame() override;

private:
    void Show(bool isNow);

    Ref<SceneObject> parent; // all that is seen
    Ref<StarterPackAnimation> animation;
    Ref<IDataService> dataService;
    bool isActivated = false;
};
