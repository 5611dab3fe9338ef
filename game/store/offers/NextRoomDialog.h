#pragma once
#include "game/store/offers/BundleDialog.h"

class AmountView;
class RoomField;
struct NextRoomView;

// Offers a pack of chips with which the player could enter a better room, for a while.
class NextRoomDialog : public BundleDialog {
public:
    void Initialize(const NextRoomView& viewData);
    // It closes when so many seconds have passed.
    void InitializeTimer(int timerSecondsLeft);

    void Fields(FieldList& f) override;

private:
    Routine CountingRoutine(int secondsLeft);
    void UpdateTimerText(int seconds);

    Ref<RoomField> room;
    Ref<AmountView> chipsAmountText;
    Ref<Text> chipsText; // how many times the usual amount
    Ref<SceneObject> clock;
    Ref<Text> timerText;
};
