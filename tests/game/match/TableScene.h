#pragma once
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/ads/InterstitialService.h"
#include "game/core/AllClasses.h"
#include "game/data/IDataService.h"
#include "game/match/level/Level.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/services/RoutineService.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"

// The game's table, with what it shares with all other scenes, for a test that brings records and a
// connection of its own in place of the whole game.
class TableScene {
public:
    static void Open(IDataService& data, NetworkService& network) {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        SceneObject& lasting = SceneObject::New("Lasting");
        Services::Add<IRoutineService>(Ref<IRoutineService>(&lasting.Add<RoutineService>()));
        Services::Add<IInterstitialService>(Make<InterstitialService>(&data, &network));
        Services::Add<LocalizationService>(Make<LocalizationService>(&data, &network));
        Template::Load("SharedObjects")->Create(&lasting);
        Scenes::KeepAcrossLoads(lasting);
        Scenes::Load(Constants::SceneName::Match);
        Scenes::RunChanges();
    }
};
