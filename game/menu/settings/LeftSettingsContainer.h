#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/SceneObject.h"

#include <vector>

class Image;
class Panel;

// A button of the column at the left of the settings.
class LeftContainerButton : public Component {
public:
    virtual bool ShouldBeDisplayed() const { return Object().IsActive(); }

    void SetColors(Color backColor, Color iconColor);

    void Fields(FieldList& f) override;

private:
    Ref<Panel> back; // of the icon
    Ref<Image> icon;
};

struct OptionButtonColorConfig {
    Color backColor;
    Color iconColor;

    void Fields(FieldList& f);
};

// Gives them one colour after the other, whichever of them are seen.
class LeftSettingsContainer : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    std::vector<OptionButtonColorConfig> colorConfigs;
    std::vector<Ref<LeftContainerButton>> buttons;
};
