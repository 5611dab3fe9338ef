/*
 * Darkens graphics and swaps two objects when the button goes off, and undoes both when it goes
 * on. Init records the starting colours in the order of fadeColor, and both switches rely on equal
 * indexes in the two lists.
 */
#include "game/ui/theme/OfflineUI.h"

#include "game/data/Situation.h"
#include "game/ui/DialogManager.h"

void OfflineUI::Init() {
    CheckInternetConnectionButton::Init();
    if (fadeAllGraphic) fadeColor = Object().GetAllDown<Graphic>(true);
    for (const Ref<Graphic>& graphic : fadeColor) initialColors.push_back(graphic->color);
}

void OfflineUI::SetButtonOff() {
    CheckInternetConnectionButton::SetButtonOff();
    // Starts from the recorded colour, not the present one, so a second call darkens no further. A
    // fadeStrengh of 2 multiplies by 0.5.
    for (std::size_t i = 0; i < fadeColor.size(); ++i)
        fadeColor[i]->color = initialColors[i] * (1 / fadeStrengh);
    if (onlyOnline) onlyOnline->SetActive(false);
    if (onlyOffline) onlyOffline->SetActive(true);
}

void OfflineUI::SetButtonOn() {
    CheckInternetConnectionButton::SetButtonOn();
    for (std::size_t i = 0; i < fadeColor.size(); ++i) fadeColor[i]->color = initialColors[i];
    if (onlyOnline) onlyOnline->SetActive(true);
    if (onlyOffline) onlyOffline->SetActive(false);
}

void OfflineUI::PointerClick(const PointerEvent&) {
    if (Situation::LostConnectionMain()) DialogManager::Instance->ShowNoInternetDialog();
}

void OfflineUI::Fields(FieldList& f) {
    f("fadeColor", fadeColor);
    f("fadeAllGraphic", fadeAllGraphic);
    f("fadeStrengh", fadeStrengh);
    f("onlyOnline", onlyOnline);
    f("onlyOffline", onlyOffline);
}
