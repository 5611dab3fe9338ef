#pragma once
#include "game/store/upsells/IUpsellDialog.h"
#include "game/ui/dialogs/UniversalDialog.h"

class Button;
class IDataService;
class NetworkService;
class UserData;
struct UpsellScreen;

// The older place with ways to more chips: those that come by themselves, a video, and a pack. It is a
// dialog, or the page of the menu's free-chips window.
class GetFreeChipsDialog : public UniversalDialog, public IUpsellDialog {
public:
    ::UpsellType UpsellType() const override { return UpsellType::DominoChips; }
    UniversalDialogType DialogType() const override { return UniversalDialogType::UpsellRoomTier2; }

    void Initialize(const UpsellScreen& pack);

    void HideFreeChipsDialog(); // and the window around it

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;

private:
    float collectTime() const; // in seconds
    bool IsCollect() const { return collectTime() <= 0; }
    void TakeProfile(const UserData&) { ShowTimer(!IsCollect()); }
    void OnTimerOn() { ShowTimer(true); }
    void OnTimerEnded() { ShowTimer(false); }
    void ShowTimer(bool isOn);

    void Collect();
    void Watch();
    void TakeVideo();

    Ref<Button> freechipsButton;
    Ref<SceneObject> freechipsHeaderUnavailable;
    Ref<SceneObject> freeChipsLabel;
    Ref<Text> timerLabel;
    Ref<Text> videoHeader;
    Ref<Text> chipsAmount;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    bool isTimerOn = false;
    int shownSeconds = -1;
};
