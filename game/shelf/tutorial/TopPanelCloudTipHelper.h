#pragma once
#include "game/shelf/tutorial/CloudTip.h"

class Button;
class Image;

// A part of the top bar that a tip speaks of: it gets a ground of its own, and what beside it could be
// pressed rests.
class TopPanelCloudTipHelper : public CloudTipHelper {
public:
    void ShowTipAction() override;
    void HideTipAction() override;

    void Fields(FieldList& f) override;

private:
    void SetResting(bool isNow);
    Routine RestForMoment();
    Routine HideAfterwards();

    Ref<Image> imgBack;
    std::vector<Ref<Button>> buttonsForDisable;
    Handle animation;
};
