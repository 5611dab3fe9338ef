#pragma once
#include "engine/scene/AsyncResult.h"
#include "game/data/config/ViewConfigs.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

class NetworkService;
class WindowService;

// What the light game costs and brings: where the light has stopped, a video pays for the chips. The result
// is true once the player has them.
class FreeChipsRouletteModel : public Host {
public:
    static constexpr std::string_view FreeChipsKey = "menu_domino_chips_free_button";
    static constexpr std::string_view StopThePointerKey = "stop_the_pointer_at_the_best";
    static constexpr std::string_view StopKey = "stop";

    FreeChipsRouletteModel(const LocalizationService& localizationService, RouletteFreeChipsConfig config,
                           Ref<NetworkService> networkService, Ref<WindowService> windowService,
                           AsyncResult<bool> rewardResult)
        : localizationService(localizationService),
          config(std::move(config)),
          networkService(networkService),
          windowService(windowService),
          rewardResult(std::move(rewardResult)) {}

    const RouletteFreeChipsConfig& Config() const { return config; }
    std::string TxtFreeChips() const { return localizationService.GetString(FreeChipsKey); }
    std::string TxtStopThePointer() const { return localizationService.GetString(StopThePointerKey); }
    std::string TxtStop() const { return localizationService.GetString(StopKey); }

    void WatchRewardedAd(int rewardValue);
    void SucceedReward(int prize);
    void FailedReward();

private:
    const LocalizationService& localizationService;
    const RouletteFreeChipsConfig config;
    Ref<NetworkService> networkService;
    Ref<WindowService> windowService;
    AsyncResult<bool> rewardResult;
};

class FreeChipsRouletteViewModel : public Host {
public:
    explicit FreeChipsRouletteViewModel(Own<FreeChipsRouletteModel> model) : model(std::move(model)) {}

    const RouletteFreeChipsConfig& Config() const { return model->Config(); }
    std::string TxtFreeChips() const { return model->TxtFreeChips(); }
    std::string TxtStopThePointer() const { return model->TxtStopThePointer(); }
    std::string TxtStop() const { return model->TxtStop(); }

    // The chips of the slot on which the light has stopped; none if it was not stopped.
    void OnRouletteResult(int rouletteResult);

private:
    const Own<FreeChipsRouletteModel> model;
};
