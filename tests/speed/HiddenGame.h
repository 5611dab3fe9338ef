#pragma once
#include "engine/App.h"
#include "engine/draw/Device.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/Scenes.h"
#include "game/basics/LogProvider.h"
#include "game/core/DesktopServices.h"
#include "game/core/MatchAlone.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"

// The game as it is measured: drawn in memory, on a clock that steps, with the same dice each time.

constexpr double frameSeconds = 1 / 60.0;

inline void StartHiddenGame() {
    App::Start({.isHidden = true});
    Device::SetSurface(Device::Surface::Memory);
    AddDesktopServices();
    LogProvider::Factory().Level = LogLevel::Off;
    Clock::UseSteps();
    Random::Seed(1);
}

// Against three bots.
inline void BeginMatchOfFour() {
    StartHiddenGame();
    Scenes::Load("BootstrapScene");
    const AsyncResult<> hasBegun;
    Routines::StartFree(MatchAlone::Begin({.players = 4}, hasBegun));
    while (hasBegun.IsPending()) App::RunFrame(frameSeconds);
}

// Whether this screen of the menu is there, and has come to rest.
inline bool IsMenuAt(WindowType screen) {
    return MainMenuManager::I && MenuHistory::CurrentWindow() == screen &&
           !MainMenuManager::I->menuHistory->CanNotSwitchWindow();
}
