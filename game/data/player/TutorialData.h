#pragma once
#include "game/basics/SecretValues.h"
#include "game/data/IData.h"
#include "game/data/UnpaidClaims.h"
#include "game/data/player/Tutorial.h"

struct ProfileInfoServer;

// What the player has been taught: the first match, how each game is played, and all that is shown once.
class TutorialData : public Host, public IData {
public:
    TutorialData();

    // What was shown. Setting something there saves it.
    ::Tutorial Tutorial;
    // Whether the server knows that he was told how to play.
    bool IsAllFiveTutorialPassed = false;
    bool IsDrawTutorialPassed = false;
    bool IsBlockTutorialPassed = false;

    // The first match.
    bool IsTutorialPassed() const { return stored.Get<bool>("isTutorialPassed"); }
    void SetTutorialPassed(bool isPassed) { stored.Keep("isTutorialPassed", isPassed); }
    bool IsNeedToSendTutorialAnalytics() const;
    void SetNeedToSendTutorialAnalytics(bool isNeeded) { stored.Keep("needSendTutorialAnalytics", isNeeded); }

    // What every player begins with, once he has played it: his balance is filled up to so many chips.
    UnpaidClaims DominoChipsForTutorial{"dominoChipsForTutorial"};

    void SetValues(const ProfileInfoServer& profile);
    void SaveTutorial();
    void ForgetShown(); // and delete what was saved
    static void DeleteSave();
    // What was shown stays, and what the server still owes.
    void Reset() override;

private:
    SecretValues stored{"TutorialData"};
};
