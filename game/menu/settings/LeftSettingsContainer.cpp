/*
 * Hands the colour configs to the settings buttons each time the column is enabled, skipping
 * hidden ones so that no colour is lost on them.
 */
#include "game/menu/settings/LeftSettingsContainer.h"

#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "game/social/signin/UISocialAuth.h"

void LeftContainerButton::Fields(FieldList& f) {
    f("buttonType", buttonType);
    f("back", back);
    f("icon", icon);
}

void LeftContainerButton::SetColors(Color backColor, Color iconColor) {
    // Equal ends make the back plain.
    back->style.top = back->style.bottom = backColor;
    icon->color = iconColor;
}

void SocialButton::Fields(FieldList& f) {
    LeftContainerButton::Fields(f);
    f("socialButton", socialButton);
}

bool SocialButton::ShouldBeDisplayed() const {
    return socialButton->ShouldBeDisplayed();
}

void OptionButtonColorConfig::Fields(FieldList& f) {
    f("backColor", backColor);
    f("iconColor", iconColor);
}

void LeftSettingsContainer::Fields(FieldList& f) {
    f("colorConfigs", colorConfigs);
    f("buttons", buttons);
}

void LeftSettingsContainer::Enabled() {
    auto colors = colorConfigs.begin();
    for (const Ref<LeftContainerButton>& button : buttons) {
        // More visible buttons than colours leave the rest as they are.
        if (colors == colorConfigs.end()) return;
        // With the second of three buttons hidden, the third takes the second colour.
        if (!button->ShouldBeDisplayed()) continue;
        button->SetColors(colors->backColor, colors->iconColor);
        ++colors;
    }
}
