#pragma once
#include "engine/scene/SceneObject.h"
#include "game/menu/SettingsTabData.h"

#include <string>
#include <string_view>
#include <vector>

class IDataService;
class ScrollArea;
class TabSettingsPageBehavior;
class Text;
class ToggleGroup;
class ToggleSlider;

// The settings: what can be switched on and off, the language, the game's documents, and what becomes of the
// account. Each change holds at once.
class SettingsWindow : public Component, public ISettingsTabs {
public:
    void TabButtonPress(SettingsTabType type) override;

    void StartTutorial(); // how to play
    void PressLanguage();
    void ShowPoliciesPage();
    void ShowProblemWindow();
    void Logout();
    void DeleteAccount();

    // What a player writes to us begins with this. The token is that of his phone's messages.
    std::string EmailBody(std::string_view token) const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    struct Option;
    static const std::vector<Option> options;

    // A tab's page, in the order of the tabs.
    struct Page {
        SettingsTabType type = SettingsTabType::Options;
        Ref<TabSettingsPageBehavior> page;

        void Fields(FieldList& f);
    };

    void ShowOptions();
    void StoreOptions(bool);
    void ShowTexts();
    void ShowTab(int index);
    Routine WriteToSupport();

    Ref<ToggleSlider> soundToggle;
    Ref<ToggleSlider> musicToggle;
    Ref<ToggleSlider> autoSortToggle;
    Ref<ToggleSlider> automaticDrawToggle;
    Ref<ToggleSlider> boardCountToggle;
    Ref<ToggleSlider> looseFormationToggle;
    Ref<ToggleSlider> hintsToggle;
    Ref<Text> buildVersion;
    Ref<Text> language;
    Ref<SceneObject> title;
    Ref<SceneObject> privacyPolicy; // a page, as the next one
    Ref<SceneObject> termsOfService;
    Ref<ToggleGroup> tabs;
    std::vector<Page> datas;
    std::size_t current = 0;
    std::string supportAddress;
    Ref<IDataService> dataService;
};
