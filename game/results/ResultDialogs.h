#pragma once
#include "game/store/OfferDialogs.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"

class AmountView;
class RoomField;

// Asks whether the player really leaves the match. A short video on the way out can bring him chips.
class LeaverRewardDialog : public UniversalYesNoDialog {
public:
    Callback<> OnRewardPressed;

    void Initialize(const DialogTexts& texts, int rewardChips);
    void RewardPressed();

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> bttnReward;
};

// Asks for the player's opinion of the game, and thanks him.
class RateUsDialog : public UniversalYesNoDialog {};
class GratitudeRateUsDialog : public UniversalDialog {};

// A pack of chips with which the player could enter a better room.
struct NextRoomView {
    struct Product {
        std::string id;
        int chipsMultiplier = 0;
        std::uint64_t chipsAmount = 0;
    };

    Product productView;
    std::string room;
};

class NextRoomDialog : public BundleDialog {
public:
    void Initialize(const NextRoomView& view);
    // It closes when so many seconds have passed.
    void InitializeTimer(int secondsLeft);

    void Fields(FieldList& f) override;

private:
    Routine CountingRoutine(int secondsLeft);

    Ref<RoomField> room;
    Ref<AmountView> chipsAmountText;
    Ref<Text> timerText;
};
