/*
 * Runs the dialogs around the first match: one before it, and two that bring chips, after it or
 * after it was left. Closing them is what moves the player on: HideDialog records the progress
 * locally and tells the server, and does so only while the dialog is open, so a second close
 * changes nothing. The two rewards share their text but ask for the chips at different moments.
 */
#include "game/tutorial/TutorialDialogs.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/RoomPromotionInfo.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/EnglishLanguageEnabledCondition.h"
#include "game/ui/texts/LocalizationService.h"

#include <initializer_list>

namespace {

constexpr float secondsBetweenSteps = 1;

IDataService& Data() {
    return *Services::Get<IDataService>();
}
NetworkService& Network() {
    return *Services::Get<NetworkService>();
}

// The player has learned All Fives, or doesn't want to.
void EndFirstMatch(std::initializer_list<TutorialType> seen) {
    for (const TutorialType type : seen) Data().Tutorial().Tutorial.Set(type, true);
    Network().SetNewTutorialPassed(DominoMatchType::AllFive);
}

}

// --- Before it

void TutorialDialog_Start::HideDialog() {
    if (!IsOpen()) return;
    UniversalDialog::HideDialog();
    // Marked on closing this dialog, not at the end of the match; from then on BeginFirstMatch
    // returns false.
    Data().Tutorial().SetTutorialPassed(true);
    Network().SendTutorialPassed();
}

// --- The chips

void TutorialRewardDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("rewardKey", rewardKey);
    f("txtAnimatedField", txtAnimatedField);
    f("panelEnglishText", panelEnglishText);
    f("txtOther", txtOther);
}

void TutorialRewardDialog::SetupRewardChipsText(const std::string& freeChips) {
    // Both texts are filled whatever the language; it only decides which one is seen.
    const bool isEnglish = EnglishLanguageEnabledCondition(*LocalizationService::I).Condition();
    panelEnglishText->SetActive(isEnglish);
    txtOther->Object().SetActive(!isEnglish);
    txtAnimatedField->text = freeChips;
    txtOther->text = LocalizationService::I->GetString(rewardKey, freeChips);
}

void TutorialRewardDialog::ShowDialog() {
    UniversalDialog::ShowDialog();
    SetupRewardChipsText(AmountHelper::GetFullText(Data().RemoteConfig().TutorialRewardChipsValue));
}

// --- After it

void TutorialDialog_End::ShowDialog() {
    TutorialRewardDialog::ShowDialog();
    // Asked for on showing; the dialog for a skipped match asks on closing.
    Network().GetAfterFirstTutorialReward();
}

void TutorialDialog_End::HideDialog() {
    if (!IsOpen()) return;
    EndFirstMatch({TutorialType::FirstEnterGameWithBot, TutorialType::FirstEnterMainMenuAndGetRewardedChips,
                   TutorialType::FirstEnterAndGetRewardedChips});
    UniversalDialog::HideDialog();
}

void TutorialDialogSkippedAfterFirstEnter::Started() {
    // Runs alongside the dialog: the rooms move after one second, the sound comes after two. The
    // mark below waits for neither.
    Start(SwitchRoom());
    Data().Tutorial().Tutorial.Set(TutorialType::FirstEnterGameRealOpponent, true);
}

// Behind the dialog, the rooms move to the one that its chips are for.
Routine TutorialDialogSkippedAfterFirstEnter::SwitchRoom() {
    co_await Seconds(secondsBetweenSteps);
    // Without the grid in the scene only the scrolling is left out; the sound still comes.
    if (const Ref<RoomBigBlocksGrid> rooms = Scenes::Find<RoomBigBlocksGrid>()) {
        // The player count stays as it is in the grid; only the room changes.
        rooms->SetScrollToRoom({.playerCount = rooms->playerCount, .sceneType = SceneType::SportsBar});
    }
    co_await Seconds(secondsBetweenSteps);
    SoundManager::PlayOneShot(SoundEffectType::NotificationDialog);
}

void TutorialDialogSkippedAfterFirstEnter::HideDialog() {
    if (!IsOpen()) return;
    Network().GetAfterFirstTutorialSkippedReward();
    EndFirstMatch({TutorialType::FirstEnterMainMenuAndGetRewardedChips});
    UniversalDialog::HideDialog();
}
