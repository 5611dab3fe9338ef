#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/CheckInternetConnectionButton.h"

#include <vector>

// The button that opens the chat. It pales while the server is gone, and for a whole match in which there is
// nothing to say.
class ColorUIChatButton : public CheckInternetConnectionButton {
public:
    void EnableConstantly() { SetAvailable(true); }
    void DisableConstantly() { SetAvailable(false); }

    void MarkOpen(bool isNow) const;

    bool ShouldBeDisplayed() const override;
    void SetButtonOff() override;
    void SetButtonOn() override;

    void Fields(FieldList& f) override;

private:
    void SetAvailable(bool isNow);
    void SetOpacity(float opacity) const;

    std::vector<Ref<Graphic>> disabledImages;
    Ref<SceneObject> openMark; // as long as the panel is open
    bool isAvailable = false;
};
