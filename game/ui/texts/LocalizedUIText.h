#pragma once
#include "engine/scene/Component.h"

#include <string>

// Shows a text in the player's language, also after that has changed.
//
//     <Text style="button"/><LocalizedUIText localizationKey="button_cancel"/>
class LocalizedUIText : public Component {
public:
    std::string localizationKey;
    bool uppercase = false;

    void ReinitializeLocalization(const std::string& newKey);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void Apply();
};
