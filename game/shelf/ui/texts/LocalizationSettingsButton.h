#pragma once
#include "engine/scene/Component.h"

class Text;

// Tells the present language in the settings, and opens the choice of languages.
class LocalizationSettingsButton : public Component {
public:
    Ref<Text> languageText;

    void Press();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void Refresh();
};
