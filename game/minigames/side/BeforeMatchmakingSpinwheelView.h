/*
 * Declares the wheel that is offered before a match, in three layers. The model joins the config
 * with the localized text, the view model passes both on, and the view reads them once in
 * OnCreate. The view model and the result to complete reach the view through its Bundle.
 */
#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/ui/Window.h"
#include "game/minigames/side/RouletteItem.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

class Button;
class MatchmakingWindowBackground;
class NetworkService;
class Panel;
class RouletteWheel;
class WonBalance;

// Keeps only a reference to the localization service, which must therefore outlive it, while the
// config is its own.
class BeforeMatchmakingSpinwheelModel {
public:
    static constexpr std::string_view SpinKey = "tap_to_win";

    BeforeMatchmakingSpinwheelModel(const LocalizationService& localizationService,
                                    BeforeMatchmakingSpinwheelViewConfig config)
        : localizationService(localizationService),
          config(std::move(config)) {}

    std::string TxtSpin() const { return localizationService.GetString(SpinKey); }
    int WaitingTime() const { return config.waitingTime; }
    const BeforeMatchmakingSpinwheelViewConfig& Config() const { return config; }

private:
    const LocalizationService& localizationService;
    BeforeMatchmakingSpinwheelViewConfig config;
};

// Owns its model, so the config reference it gives out is good for as long as the view model
// lives.
class BeforeMatchmakingSpinwheelViewModel : public Host {
public:
    explicit BeforeMatchmakingSpinwheelViewModel(BeforeMatchmakingSpinwheelModel model)
        : model(std::move(model)) {}

    std::string TxtSpin() const { return model.TxtSpin(); }
    int WaitingTime() const { return model.WaitingTime(); }
    const BeforeMatchmakingSpinwheelViewConfig& Config() const { return model.Config(); }

private:
    const BeforeMatchmakingSpinwheelModel model;
};

// A small wheel on the way to a match. Who taps in time sees it stop on a prize, which is his for a video.
// Its result is true once he has it.
class BeforeMatchmakingSpinwheelView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    // Takes the same result as Proceed: one cancels it, the other waits for it.
    Routine StartBonusTimer(AsyncResult<int> result, int startValue);
    void ShowTime(float left, float all);
    void OnTapHandler();
    Routine Proceed(AsyncResult<int> result);
    Routine SucceedReward(int segment);
    void FailedReward();

    Ref<Text> txtSpin;
    Ref<Button> bttnTap;
    Ref<Button> bttnClose;
    Ref<RouletteWheel> roulette;
    Ref<Panel> imgFill;
    Ref<Text> txtTimer;
    Ref<MatchmakingWindowBackground> background;
    Ref<WonBalance> balance;

    Ref<NetworkService> networkService;
    AsyncResult<int> gameResult; // the drawn segment
    AsyncResult<bool> rewardResult;
    // Set by the tap and not reset, as a window has one spin. It is how StartBonusTimer learns
    // that it should stop.
    bool isSpinning = false;
};
