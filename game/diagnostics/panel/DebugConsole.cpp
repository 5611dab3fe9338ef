/*
 * Keeps the option containers that others add, and shows their options as buttons grouped by
 * category. Each change of the containers builds all the rows anew: Sort groups the options, and
 * nested rows show the categories and their options. The panel and its tab take turns, and
 * listeners hear of each change between them.
 */
#include "game/diagnostics/panel/DebugConsole.h"

#include "engine/ui/Button.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"

#include <algorithm>

namespace {

struct Category {
    std::string name;
    std::vector<DebugConsole::Option> options;
};

// In the order in which their first options were added.
std::vector<Category> Sort(const std::vector<DebugConsole::OptionContainer>& containers) {
    std::vector<Category> categories;
    for (const DebugConsole::OptionContainer& container : containers) {
        for (const DebugConsole::Option& option : *container) {
            // Categories are matched by their exact name. Options of the categories A, B, A give A
            // with the first and third, then B with the second.
            auto category = std::ranges::find(categories, option.category, &Category::name);
            if (category == categories.end()) category = categories.insert(category, {option.category, {}});
            category->options.push_back(option);
        }
    }
    return categories;
}

// Does what its button says.
class ChoosesOption : public Component {
public:
    Callback<> action;

    void Choose() { action(); }
};

void ShowOption(SceneObject& row, const DebugConsole::Option& option) {
    row.GetDown<Text>(true)->text = option.name;
    // The chooser sits on the row itself, so the button's listener goes when the row does.
    ChoosesOption& chooser = row.Add<ChoosesOption>();
    chooser.action = option.action;
    row.Get<Button>()->OnClick.Add(&chooser, &ChoosesOption::Choose);
}

}

void DebugConsole::Fields(FieldList& f) {
    f("panel", panel);
    f("tab", tab);
    f("exampleCategory", exampleCategory);
    f.Action("ShowPanel", &DebugConsole::ShowPanel);
    f.Action("HidePanel", &DebugConsole::HidePanel);
}

void DebugConsole::AddOptionContainer(const OptionContainer& container) {
    containers.push_back(container);
    ShowOptions();
}

void DebugConsole::RemoveOptionContainer(const OptionContainer& container) {
    // Compares the pointers, not the options: whoever wants to remove a container must keep the
    // one it added.
    const auto found = std::ranges::find(containers, container);
    if (found == containers.end()) return;
    containers.erase(found);
    ShowOptions();
}

void DebugConsole::SetPanelVisible(bool isNow) {
    // Asking for the present state does nothing, so listeners are told of real changes only.
    if (isNow == panel->IsActive()) return;
    panel->SetActive(isNow);
    tab->SetActive(!isNow);
    OnPanelVisibilityChanged.Raise(isNow);
}

void DebugConsole::ShowOptions() {
    // ShowOption adds a chooser and a listener to its row each time. A row used again would have
    // both the old and the new one.
    MakeRows(*exampleCategory, 0); // their buttons know the old options
    ShowRows(Sort(containers), *exampleCategory, [](SceneObject& shown, const Category& category) {
        shown.Find("title")->Get<Text>()->text = category.name;
        ShowRows(category.options, *shown.Find("options/option"), &ShowOption);
    });
}
