#pragma once
#include "engine/ui/Window.h"

#include <vector>

class Button;
class DailyMissionRow;
class Text;

// The day's missions, how far the player has come with each, and what it brings. The server pays that by
// itself: collecting only closes the window.
class DailyMissionsView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Text> txtDailyMission;
    Ref<Button> bttnClaim; // in place of the other one, if a mission has just been completed
    Ref<Button> bttnClose;
    std::vector<Ref<DailyMissionRow>> rows;
};
