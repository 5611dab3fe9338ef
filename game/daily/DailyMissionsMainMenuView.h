#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/WindowType.h"

class Button;
class IDataService;
class NetworkService;
class PlayerData;
class ProgressBar;
class WindowService;

// Leads from the menu to the missions of the day, and shows how many of them are done.
class DailyMissionsMainMenuView : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowOn(WindowType screen);
    void RefreshBar();
    void OpenMissions();
    void TakePlayer(const PlayerData& player);
    Routine FetchMissions();

    Ref<Button> bttnOpenMissions;
    Ref<ProgressBar> slider;
    Ref<SceneObject> panelProgress;
    Ref<SceneObject> panelComplete;
    Ref<SceneObject> panelAll;
    Ref<WindowService> windowService;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    bool isEnabled = false; // each new profile then brings it up, whatever the screen
};
