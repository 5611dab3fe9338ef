/*
 * Dresses the waiting dialog for its present use and keeps its domino turning. Initialize picks
 * the darkness of the back, the words and one of two pictures; Frame then turns the domino a
 * little further.
 */
#include "game/ui/LoadingBehavior.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr float degreesPerSecond = 180;
constexpr float halfBlack = 0.15f; // over the back of all dialogs, which is dark already

}

void LoadingBehavior::Fields(FieldList& f) {
    DialogBehavior::Fields(f);
    f("back", back);
    f("domino", domino);
    f("autoDrawPlate", autoDrawPlate);
    f("loadingText", loadingText);
}

void LoadingBehavior::Initialize(bool fullBlackCover, bool showText, bool showAutoDraw,
                                 const std::string& message) {
    // Just the alpha changes, so the tint set in the template stays.
    back->color = back->color.WithAlpha(fullBlackCover ? 1 : halfBlack);
    loadingText->Object().SetActive(showText || !message.empty());
    const bool isUsual = message.empty() && LocalizationService::I;
    loadingText->text = isUsual ? LocalizationService::I->GetString("loading_start_screen") : message;
    domino->SetActive(!showAutoDraw);
    autoDrawPlate->SetActive(showAutoDraw);
}

void LoadingBehavior::Frame() {
    // Scaled by the frame's time, so speed does not hang on the frame rate: 0.02 seconds give 3.6
    // degrees.
    domino->SetAngles({0, 0, domino->Angles().z - degreesPerSecond * Clock::Delta()});
}
