#pragma once
#include "engine/scene/Component.h"

class IDataService;
class LocalizationStack;
class Text;
class Toggle;

// One of the languages to choose from. It is on while the game speaks it.
class LocalizationToggleUI : public Component {
public:
    Ref<Toggle> toggle;
    Ref<LocalizationStack> targetStack;
    Ref<Text> languageText;

    void OnValueChangedHandler(bool isOn);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void Refresh();

    Ref<IDataService> dataService;
};
