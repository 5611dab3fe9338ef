#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/CheckInternetConnectionButton.h"

#include <vector>

// Darkens a button as long as the game has no connection to its server, or shows a sign. Who taps it then is
// told why.
class OfflineUI : public CheckInternetConnectionButton, public IPointerClick {
public:
    std::vector<Ref<Graphic>> fadeColor;
    bool fadeAllGraphic = false; // all that is seen of the button, in place of these
    float fadeStrengh = 2;       // the colours are divided by it
    Ref<SceneObject> onlyOnline; // a part that is not there meanwhile
    Ref<SceneObject> onlyOffline;

    void SetButtonOff() override;
    void SetButtonOn() override;
    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Init() override;

private:
    std::vector<Color> initialColors;
};
