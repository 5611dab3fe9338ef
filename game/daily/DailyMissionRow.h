#pragma once
#include "engine/scene/SceneObject.h"

#include <string>

class ProgressBar;
class Text;
struct MissionDisplayConfig;

// One of the day's missions, in their window. What was gained since the player saw it last grows on its bar;
// a mission that this has completed is then ticked off.
class DailyMissionRow : public Component {
public:
    void Setup(const std::string& task, const std::string& reward, const MissionDisplayConfig& mission);

    void Fields(FieldList& f) override;

private:
    Routine ShowGain(float end, bool isCompleted);
    void TickOff();

    Ref<Text> txtTask;
    Ref<Text> txtProgress;
    Ref<Text> txtChipValue;
    Ref<ProgressBar> imgProgress;
    Ref<SceneObject> imgMark;
    Ref<SceneObject> panelLockMark;
};
