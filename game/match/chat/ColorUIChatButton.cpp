/*
 * Shows the chat button as usable only while the match allows chat and the base class agrees, and
 * pales its images otherwise.
 */
#include "game/match/chat/ColorUIChatButton.h"

void ColorUIChatButton::Fields(FieldList& f) {
    f("disabledImages", disabledImages);
    f("openMark", openMark);
}

bool ColorUIChatButton::ShouldBeDisplayed() const {
    return isAvailable && CheckInternetConnectionButton::ShouldBeDisplayed();
}

void ColorUIChatButton::SetAvailable(bool isNow) {
    // Stored before the update, so that ShouldBeDisplayed answers with the new value.
    isAvailable = isNow;
    UpdateState();
}

void ColorUIChatButton::SetButtonOff() {
    CheckInternetConnectionButton::SetButtonOff();
    SetOpacity(0.4f);
}

void ColorUIChatButton::SetButtonOn() {
    CheckInternetConnectionButton::SetButtonOn();
    SetOpacity(1);
}

void ColorUIChatButton::SetOpacity(float opacity) const {
    // Only the alpha changes; the images keep their colours.
    for (const Ref<Graphic>& image : disabledImages) image->color.a = opacity;
}

// Its mark may have gone before it when the table is cleared away.
void ColorUIChatButton::MarkOpen(bool isNow) const {
    if (openMark) openMark->SetActive(isNow);
}
