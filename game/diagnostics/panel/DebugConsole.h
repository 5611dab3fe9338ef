#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <memory>
#include <string>
#include <vector>

// The developers' panel: a plain list of options by category, at the side of whatever scene there is. It
// leaves a tab behind when it is hidden.
class DebugConsole : public Component {
public:
    struct Option {
        std::string name;
        std::string category;
        Callback<> action;
    };
    using OptionContainer = std::shared_ptr<const std::vector<Option>>;

    Event<bool> OnPanelVisibilityChanged;

    void AddOptionContainer(const OptionContainer& container);
    void RemoveOptionContainer(const OptionContainer& container); // once, if it was added twice

    void ShowPanel() { SetPanelVisible(true); }
    void HidePanel() { SetPanelVisible(false); }

    void Fields(FieldList& f) override;

private:
    void SetPanelVisible(bool isNow);
    void ShowOptions();

    std::vector<OptionContainer> containers;

    Ref<SceneObject> panel;
    Ref<SceneObject> tab;
    Ref<SceneObject> exampleCategory;
};
