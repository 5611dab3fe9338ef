#pragma once
#include "engine/scene/Component.h"

#include <vector>

class IDataService;

// Switches on what draws the player's attention to the free chips, while there are some for him.
class FreeChipsButtonAnimation : public Component {
public:
    void Fields(FieldList& f) override { f("animations", animations); }

protected:
    void Created() override;
    void Frame() override;

private:
    bool ShouldShowAnimation() const;

    std::vector<Ref<SceneObject>> animations;
    Ref<IDataService> dataService;
    bool isActive = true;
};
