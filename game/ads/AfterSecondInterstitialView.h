#pragma once
#include "engine/scene/Callback.h"
#include "engine/ui/Command.h"
#include "engine/ui/Window.h"

#include <utility>

class Button;
class WindowService;

// What a player reads after his second ad between two screens: VIPs see none. The game goes on when he has
// closed it, or what was offered to him.
class AfterSecondInterstitialModel {
public:
    AfterSecondInterstitialModel(Callback<> onPress, Ref<WindowService> windowService)
        : onPress(std::move(onPress)),
          windowService(windowService) {}

    void Close() const { onPress(); }
    void StartTrial() const;

private:
    Callback<> onPress;
    Ref<WindowService> windowService;
};

class AfterSecondInterstitialViewModel : public Host {
public:
    explicit AfterSecondInterstitialViewModel(AfterSecondInterstitialModel newModel)
        : model(std::move(newModel)) {}

    Command closeCommand{[this] { model.Close(); }};
    Command startTrialCommand{[this] { model.StartTrial(); }};

private:
    AfterSecondInterstitialModel model;
};

class AfterSecondInterstitialView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Button> bttnClose;
    Ref<Button> bttnStartFreeTrial;
};
