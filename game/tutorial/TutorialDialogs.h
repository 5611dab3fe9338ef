#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

#include <string>

// Opens the player's first match, which waits for him.
class TutorialDialog_Start : public UniversalDialog {
public:
    void HideDialog() override;
};

// Brings the chips that every player begins with. In English the number stands out, elsewhere it is in the
// sentence.
class TutorialRewardDialog : public UniversalDialog {
public:
    void SetupRewardChipsText(const std::string& freeChips);

    void ShowDialog() override;

    void Fields(FieldList& f) override;

private:
    std::string rewardKey; // of the sentence
    Ref<Text> txtAnimatedField;
    Ref<SceneObject> panelEnglishText;
    Ref<Text> txtOther;
};

// Closes the first match. Next comes one against a real player.
class TutorialDialog_End : public TutorialRewardDialog {
public:
    void ShowDialog() override;
    void HideDialog() override;
};

// Receives in the menu who has left the first match.
class TutorialDialogSkippedAfterFirstEnter : public TutorialRewardDialog {
public:
    void HideDialog() override;

protected:
    void Started() override;

private:
    Routine SwitchRoom();
};
