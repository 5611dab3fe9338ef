#pragma once
#include "engine/scene/Callback.h"
#include "game/minigames/cards/ScratcherView.h"

class Button;
class IDataService;
class NetworkService;

// Cards for a token each, with prizes of their own. Two of three win.
class ScratcherMinigameModel : public Host {
public:
    ScratcherMinigameModel(Ref<NetworkService> networkService, Ref<IDataService> dataService)
        : networkService(networkService),
          dataService(dataService) {}

    ScratcherGameConfig GenerateNextConfig() const;
    ScratcherGameConfig GenerateWinConfig() const;
    ScratcherGameConfig GenerateLoseConfig() const;

    // With the token the card's prize is the player's.
    void SpendToken(int prize, const Callback<>& OnFailed);
    void ShowPrize() const;

private:
    Ref<NetworkService> networkService;
    Ref<IDataService> dataService;
};

class ScratcherMinigameViewModel : public Host {
public:
    Event<> OnNotEnough; // the player has no token for the card that he has touched

    explicit ScratcherMinigameViewModel(Own<ScratcherMinigameModel> model);

    const ScratcherGameConfig& Config() const { return config; }
    void OnFirstTouchHandler();
    void OnResultHandler(int result);

private:
    const Own<ScratcherMinigameModel> model;
    ScratcherGameConfig config;
};

class ScratcherMinigameView : public ScratcherView {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Routine Proceed();
    void OnFirstTouchHandler() { viewModel->OnFirstTouchHandler(); }
    void OnNotEnoughHandler();
    void OnBttnResetHandler();

    Ref<Button> bttnReset;
    Ref<ScratcherMinigameViewModel> viewModel;
};
