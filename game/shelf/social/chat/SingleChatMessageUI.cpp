/*
 * Fills one bubble with a localized text or, if the message is empty, a picture, and hides it
 * three seconds later. Init may be called again while the bubble is up.
 */
#include "game/shelf/social/chat/SingleChatMessageUI.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr float shownSeconds = 3;

}

void SingleChatMessageUI::Fields(FieldList& f) {
    f("textContent", textContent);
    f("imageContent", imageContent);
    f("avatarImage", avatarImage);
    f("bubbleAnimator", bubbleAnimator);
}

void SingleChatMessageUI::Init(const std::string& message, Ref<Picture> sprite, Ref<Picture> avatar) {
    Object().SetActive(true);
    const bool isText = !message.empty();
    textContent->Object().SetActive(isText);
    imageContent->Object().SetActive(!isText);
    if (isText) textContent->text = LocalizationService::I->GetString(message);
    imageContent->picture = sprite;
    avatarImage->picture = avatar;
    bubbleAnimator->Set("showTrigger", true);
    // Ends the countdown of an earlier message, which would otherwise hide this one too early.
    Stop(hiding);
    hiding = CallLater(shownSeconds, &SingleChatMessageUI::Hide);
}

// Runs from the timer, but may also be called directly.
void SingleChatMessageUI::Hide() {
    bubbleAnimator->Set("hideTrigger", true);
    Object().SetActive(false);
}
