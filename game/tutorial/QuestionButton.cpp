/*
 * Shows a button on a game's card only while the card is centered, and on a click opens the rules
 * for the match type that the card's menu button names.
 */
#include "game/tutorial/QuestionButton.h"

#include "engine/scene/EnumNames.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Log.h"
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

void QuestionButton::Fields(FieldList& f) {
    ButtonBase::Fields(f);
    f("bigBlockBehavior", bigBlockBehavior);
    f("face", face);
}

void QuestionButton::Created() {
    ButtonBase::Created();
    // A card set in the template wins; otherwise the one above is taken. Frame and Click use it
    // without a check, so one of the two must exist.
    if (!bigBlockBehavior) bigBlockBehavior = Object().GetUp<BigBlockBehavior>();
}

void QuestionButton::Frame() {
    face->SetActive(bigBlockBehavior->IsBlockCentered());
}

void QuestionButton::Click() {
    const DominoMatchType dominoMatchType =
        bigBlockBehavior->Object().GetDown<MainMenuButtonScript>(true)->MatchType();
    WindowService& windows = *Services::Get<WindowService>();
    // Another match type opens nothing and is still logged.
    switch (dominoMatchType) {
    case DominoMatchType::AllFive: windows.ShowAllFiveTutorialMenuView(); break;
    case DominoMatchType::Draw: windows.ShowDrawTutorialMenuView(); break;
    case DominoMatchType::Block: windows.ShowBlockTutorialMenuView(); break;
    }
    Log::Info("Show non interactive tutorial {}", EnumNames<DominoMatchType>::Of(dominoMatchType));
}
