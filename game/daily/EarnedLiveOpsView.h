#pragma once
#include "engine/ui/Window.h"

class Button;
class Image;
class Text;

// Tells what the bonus of the day has added to a prize. The player has it already.
class EarnedLiveOpsView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Text> txtSpecialEvent;
    Ref<Text> txtRewardEarned;
    Ref<Text> txtBonusValue;
    Ref<Button> bttnClaim;
    Ref<Image> icon;
};
