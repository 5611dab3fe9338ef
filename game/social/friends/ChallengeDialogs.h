#pragma once
#include "game/ui/dialogs/UniversalYesNoDialog.h"

class AmountView;
class ChallengeData;
class ProgressBar;
class RoomField;

// A friend asks for a match: in which room, for how much, and how far he has come with its ring.
// He is not left to wait while something more important goes on.
class ChallengeFriendDialog : public UniversalYesNoDialog {
public:
    void Initialize(const DialogTexts& texts, const ChallengeData& challenge);
    void GiveWay() override { NoPressed(); }

    void Fields(FieldList& f) override;

private:
    Ref<RoomField> room;
    Ref<SceneObject> ringInfo;
    Ref<Image> Ring;
    Ref<Text> RingWins;
    Ref<ProgressBar> ringProgress;
    Ref<AmountView> PrizeValue;
    Ref<AmountView> BetValue;
    Ref<Text> ScorePointsValue;
};

// The player has asked a friend, who has not answered yet. The button takes the challenge back; an answer
// closes the dialog without it.
class ChallengeInProgressDialog : public UniversalDialog {
public:
    void OnCancellButtonPressed() { UniversalDialog::HideDialog(); }
    void HideDialog() override;

    void Fields(FieldList& f) override;

protected:
    void Answer() override { OnCancellButtonPressed(); }
};

// The friend has accepted. A moment later both go to the table, unless he withdraws.
class ChallengeStartDialog : public UniversalDialog {
public:
    void Initialize(const DialogTexts& texts, std::string_view roomName, const std::string& friendName);
    void ShowDialog() override;
    void HideDialog() override;
    void TakeBackKey() override {} // nothing is left to answer

    void Fields(FieldList& f) override;

private:
    Routine JoinSoon();
    void ChallengeLeftHandler();

    Ref<RoomField> room;
    Ref<Text> ownName;
    Ref<Text> friendsName;
    float delaySeconds = 2;
    Handle start;
};
