/*
 * Collects the graphics below the button once, in Init, and then switches them together with it.
 * Each override lets the base class do its part first. Graphics added after Init are not switched.
 */
#include "game/shelf/ui/theme/InternetConnectionButtonFader.h"

void InternetConnectionButtonFader::Init() {
    CheckInternetConnectionButton::Init();
    graphics = Object().GetAllDown<Graphic>(true);
}

void InternetConnectionButtonFader::SetButtonOff() {
    CheckInternetConnectionButton::SetButtonOff();
    for (const Ref<Graphic>& graphic : graphics) graphic->SetOn(false);
}

void InternetConnectionButtonFader::SetButtonOn() {
    CheckInternetConnectionButton::SetButtonOn();
    for (const Ref<Graphic>& graphic : graphics) graphic->SetOn(true);
}
