#pragma once
#include "engine/ui/Window.h"
#include "game/daily/TodayLiveOpsViewModel.h"

class Button;
class Image;
class Text;

// Tells which bonus the day has, and counts down to its end. Opened once a day when the game starts, and from
// its icon in the menu.
class TodayLiveOpsView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Routine CountDown(std::string text, Clock::Utc end);

    Ref<Text> txtSpecialEvent;
    Ref<Text> txtForALimitedTime;
    Ref<Text> txtBonusValue;
    Ref<Text> txtEveryMatch;
    Ref<Text> txtEventEndsIn;
    Ref<Button> bttnClose;
    Ref<Image> picture;
    std::vector<Ref<Image>> around;
};
