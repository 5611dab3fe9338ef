#pragma once
#include "engine/ui/Button.h"

class IDataService;
class NetworkService;

// Lets the button beside it be pressed only while the game is connected to its server.
class CheckInternetConnectionButton : public Component {
public:
    virtual bool ShouldBeDisplayed() const;
    bool IsOn() const { return button && button->isInteractable; }

    void UpdateState() { SetButton(ShouldBeDisplayed()); }
    virtual void SetButtonOff();
    virtual void SetButtonOn();

protected:
    void Created() override;
    virtual void Init();
    virtual void Subscribe();

    Ref<Button> button;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;

private:
    void SetButton(bool onOff) { onOff ? SetButtonOn() : SetButtonOff(); }
    void LostConnectionMainHandler();
};
