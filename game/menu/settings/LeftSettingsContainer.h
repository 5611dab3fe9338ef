#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <vector>

class Image;
class Panel;
class UISocialAuth;

enum class ButtonType : std::uint8_t {
    Facebook,
    GameCenter,
    GooglePlay,
    TechSupport,
    Tutorial,
    LogOut,
    Policies,
    FAQ,
    Apple = 9,
    DeleteAccount = 10,
};

// A button of the column at the left of the settings.
class LeftContainerButton : public Component {
public:
    virtual bool ShouldBeDisplayed() const { return Object().IsActive(); }

    ButtonType GetButtonType() const { return buttonType; }
    void SetColors(Color backColor, Color iconColor);

    void Fields(FieldList& f) override;

private:
    ButtonType buttonType = ButtonType::TechSupport;
    Ref<Panel> back; // of the icon
    Ref<Image> icon;
};

// Signs in. It is seen only where the player can do so, and has not yet.
class SocialButton : public LeftContainerButton {
public:
    bool ShouldBeDisplayed() const override;

    void Fields(FieldList& f) override;

private:
    Ref<UISocialAuth> socialButton;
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
